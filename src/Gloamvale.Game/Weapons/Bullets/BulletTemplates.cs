/*
 * Registers a template and an impact spray for each bullet under string keys, which guns and
 * turrets use to take bullets from the pool. Plain bullets go through the local Add, which differs
 * only in its arguments, while the grenade and the bubble are built by hand because they use other
 * classes and fall. AddBody gives them all the same base: a model child, a layer, a collider, a
 * body and perhaps a trail. The spray key comes from ImpactOf on both the registering and the
 * using side, so the two can't drift apart.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Hazards;
using static Gloamvale.Game.Contracts.Damage.BulletAttribute;

namespace Gloamvale.Game.Weapons.Bullets;

/// <summary>Every bullet, with the trail that it leaves and the splash that it ends in.</summary>
public sealed class BulletTemplates : ITemplateSet
{
    /// <summary>
    /// Each key names the template and, through ImpactOf, its spray: "BlasterBullet" ends in
    /// "BlasterBulletImpact".
    /// </summary>
    public const string Blaster = "BlasterBullet";
    public const string BlasterGrenade = "BlasterGrenade";
    public const string Shocker = "ShockerBullet";
    public const string Dragon = "DragonBullet";
    public const string Flower = "FlowerBullet";
    public const string Egg = "EggBullet";
    public const string Chakra = "ChakraBullet";
    public const string Bubble = "BubbleBullet";

    /// <summary>
    /// Shared by the player's bullets below, except for the shocker, which takes DendroidDamage
    /// without BreakWindows, and the bubble, which only slows.
    /// </summary>
    private const BulletAttribute Hard = BreakWindows | DendroidDamage;

    /// <summary>
    /// At 70 a second and at most 0.4 seconds each, about 28 particles live at once, which stays
    /// under the cap of 32.
    /// </summary>
    private static readonly ParticleStyle Trail = new()
    {
        Rate = 70,
        MostParticles = 32,
        Lifetime = (0.2f, 0.4f),
        Speed = (0.1f, 0.5f),
        Size = (0.06f, 0.12f),
        Growth = 0.2f,
    };

    /// <summary>The splash that a bullet ends in.</summary>
    public static string ImpactOf(string bullet) => $"{bullet}Impact";

    public void AddTo(ContentCatalog content)
    {
        // The two colours are the cloud, which also tints the trail, and the bits of the splash.
        // The model and sound names are completed to paths, here "Models/Bullets/Blaster" and
        // "event:/InventoryItems/Impacts/Ice".
        Add(Blaster, "Blaster", Freeze | Hard, "Ice", 0x9FD4FF, 0xE4F6FF);
        Add(Shocker, "Shocker", Shock | OpenAlienLock | DropKey | DendroidDamage, "Zap", 0x7FE8FF, 0xFFF6A0);
        Add(Dragon, "DragonGun", Exploded | Hard, "Fireworks", 0xFF5FA2, 0xFFD25A);
        Add(Flower, "FlowerGun", Shock | Hard, "Petals", 0xF7A8D8, 0x9BD46A);
        Add(Egg, "EggGun", Exploded | Hard, "Egg", 0xFFF3DC, 0xFFC230);
        Add(Chakra, "ChakraGun", Freeze | Hard, "Gong", 0xC79BFF, 0xFFE9A0);
        // The turret's bullet looks and sounds like the blaster's, but only freezes and sits on
        // the enemy layer.
        Add(Turret.CryoBullet, "Blaster", Freeze, "Ice", 0x9FD4FF, 0xE4F6FF, Layers.EnemyBullet);

        var snow = Sprays.Cloud with { Burst = 26, Speed = (4, 9), Size = (0.5f, 0.9f) };
        content.AddSpray(ImpactOf(BlasterGrenade), (Sprays.Bits with { Burst = 32, Speed = (3, 7) }, 0xE4F6FF), (snow, 0xBFE4FF));
        content.AddTemplate(BlasterGrenade, root =>
        {
            AddBody(root, "BlasterGrenade", 0xE4F6FF, Layers.Bullet, falls: true);
            // Grenade.Hit looks for receivers within 3 units of where it bursts, so the splash is
            // larger than that of a plain bullet.
            root.Add(new Grenade
            {
                LifeTime = 4,
                Attributes = Freeze | Hard,
                ExplosionRadius = 3,
                ImpactEffect = ImpactOf(BlasterGrenade),
                ImpactSound = "event:/InventoryItems/Impacts/Snowball",
            });
        });

        content.AddSpray(ImpactOf(Bubble), (Sprays.Bits with { Burst = 10 }, 0xFF9AD0));
        // AddBody returns the model child, and that is what the animation gets: scaling the root
        // instead would also scale the collider, whose radius the bullet sets itself.
        content.AddTemplate(Bubble, root => root.Add(
            new BubbleGunBullet(new GooBounceHitAnimation(AddBody(root, "BubbleGun", trail: null, Layers.Bullet, falls: true)))
            {
                // No LifeTime is given, because BubbleGunBullet.OnPop sets it at each use.
                Attributes = SlowDown,
                ImpactEffect = ImpactOf(Bubble),
                ImpactSound = "event:/InventoryItems/Impacts/Goo",
            }));

        void Add(string key, string model, BulletAttribute attributes, string sound, uint cloud, uint bits, int layer = Layers.Bullet)
        {
            content.AddSpray(ImpactOf(key), (Sprays.Bits with { Burst = 22 }, bits), (Sprays.Cloud, cloud));
            content.AddTemplate(key, root =>
            {
                AddBody(root, model, cloud, layer, falls: false);
                root.Add(new Bullet
                {
                    LifeTime = 3,
                    Attributes = attributes,
                    ImpactEffect = ImpactOf(key),
                    ImpactSound = $"event:/InventoryItems/Impacts/{sound}",
                });
            });
        }
    }

    /// <returns>What is seen of it.</returns>
    private static SceneObject AddBody(SceneObject root, string model, uint? trail, int layer, bool falls)
    {
        // Gun code finds this child by the name "Model" to let it grow as it leaves, so the name
        // must stay.
        var look = root.AddChild("Model");
        root.Runtime.Content.Require<Model>($"Models/Bullets/{model}").Instantiate(look);
        root.Layer = layer;
        // For the bubble this radius lasts only until its OnPop, which sets its own.
        root.Add(new SphereCollider { Radius = 0.08f });
        // Continuous detection keeps a small, fast body from passing through thin walls between
        // two steps.
        root.Add(new Body { HasGravity = falls, IsContinuous = true });
        if (trail is { } color)
            root.Add(new ParticleEmitter(Trail.Colored(color), Spots.Puffs()));
        return look;
    }
}
