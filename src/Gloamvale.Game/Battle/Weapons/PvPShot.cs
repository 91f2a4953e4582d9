/*
 * Maps the listed weapons to the sound, flying model and impact of their shots. The table is built
 * once, when the type is first used, and after that the public Of only looks weapons up in it,
 * giving null for one without an entry. The private Of builds the entries that keep to the common
 * key scheme; the others call the constructor themselves, such as melee weapons that send nothing
 * flying.
 */
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Weapons;
using Gloamvale.Game.Weapons.Bullets;

namespace Gloamvale.Game.Battle.Weapons;

/// <summary>What is seen and heard of a weapon's shots.</summary>
/// <param name="Sound">Of the shot itself.</param>
/// <param name="Bullet">The model that flies, if one does.</param>
/// <param name="Splash">What it ends in, and how that sounds.</param>
public sealed record PvPShot(string Sound, string? Bullet = null, (string Effect, string Sound)? Splash = null)
{
    private const string Items = "event:/InventoryItems/";

    private static readonly Dictionary<PvPWeaponId, PvPShot> Shots = new()
    {
        [PvPWeaponId.AppleGun] = new(
            Items + "AppleGun/AppleGunShot", ItemTemplates.ModelOf(ItemType.Apple), (AppleImpacts.Plain, AppleImpacts.Sound)),
        [PvPWeaponId.CryoBlaster] = Of("Blaster/BlasterShot", "Blaster", BulletTemplates.Blaster, "Ice"),
        [PvPWeaponId.ChakraGun] = Of("ChakraGunFire", "ChakraGun", BulletTemplates.Chakra, "Gong"),
        [PvPWeaponId.Shocker] = Of("ShockerShot", "Shocker", BulletTemplates.Shocker, "Zap"),
        [PvPWeaponId.EggGun] = Of("EggGunFire", "EggGun", BulletTemplates.Egg, "Egg"),
        [PvPWeaponId.FlowerGun] = Of("FlowerGunFire", "FlowerGun", BulletTemplates.Flower, "Petals"),
        [PvPWeaponId.BubbleGun] = Of("BubbleGun/BubbleGunShot", "BubbleGun", BulletTemplates.Bubble, "Goo"),
        [PvPWeaponId.StickyGun] = new(Items + "StickyGunShot"),
        [PvPWeaponId.Lightsaber] = new(Items + "MeleeAttack/Lightsabre/LightsabreMeleeAttack"),
    };

    public static PvPShot? Of(PvPWeaponId weapon) => Shots.GetValueOrDefault(weapon);

    /// <summary>
    /// Turns short names into full keys: "ShockerShot", "Shocker" and "Zap" become
    /// "event:/InventoryItems/ShockerShot", "Models/Bullets/Shocker" and
    /// "event:/InventoryItems/Impacts/Zap", while the impact effect is looked up by the bullet.
    /// </summary>
    private static PvPShot Of(string shot, string model, string bullet, string splash) =>
        new(Items + shot, $"Models/Bullets/{model}", (BulletTemplates.ImpactOf(bullet), $"{Items}Impacts/{splash}"));
}
