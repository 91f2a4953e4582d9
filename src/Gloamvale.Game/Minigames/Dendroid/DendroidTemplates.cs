/*
 * Registers what the dendroid game borrows by name: the sprays, the thrown stone, the gun with its
 * bullet, the runner, the walker and a thrower for each MiniDendroidUnit. The public names and
 * ThrowerOf are the keys for that, so registering and borrowing must both go through them. AddTo
 * hands over builder functions, and these fill a root when a template is built. ModelOf serves
 * both the builders and the list of Models.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Minigames.PatrollingUnits;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Minigames.Turrets;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Minigames.Dendroid;

public sealed class DendroidTemplates : ITemplateSet
{
    public const string Turret = "CrabGunTurret";
    public const string Bullet = "CrabBullet";
    public const string Projectile = "MiniDendroidProjectile";
    public const string Explosion = "DendroidExplosionEffect";
    public const string Soil = "DendroidSpawnEffect";
    public const string Leaves = "DendroidHitEffect";
    public const string Runner = "MiniDendroidRunner";
    public const string Walker = "MinigamePatrollingDendroid";

    private const string BulletImpact = "CrabBulletImpact";
    private const string RunnerModel = "Models/People/DendroidRunner";
    private const float ThrowerSize = 1.6f;

    /// <summary>
    /// The walker needs no entry of its own, since it uses the model of the unit DendroidGreen.
    /// </summary>
    public static IEnumerable<string> Models => [RunnerModel, .. Enum.GetValues<MiniDendroidUnit>().Select(ModelOf)];

    /// <summary>
    /// The enum's number is part of the key: a unit with value 2 gives MiniDendroidThrower2.
    /// Renumbering the enum therefore changes the keys. MiniDendroidFacade uses this method for its
    /// waves, so they match what AddTo registers.
    /// </summary>
    public static string ThrowerOf(MiniDendroidUnit unit) =>
        unit == MiniDendroidUnit.Peter ? "PiterDendroid" : $"MiniDendroidThrower{(int)unit}";

    public void AddTo(ContentCatalog content)
    {
        content.AddSpray(Explosion, (TurretParts.Chunks, 0x86C050), (TurretParts.Chunks, 0x9A6A44), (TurretParts.Dust, 0xF2DC8C));
        // The with expression changes a copy, so the Chunks used by the other sprays keep their
        // values.
        content.AddSpray(Soil, (TurretParts.Chunks with { Cone = 35, Speed = (4, 8) }, 0x6B5040), (TurretParts.Dust, 0xCF9F62));
        content.AddSpray(Leaves, (TurretParts.Chunks with { Burst = 12, Speed = (2, 4) }, 0xA9CB5A));
        content.AddSpray(BulletImpact, (Sprays.Bits with { Size = (0.1f, 0.2f) }, 0xFFB347), (Sprays.Cloud, 0xFFF3DC));
        content.AddProjectile(Projectile, "Stone", trail: 0xFF9A3C, seconds: 1.8f, spin: 540);
        content.AddTemplate(Turret, BuildTurret);
        content.AddTemplate(Bullet, BuildBullet);
        content.AddTemplate(Runner, root => root.Add(new MiniDendroidRunnerView(Puppet.Build(root, RunnerModel, 0.8f))));
        content.AddTemplate(Walker, root =>
            root.Add(new MinigamePatrollingDendroidView(Puppet.Build(root, ModelOf(MiniDendroidUnit.DendroidGreen), 1))));
        // Each pass has its own unit variable, so a builder that runs later still builds the unit
        // it was registered for.
        foreach (var unit in Enum.GetValues<MiniDendroidUnit>())
        {
            content.AddTemplate(ThrowerOf(unit), root =>
            {
                // Centre 1.95 is half of height 3.9, so the capsule stands on the ground.
                root.Add(new CapsuleCollider { Radius = 0.85f, Height = 3.9f, Center = Vector3.UnitY * 1.95f });
                root.Add(new MiniDendroidThrowerView(Puppet.Build(root, ModelOf(unit), ThrowerSize)));
            });
        }
    }

    /// <summary>
    /// The name of the enum member is the name of the model: DendroidGreen gives
    /// Models/People/DendroidGreen. Peter is the exception, as his model has a prefix that the
    /// member lacks.
    /// </summary>
    private static string ModelOf(MiniDendroidUnit unit) =>
        unit == MiniDendroidUnit.Peter ? "Models/People/DendroidPeter" : $"Models/People/{unit}";

    private static void BuildTurret(SceneObject root)
    {
        // The muzzle goes below the barrel and the camera below the pivot. CrabGunTurretView
        // starts its bullet at the first and takes its direction from the second.
        var (pivot, barrel) = root.AddTurret("CrabGun");
        var muzzle = barrel.AddChild("Muzzle", new Vector3(0, 0.05f, 1.15f));
        var puff = Sprays.Cloud with { Burst = 6, Size = (0.1f, 0.2f), Lifetime = (0.15f, 0.3f) };
        root.Add(new CrabGunTurretView(muzzle.AddEffect(puff.Colored(0xFFE9A0)))
        {
            RotationRoot = pivot,
            Barrel = barrel,
            BulletSpawnPoint = muzzle,
            Camera = pivot.AddChild("Camera", TurretParts.Eye).AddRoundCamera(fieldOfView: 50),
            TurnLimits = (-90, 70),
            TiltLimits = (-35, 45),
            RestingAim = new Vector2(0, 3),
        });
    }

    private static void BuildBullet(SceneObject root)
    {
        // At 60 puffs a second that live 0.3 s at most, about 18 exist at once, which stays under
        // the limit of 24.
        var wake = new ParticleStyle { Rate = 60, MostParticles = 24, Lifetime = (0.15f, 0.3f), Speed = (0, 0.4f), Size = (0.12f, 0.2f) };
        root.Layer = Layers.Bullet;
        root.Add(new MeshRenderer(Shapes.Sphere(0.12f), new Material(Color.Hex(0xFFE9A0), Shading.Unlit)));
        root.Add(new ParticleEmitter(wake.Colored(0xFFB347), Spots.Puffs()));
        root.Add(new SphereCollider { Radius = 0.12f });
        // CrabBulletView sets the velocity in every fixed step, so gravity would only disturb its
        // line. Continuous collision keeps so small and fast a ball from passing through thin
        // things between two steps.
        root.Add(new Body { HasGravity = false, IsContinuous = true });
        // At speed 20 a life of 2.2 s gives a reach of about 44 units. DendroidDamage is the
        // attribute that MiniDendroidThrowerView looks for in a hit.
        root.Add(new CrabBulletView
        {
            LifeTime = 2.2f,
            Attributes = BulletAttribute.DendroidDamage,
            ImpactEffect = BulletImpact,
            ImpactSound = "event:/MiniGames/Dendroids/CrabBulletImpact",
        });
    }
}
