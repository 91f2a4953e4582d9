/*
 * Declares an item class for each kind of weapon, trap and apple, with no code in the classes
 * themselves. The Kind attribute ties an ItemType value to its class, along with the type given as
 * its view, whether it stacks and how it is gripped. The base class separates guns, traps, melee
 * weapons and plain items. The bare names that open the attributes are ItemType members, brought
 * in by the static using.
 */
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Items;
using static Gloamvale.Game.Contracts.ItemType;

namespace Gloamvale.Game.Weapons;

// One row a kind. Their values are in Arsenal.
[Kind(Gun, View = typeof(Arsenal), Grip = Grip.Aimed)] public sealed class ToyGunItem : GunItem;
/// <summary>
/// The class is named apart from its kind: FreezeGunItem belongs to ItemType.Blaster, so search by
/// the Kind argument and not by the class name.
/// </summary>
[Kind(Blaster, View = typeof(Arsenal), Grip = Grip.Aimed)] public sealed class FreezeGunItem : GunItem;
[Kind(Shocker, View = typeof(Arsenal), Grip = Grip.Aimed)] public sealed class ShockerGunItem : GunItem;
[Kind(AppleGun, View = typeof(Arsenal), Grip = Grip.Aimed)] public sealed class AppleGunItem : GunItem;
[Kind(DragonGun, View = typeof(Arsenal), Grip = Grip.Aimed)] public sealed class DragonGunItem : GunItem;
[Kind(FlowerGun, View = typeof(Arsenal), Grip = Grip.Aimed)] public sealed class FlowerGunItem : GunItem;
[Kind(EggGun, View = typeof(Arsenal), Grip = Grip.Aimed)] public sealed class EggGunItem : GunItem;
[Kind(ChakraGun, View = typeof(Arsenal), Grip = Grip.Aimed)] public sealed class ChakraGunItem : GunItem;
[Kind(BubbleGun, View = typeof(Arsenal), Grip = Grip.Aimed)] public sealed class BubbleGunItem : GunItem;

/// <summary>
/// BatteryRechargedTrap casts its item to TrapItem when it writes the charge, so the kinds that run
/// on batteries have to keep this base class. Names differ here too: FreezeTrapItem is IceTrap, and
/// ElectricTrapItem is ElectroTrap.
/// </summary>
[Kind(IceTrap, Stacks = true, View = typeof(Arsenal))] public sealed class FreezeTrapItem : TrapItem;
[Kind(ElectroTrap, Stacks = true, View = typeof(Arsenal))] public sealed class ElectricTrapItem : TrapItem;
[Kind(SoundTrap, Stacks = true, View = typeof(Arsenal))] public sealed class SoundTrapItem : TrapItem;
[Kind(FirecrackerTrap, Stacks = true, View = typeof(Arsenal))] public sealed class FirecrackerTrapItem : TrapItem;
[Kind(FlowerTrap, Stacks = true, View = typeof(Arsenal))] public sealed class FlowerTrapItem : TrapItem;
[Kind(EggTrap, Stacks = true, View = typeof(Arsenal))] public sealed class EggTrapItem : TrapItem;
[Kind(PaintBalloonTrap, Stacks = true, View = typeof(Arsenal))] public sealed class PaintBalloonTrapItem : TrapItem;

[Kind(VornGamesBat, View = typeof(Arsenal), Grip = Grip.Swung)] public sealed class VornGamesBatItem : MeleeWeaponItem;
[Kind(ChickenBat, View = typeof(Arsenal), Grip = Grip.Swung)] public sealed class ChickenBatItem : MeleeWeaponItem;
[Kind(DuckBat, View = typeof(Arsenal), Grip = Grip.Swung)] public sealed class DuckBatItem : MeleeWeaponItem;
[Kind(UnicornBat, View = typeof(Arsenal), Grip = Grip.Swung)] public sealed class UnicornBatItem : MeleeWeaponItem;
[Kind(ThorsHammer, View = typeof(Arsenal), Grip = Grip.Swung)] public sealed class ThorsHammerItem : MeleeWeaponItem;
/// <summary>
/// The two colours are separate kinds, each with its own item class, though the melee code has a
/// single LightSaber.
/// </summary>
[Kind(LightSaberRed, View = typeof(Arsenal), Grip = Grip.Swung)] public sealed class LightSaberRedItem : MeleeWeaponItem;
[Kind(LightSaberBlue, View = typeof(Arsenal), Grip = Grip.Swung)] public sealed class LightSaberBlueItem : MeleeWeaponItem;
[Kind(Katana, View = typeof(Arsenal), Grip = Grip.Swung)] public sealed class KatanaItem : MeleeWeaponItem;
/// <summary>
/// The one melee kind held ByTheHandle and not Swung.
/// </summary>
[Kind(Pan, View = typeof(Arsenal), Grip = Grip.ByTheHandle)] public sealed class PanItem : MeleeWeaponItem;
[Kind(MinecraftSword, View = typeof(Arsenal), Grip = Grip.Swung)] public sealed class MinecraftSwordItem : MeleeWeaponItem;
[Kind(MinecraftPick, View = typeof(Arsenal), Grip = Grip.Swung)] public sealed class MinecraftPickItem : MeleeWeaponItem;

/// <summary>
/// The kind is written out because Apple alone also names the type used as the view here, and
/// couldn't stand for the ItemType member.
/// </summary>
[Kind(Contracts.ItemType.Apple, Stacks = true, View = typeof(Apple))] public sealed class AppleItem : Item;
[Kind(FrozenApple, Stacks = true, View = typeof(Arsenal))] public sealed class FrozenAppleItem : Item;
[Kind(ExplodingApple, Stacks = true, View = typeof(Arsenal))] public sealed class ExplodingAppleItem : Item;
