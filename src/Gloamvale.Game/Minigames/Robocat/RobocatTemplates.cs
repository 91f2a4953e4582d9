/*
 * Registers what the robot cat game spawns: sprays, the projectile, the turret, two fighting cats
 * and a patrolling one. AddTo stores each under a public name, and the other classes ask for it by
 * that name: the facade's waves use Ranged and Melee, the cats' views use the effects and the
 * projectile. Object templates are registered as builders that receive an empty root and attach
 * the parts to it.
 */
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Minigames.PatrollingUnits;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Minigames.Turrets;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Minigames.Robocat;

public sealed class MinigameRobocatTurretView : LaserGunView;

public sealed class RobocatTemplates : ITemplateSet
{
    public const string Turret = "MinigameRobocatTurret";
    public const string Ranged = "MinigameRobocatRanged";
    public const string Melee = "MinigameRobocatMelee";
    public const string Projectile = "MinigameRobocatProjectile";
    public const string Explosion = "MinigameRobocatExplosionEffect";
    public const string Appear = "MinigameRobocatAppearEffect";
    public const string Sparks = "MinigameRobocatHitEffect";
    public const string Walker = "MinigamePatrollingRobocat";

    private const string RangedModel = "Models/People/RobocatRanged";
    private const string MeleeModel = "Models/People/RobocatMelee";
    /// <summary>
    /// Only the two fighters are built with this; the patrolling cat passes 0.9, and the collider's
    /// measures are fixed in AddBody.
    /// </summary>
    private const float Size = 1.15f;

    public static IEnumerable<string> Models => [RangedModel, MeleeModel];

    public void AddTo(ContentCatalog content)
    {
        content.AddSpray(Explosion, (TurretParts.Chunks, 0xCFD6E6), (TurretParts.Chunks, 0xFFD25A), (TurretParts.Dust, 0x8B93AB));
        // "with" makes a changed copy, so the shared Chunks settings stay as they are for the
        // other sprays.
        content.AddSpray(Appear, (TurretParts.Chunks with { Cone = 25, Speed = (4, 8) }, 0x9CFFB4), (TurretParts.Dust, 0x7FE8FF));
        content.AddSpray(Sparks, (TurretParts.Chunks with { Burst = 14, Size = (0.08f, 0.16f) }, 0xFFF6A0));
        content.AddProjectile(Projectile, "TinFish", trail: 0x7FE8FF, seconds: 1.5f);
        content.AddTemplate(Turret, BuildTurret);
        content.AddTemplate(Ranged, root => root.Add(new MinigameRobocatRangedView(AddBody(root, RangedModel))));
        // The view gets the very agent that is added to the root, since it reads the agent's
        // velocity and warps it.
        content.AddTemplate(Melee, root => root.Add(new MinigameRobocatMeleeView(AddBody(root, MeleeModel), root.Add(new NavAgent()))));
        // Shares the melee model but skips AddBody, and so gets no trigger capsule from there.
        content.AddTemplate(Walker, root => root.Add(new MinigamePatrollingRobocatView(
            Puppet.Build(root, MeleeModel, 0.9f),
            root.AddChild("Sparks", Vector3.UnitY).AddEffect(ItemEffects.Sparks with { Rate = 50, Cone = 180, Speed = (1, 2) }))));
    }

    private static Puppet AddBody(SceneObject root, string model)
    {
        // A trigger is still found by the gun's sight, because GunView.IsOnEnemy casts its ray
        // with triggers included.
        root.Add(new CapsuleCollider { Radius = 0.7f, Height = 2.3f, Center = Vector3.UnitY * 1.1f, IsTrigger = true });
        return Puppet.Build(root, model, Size);
    }

    /// <summary>
    /// The camera hangs on the pivot, which GunView.Aim rotates, so the view turns with the gun.
    /// The muzzle hangs on the barrel and follows its recoil. The resting aim of -28 and 9 has to
    /// lie within both limits, or Aim would clamp it.
    /// </summary>
    private static void BuildTurret(SceneObject root)
    {
        TurretParts.Model.AddTo(root, "Roof");
        var (pivot, barrel) = root.AddTurret("LaserGun");
        root.Add(new MinigameRobocatTurretView
        {
            RotationRoot = pivot,
            Barrel = barrel,
            BulletSpawnPoint = barrel.AddChild("Muzzle", Vector3.UnitZ * 1.3f),
            Camera = pivot.AddChild("Camera", TurretParts.Eye).AddRoundCamera(fieldOfView: 54),
            TurnLimits = (-75, 75),
            TiltLimits = (-5, 70),
            RestingAim = new Vector2(-28, 9),
        });
    }
}
