/*
 * Builds turrets and registers projectile templates, both from the parts of one model. AddTurret
 * returns the objects that a caller needs for aiming. AddProjectile registers a burst spray and a
 * template whose view names that spray, so one key serves both.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Minigames.Turrets;

/// <summary>Puts together what art/turrets.py has made.</summary>
public static class TurretParts
{
    public static readonly PartsModel Model = new("Models/Level1/Turrets", CastsShadows: true);

    public static readonly Vector3 Eye = new(0, 0.78f, -1.2f);

    /// <summary>Sprays that can be made out from across a field.</summary>
    public static readonly ParticleStyle Chunks = Sprays.Bits with { Burst = 26, Speed = (3, 7), Size = (0.14f, 0.34f) };
    public static readonly ParticleStyle Dust = Sprays.Cloud with { Speed = (2, 5), Size = (0.7f, 1.2f) };

    private const float PivotHeight = 1.15f;

    /// <summary>
    /// Rate times the longest lifetime is 50 * 0.55 = 27.5, just under the cap of 32. Raising
    /// either may need a higher cap.
    /// </summary>
    private static readonly ParticleStyle Embers = new()
    {
        Rate = 50,
        MostParticles = 32,
        Lifetime = (0.3f, 0.55f),
        Speed = (0.2f, 0.8f),
        Size = (0.25f, 0.45f),
        Growth = 0.2f,
    };

    /// <returns>What turns, and the gun on it.</returns>
    public static (SceneObject Pivot, SceneObject Barrel) AddTurret(this SceneObject root, string gun)
    {
        Model.AddTo(root, "Stand");
        // The gun hangs on the pivot and the stand on the root, so turning the pivot turns the gun
        // and leaves the stand still.
        var pivot = root.AddChild("GunRoot", Vector3.UnitY * PivotHeight);
        return (pivot, Model.AddTo(pivot, gun));
    }

    public static void AddProjectile(this ContentCatalog content, string key, string part, uint trail, float seconds, float spin = 0)
    {
        // The key "Shell" gives "ShellBurst". The view finds its spray by this string, so both
        // uses below must stay the same.
        var burst = $"{key}Burst";
        content.AddSpray(burst, (Sprays.Bits with { Burst = 24 }, trail));
        content.AddTemplate(key, root =>
        {
            // The embers don't play when the object is enabled; the emitter is handed to the view
            // below.
            var embers = root.Add(new ParticleEmitter(Embers.Colored(trail), Spots.Puffs()) { PlaysOnEnable = false });
            root.Add(new ProjectileView(Model.AddTo(root, part), embers)
            {
                FlyDuration = seconds,
                MaxRotationSpeed = spin,
                BurstEffect = burst,
            });
        });
    }
}
