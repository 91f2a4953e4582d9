/*
 * Keeps the tables of weapon values and builds a weapon from them. Make looks a kind up among the
 * bats, then the guns, then the traps, and leaves the rest to AppleOf, which throws for a kind it
 * doesn't know. The rows hold factories, so each call makes a new item, while styles and numbers
 * are shared. AddTo registers the hit effects whose names Make hands to the bats. Ammunition
 * serves the weapons in use: Armament reads from it what to count and what to tell the player.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Weapons.Bullets;
using Gloamvale.Game.Weapons.Guns;
using Gloamvale.Game.Weapons.Melee;
using Gloamvale.Game.Weapons.Traps;
using Gloamvale.Game.World.Effects;
using static Gloamvale.Game.Contracts.StunType;
using static Gloamvale.Game.Player.Hands.UseGesture;
using Kind = Gloamvale.Game.Contracts.ItemType;

namespace Gloamvale.Game.Weapons;

/// <summary>The values of every gun, bat, trap and special apple, and of what loads them.</summary>
public sealed class Arsenal : ITemplateSet, IItemViews
{
    /// <summary>All that loads a weapon: as what its use is counted, and what the player reads when he has none.</summary>
    public static readonly IReadOnlyDictionary<ItemType, (ResourceCurrency? Currency, string LackTerm)> Ammunition =
        new Dictionary<ItemType, (ResourceCurrency?, string)>
        {
            // Having no currency, a used bullet is removed without an analytics event. Armament
            // indexes this table directly, so a kind that is used as ammunition needs a row even
            // if nothing is counted, or the lookup throws.
            [Kind.StickyBullet] = (null, "OUT_OF_BULLETS"),
            [Kind.Battery] = (ResourceCurrency.Batteries, "NO_BATTERIES"),
            [Kind.CryoBattery] = (ResourceCurrency.CryoBattery, "NO_CRYOBATTERIES"),
            [Kind.BubbleTank] = (ResourceCurrency.BubbleTank, "NO_BUBBLE_TANKS"),
            [Kind.Apple] = (ResourceCurrency.Apples, "OUT_OF_APPLES"),
            [Kind.FrozenApple] = (ResourceCurrency.FrozenApples, "OUT_OF_APPLES"),
            [Kind.ExplodingApple] = (ResourceCurrency.ExplosiveApples, "OUT_OF_APPLES"),
        };

    /// <summary>
    /// After the factory come stun, seconds, cooldown, gesture, the ending of the hit sound's name
    /// and the tint. Kinds may share a class and differ only in these values, as the two light
    /// sabers do.
    /// </summary>
    private static readonly Dictionary<ItemType, Bat> Bats = new()
    {
        [Kind.VornGamesBat] = new(() => new VornGamesBat(), StunType.Hit, 4, 0.6f, Sweep, "Wood", 0xFFE9A0),
        [Kind.ChickenBat] = new(() => new ChickenBat(), ChickenHit, 5, 0.7f, Sweep, "Chicken", 0xFFF3DC),
        [Kind.DuckBat] = new(() => new DuckBat(), DuckHit, 5, 0.7f, Chop, "Duck", 0xFFD84A),
        [Kind.UnicornBat] = new(() => new UnicornBat(), UnicornHit, 6, 0.9f, Sweep, "Unicorn", 0xFF9AE0),
        [Kind.ThorsHammer] = new(() => new ThorsHammer(), Shocked, 7, 1.4f, Chop, "Thunder", 0x9FD4FF),
        [Kind.LightSaberRed] = new(() => new LightSaber(), Shocked, 4, 0.5f, Sweep, "NeonLow", 0xFF5A6A),
        [Kind.LightSaberBlue] = new(() => new LightSaber(), Freeze, 4, 0.5f, Sweep, "NeonHigh", 0x6AC8FF),
        [Kind.Katana] = new(() => new MeleeWeapon(), StunType.Hit, 4, 0.4f, Sweep, "Foil", 0xE0E6F0),
        [Kind.Pan] = new(() => new MeleeWeapon(), BrokenNeck, 7, 0.8f, Chop, "Pan", 0xFFC230),
        [Kind.MinecraftSword] = new(() => new MeleeWeapon(), Minecraft, 6, 0.5f, Sweep, "Cardboard", 0xC89A62),
        [Kind.MinecraftPick] = new(() => new MeleeWeapon(), Minecraft, 6, 0.8f, Chop, "Tape", 0xB8B8C0),
    };

    /// <summary>
    /// The factory sets what differs from the defaults of the gun's class, so a value missing here,
    /// such as the blaster's bullet speed, comes from there. The number at the end colours the
    /// muzzle flash.
    /// </summary>
    private static readonly Dictionary<ItemType, (Func<Gun> New, uint Flash)> Guns = new()
    {
        [Kind.Gun] = (() => new StickyGun { FireRate = 0.4f, BulletSpeed = 3200 }, 0xFFF3DC),
        [Kind.AppleGun] = (() => new AppleGun { FireRate = 0.3f, BulletSpeed = 3200, RecoilAngle = 2 }, 0xF6E7B0),
        [Kind.Blaster] = (() => new Blaster
        {
            BulletTemplate = BulletTemplates.Blaster,
            MagazineSize = 5,
            RechargeType = Kind.CryoBattery,
            SoundShot = "event:/InventoryItems/Blaster/BlasterShot",
            SoundReload = "event:/InventoryItems/Blaster/BlasterCharge",
        }, 0x9FD4FF),
        [Kind.Shocker] = (() => new Shocker
        {
            BulletTemplate = BulletTemplates.Shocker,
            MagazineSize = 2,
            SoundShot = "event:/InventoryItems/ShockerShot",
            SoundReload = "event:/InventoryItems/ShockerShot",
        }, 0x7FE8FF),
        [Kind.BubbleGun] = (() => new BubbleGun
        {
            BulletTemplate = BulletTemplates.Bubble,
            BulletSpeed = 600,
            RecoilAngle = 0.6f,
            RechargeType = Kind.BubbleTank,
            SoundShot = "event:/InventoryItems/BubbleGun/BubbleGunShot",
            SoundReload = "event:/InventoryItems/BubbleGun/BubbleGunCharge",
            SoundEmpty = "event:/InventoryItems/BubbleGun/BubbleGunEmpty",
        }, 0xFF9AD0),
        [Kind.DragonGun] = (() => Plain<ChakraGun>(BulletTemplates.Dragon, 3, "event:/InventoryItems/DragonGunFire"), 0xFFB347),
        [Kind.ChakraGun] = (() => Plain<ChakraGun>(BulletTemplates.Chakra, 4, "event:/InventoryItems/ChakraGunFire"), 0xC79BFF),
        [Kind.FlowerGun] = (() => Plain<FlowerGun>(BulletTemplates.Flower, 3, "event:/InventoryItems/FlowerGunFire"), 0xF7A8D8),
        [Kind.EggGun] = (() => Plain<EggGun>(BulletTemplates.Egg, 3, "event:/InventoryItems/EggGunFire"), 0xFFF3DC),
    };

    /// <summary>
    /// Small, brief and slow bits for the muzzle. Setting Pull to its default drops whatever pull
    /// Bits has.
    /// </summary>
    private static readonly ParticleStyle Flash = Sprays.Bits with
    {
        Cone = 35,
        Lifetime = (0.08f, 0.22f),
        Speed = (0.4f, 1.6f),
        Size = (0.02f, 0.06f),
        Pull = default,
    };

    /// <summary>
    /// Static fields are filled from top to bottom. Crackle copies Bang, and Traps colours Bang,
    /// Crackle and Mist as soon as it is built, so these three must stay above it and Bang above
    /// Crackle.
    /// </summary>
    private static readonly ParticleStyle Bang =
        Sprays.Bits with { Burst = 60, MostParticles = 64, Cone = 50, Speed = (3, 7), Size = (0.07f, 0.16f) };
    /// <summary>
    /// Unlike Bang, it goes on after the first burst: the endless duration keeps the rate of 40
    /// running. Cone and size are still those of Bang.
    /// </summary>
    private static readonly ParticleStyle Crackle = Bang with { Burst = 24, Rate = 40, Duration = float.PositiveInfinity, Speed = (2, 5) };
    private static readonly ParticleStyle Mist = Sprays.Cloud with { Rate = 10, Duration = float.PositiveInfinity, Cone = 70 };

    /// <summary>
    /// The factory runs anew for each trap, but the coloured style is worked out once, when the
    /// table is filled. Firecracker and paint balloon share a class and differ in sound and colour.
    /// </summary>
    private static readonly Dictionary<ItemType, (Func<Trap> New, ParticleStyle Particles)> Traps = new()
    {
        [Kind.IceTrap] = (() => new IceTrap { ActivationSound = "event:/General/MechanicFreezeEffect" }, Mist.Colored(0xCFEBFF)),
        [Kind.ElectroTrap] =
            (() => new ElectroTrap { ActivationSound = "event:/General/MechanicElectroEffect" }, Crackle.Colored(0x9FF0FF)),
        [Kind.SoundTrap] =
            (() => new SoundTrap(), (Crackle with { Rate = 8, Burst = 6, Pull = default, Speed = (1, 2) }).Colored(0xFFD25A)),
        [Kind.FirecrackerTrap] = (() => Fused<FirecrackerTrap>("event:/InventoryItems/Impacts/Fireworks"), Bang.Colored(0xFFB347)),
        [Kind.PaintBalloonTrap] = (() => Fused<FirecrackerTrap>("event:/InventoryItems/Traps/Paint"), Bang.Colored(0x4FD0C0)),
        [Kind.EggTrap] = (() => Fused<EggTrap>("event:/General/Explosion"), Bang.Colored(0xFFD84A)),
        [Kind.FlowerTrap] = (() => Fused<FlowerTrap>("event:/InventoryItems/FlowerTrapExplosion"), Bang.Colored(0xF7A8D8)),
    };

    /// <summary>
    /// Sorted by the value of the enum, whatever the order of the rows. The frozen and exploding
    /// apples, which Make builds as well, are not included.
    /// </summary>
    public static IEnumerable<ItemType> Kinds => Bats.Keys.Concat(Guns.Keys).Concat(Traps.Keys).Order();

    /// <summary>
    /// The root must already carry what the kind needs: a WorldItem for bats and apples, a Body for
    /// traps, a child named Pt_Muzzle for guns. Effects are added to the root here, but the item
    /// itself is only returned.
    /// </summary>
    public BackpackItem Make(ItemType kind, SceneObject root)
    {
        if (Bats.TryGetValue(kind, out var bat))
            return bat.Make(root, HitEffectOf(kind));

        if (Guns.TryGetValue(kind, out var gunRow))
        {
            var gun = gunRow.New();
            var muzzle = root.Find("Pt_Muzzle")!.AddChild("Flash");
            muzzle.LocalAngles = new Vector3(90, 0, 0);
            // It mustn't flash when the gun appears, hence no play on enabling. Local particles
            // move along with the muzzle.
            gun.MuzzleEffect =
                muzzle.Add(new ParticleEmitter(Flash.Colored(gunRow.Flash), Spots.Puffs()) { PlaysOnEnable = false, IsLocal = true });
            return gun;
        }

        if (!Traps.TryGetValue(kind, out var trapRow))
            return AppleOf(kind, root);

        // It lands on its feet, however it is thrown.
        root.Require<Body>().Frozen = FrozenAxes.Rotation;
        var trap = trapRow.New();
        trap.ActivationParticles = root.AddEffect(trapRow.Particles);
        return trap;
    }

    public void AddTo(ContentCatalog content)
    {
        // A bat looks its effect up by name when it hits, so a new row in Bats gets its spray here
        // without further work. Both layers take the bat's own tint.
        foreach (var (kind, bat) in Bats)
            content.AddSpray(HitEffectOf(kind), (Sprays.Bits with { Burst = 20 }, bat.Tint), (Sprays.Cloud with { Burst = 5 }, bat.Tint));
    }

    /// <summary>
    /// Used for registering and for building, so that both names agree. Kind.Pan gives "PanHit".
    /// </summary>
    private static string HitEffectOf(ItemType bat) => $"{bat}Hit";

    /// <summary>
    /// For guns that differ only in class, bullet, magazine and shot. The dragon gun thus gets 3
    /// shots, a bullet speed of 1500 and a recoil of 2.
    /// </summary>
    private static Gun Plain<T>(string bullet, int magazine, string sound) where T : RechargedGun, new() =>
        new T
        {
            BulletTemplate = bullet,
            MagazineSize = magazine,
            SoundShot = sound,
            SoundAfterReload = true,
            BulletSpeed = 1500,
            RecoilAngle = 2
        };

    private static SpecialApple AppleOf(ItemType kind, SceneObject root)
    {
        root.Require<WorldItem>().HasAlternativeStun = true;
        // Particles has no setter: the braces add the effect to the apple's own list. The effect
        // names must be among those that AppleImpacts registers.
        return kind switch
        {
            Kind.FrozenApple => new()
            {
                BulletAttribute = BulletAttribute.Freeze,
                ImpactEffectName = AppleImpacts.Frozen,
                ImpactSound = "event:/Items/AppleFreeze",
                Particles = { root.AddEffect(ItemEffects.Frost, plays: true) },
            },
            Kind.ExplodingApple => new()
            {
                BulletAttribute = BulletAttribute.Exploded,
                ImpactEffectName = AppleImpacts.Exploding,
                ImpactSound = "event:/Items/AppleBang",
                Particles = { root.AddEffect(ItemEffects.Sparks, plays: true) },
            },
            _ => throw new ArgumentOutOfRangeException(nameof(kind), kind, "It is no weapon."),
        };
    }

    /// <summary>
    /// The traps made here share one warning rattle, and only the sound of going off is their own.
    /// </summary>
    private static Trap Fused<T>(string sound) where T : SingleUseTrap, new() =>
        new T { ActivationSound = sound, WarningSignal = "event:/InventoryItems/Traps/Rattle" };

    /// <summary>
    /// One row of the table. The tint colours both the spray of a hit and the trail of a swing.
    /// </summary>
    private sealed record Bat(
        Func<MeleeWeapon> New, StunType Stun, float Seconds, float Cooldown, UseGesture Gesture, string Sound, uint Tint)
    {
        public MeleeWeapon Make(SceneObject root, string hitEffect)
        {
            var weapon = New();
            // The swing is named after the gesture and the hit after the material: the pan plays
            // "Chop" and then "HitPan".
            var (swing, hit) = ($"event:/InventoryItems/MeleeAttack/{Gesture}", $"event:/InventoryItems/MeleeAttack/Hit{Sound}");
            weapon.Settings = new MeleeSettings(Stun, Seconds, Cooldown, Gesture, swing, hit, hitEffect);

            // The trail spans the upper part of the weapon, measured along Y from the root's
            // origin. If the shape reaches up to 2, it runs from 0.9 to 2, so the model has to
            // stand upright.
            var top = root.Require<WorldItem>().Shape.Max.Y * Vector3.UnitY;
            var (foot, tip) = (root.AddChild("TrailBase", top * 0.45f), root.AddChild("TrailTip", top));
            // Starts disabled, so that a bat that is merely held draws no trail.
            weapon.Trail = root.Add(new SwordTrailRenderer(foot, tip, Color.Hex(Tint, 0.6f), trailFrameLength: 6) { IsDisabled = true });
            return weapon;
        }
    }
}
