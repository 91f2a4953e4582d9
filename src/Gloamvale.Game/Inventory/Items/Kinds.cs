/*
 * Declares the item classes and ties each concrete one to its kind through a Kind row. ItemFactory
 * collects the rows by reflection, creates the class that belongs to a kind and reads from the row
 * whether it stacks. Each concrete class therefore needs a constructor without parameters, and a
 * kind may have only one row: a second would make the factory's dictionary throw when it is built.
 * Kinds that remember something derive from the generic Item, whose data is saved as JSON.
 */
using Gloamvale.Game.Inventory.Holding;
using static Gloamvale.Game.Contracts.ItemType;

namespace Gloamvale.Game.Inventory.Items;

// One row a kind, found by the factory. A kind's view is named in its row.
public abstract class GunItem : Item<GunAdditionalData>;

/// <summary>
/// Abstract and without a row, so the factory can't create it. Concrete traps inherit the saved
/// data from here but need rows of their own.
/// </summary>
public abstract class TrapItem : Item<TrapAdditionalData>;

/// <summary>
/// Adds no data. It gives melee weapons a common type, which IsAssignableFrom can test for without
/// an item at hand.
/// </summary>
public abstract class MeleeWeaponItem : Item;

/// <summary>
/// The view needs the Views prefix, because the bare name AlienKey means the enum value brought in
/// by the static using.
/// </summary>
[Kind(AlienKey, View = typeof(Views.AlienKey), Grip = Grip.Pointed, Glints = true)]
public sealed class AlienKeyItem : Item<AlienKeyAdditionalData>
{
    /// <summary>
    /// The data is a struct behind a property, so it is replaced as a whole and not changed in
    /// place. The setter raises CountEvent, through which listeners learn of the new state. It does
    /// so even if the key was active already.
    /// </summary>
    public void SetActivated() => AdditionalData = new AlienKeyAdditionalData { isActivated = true };
}

/// <summary>
/// Without saved or configured data the struct keeps its default, and skins is null.
/// </summary>
[Kind(SkinBox, Stacks = true, View = typeof(Views.SkinBox))] public sealed class SkinBoxItem : Item<SkinBoxAdditionalData>;
/// <summary>
/// Left unsealed because GiftItem derives from it. A check for AlienParcelItem therefore holds for
/// gifts too.
/// </summary>
[Kind(AlienParcel, Stacks = true)] public class AlienParcelItem : Item<AlienParcelItemAdditionalData>;
/// <summary>
/// The row of the base class is not inherited, so a gift needs its own, and Stacks has to be
/// repeated here. The data type does come from the base.
/// </summary>
[Kind(Gift, Stacks = true)] public sealed class GiftItem : AlienParcelItem;

/// <summary>
/// Plain items such as this one have no additional data: SetAdditionalData throws
/// KeyNotFoundException for them. When a save holds such data, the restorer catches that and makes
/// the item without it.
/// </summary>
[Kind(Battery, Stacks = true, View = typeof(Views.Battery))] public sealed class BatteryItem : Item;
/// <summary>
/// The row decides which kind a class stands for, not the class name, so the two may differ, as
/// here.
/// </summary>
[Kind(StickyBullet, Stacks = true, View = typeof(Views.StickyBullet))] public sealed class BulletItem : Item;
[Kind(PaperRoll, Stacks = true)] public sealed class PaperRollItem : Item;
[Kind(CompactDisc, Stacks = true, Grip = Grip.Shown, Glints = true)] public sealed class CompactDiscItem : Item;
[Kind(Firecracker, Stacks = true, Grip = Grip.ByTheHandle)] public sealed class FirecrackerItem : Item;
[Kind(Wrench, Stacks = true, Grip = Grip.ByTheHandle)] public sealed class WrenchItem : Item;
[Kind(LighterFluid, Stacks = true)] public sealed class LighterFluidItem : Item;
[Kind(FishNet, Stacks = true, Grip = Grip.ByTheHandle)] public sealed class FishNetItem : Item;
[Kind(PiranhaBucket, Stacks = true)] public sealed class PiranhaBucketItem : Item;
[Kind(EmptyBucket, Stacks = true)] public sealed class EmptyBucketItem : Item;
/// <summary>
/// The enum value is written in full because the class has the same name, and the bare name would
/// mean the class.
/// </summary>
[Kind(Contracts.ItemType.HeadScarecrow, Stacks = true)] public sealed class HeadScarecrow : Item;
[Kind(Contracts.ItemType.LegsScarecrow, Stacks = true)] public sealed class LegsScarecrow : Item;
[Kind(Contracts.ItemType.BodyScarecrow, Stacks = true)] public sealed class BodyScarecrow : Item;
[Kind(Lollipop, Stacks = true, Grip = Grip.ByTheHandle)] public sealed class LollipopItem : Item;
[Kind(Pumpkin, Stacks = true)] public sealed class PumpkinItem : Item;
[Kind(BucketOfWater, Stacks = true)] public sealed class BucketOfWaterItem : Item;
[Kind(Bomb, Stacks = true)] public sealed class BombItem : Item;
[Kind(GiftBox, Stacks = true)] public sealed class GiftBoxItem : Item;
[Kind(Pot, Stacks = true, View = typeof(Views.Pot))] public sealed class PotItem : Item;
[Kind(CryoPlant, Stacks = true, View = typeof(Views.CryoPlant))] public sealed class CryoPlantItem : Item;
[Kind(CryoCapsule, Stacks = true, View = typeof(Views.CryoCapsule))] public sealed class CryoCapsuleItem : Item;
[Kind(Gear, Stacks = true, View = typeof(Views.Gear))] public sealed class GearItem : Item;
[Kind(FishingRod, Stacks = true, View = typeof(Views.FishingRod), Grip = Grip.ByTheHandle)] public sealed class FishingRodItem : Item;
[Kind(Magnet, Stacks = true, View = typeof(Views.MagnetBackpackItem))] public sealed class MagnetItem : Item;
[Kind(NewYearPresent, Stacks = true, View = typeof(Views.NewYearPresent))] public sealed class NewYearPresentItem : Item;
[Kind(NewYearPartyPopper, Stacks = true, View = typeof(Views.NewYearPartyPopper), Grip = Grip.ByTheHandle)]
public sealed class NewYearPartyPopperItem : Item;
[Kind(NewYearMiniTree, Stacks = true, View = typeof(Views.NewYearMiniTree))] public sealed class NewYearMiniTreeItem : Item;
[Kind(BubbleTank, Stacks = true, View = typeof(Views.BubbleTank))] public sealed class BubbleTankItem : Item;
[Kind(CryoBattery, Stacks = true, View = typeof(Views.CryoBattery))] public sealed class CryoBatteryItem : Item;

/// <summary>
/// Stacks is left out from here on, so the factory gives these items only the swap and belt shift
/// rules. Two of a kind don't merge, and each takes a cell of its own.
/// </summary>
[Kind(Nippers, Grip = Grip.ByTheHandle, Glints = true)] public sealed class NippersItem : Item;
/// <summary>
/// Kinds may share a view: the keys with KeyView differ only in their kind, so a new key of this
/// sort needs no more than a class and a row.
/// </summary>
[Kind(GateKey, View = typeof(Views.KeyView), Grip = Grip.Pointed, Glints = true)] public sealed class GateKeyItem : Item;
[Kind(MedKey, View = typeof(Views.KeyView), Grip = Grip.Pointed, Glints = true)] public sealed class MedKeyItem : Item;
[Kind(SilverKey, View = typeof(Views.KeyView), Grip = Grip.Pointed, Glints = true)] public sealed class SilverKeyItem : Item;
[Kind(GoldKey, View = typeof(Views.KeyView), Grip = Grip.Pointed, Glints = true)] public sealed class GoldenKeyItem : Item;
[Kind(SecretRocket, View = typeof(Views.Rocket))] public sealed class SecretRocketItem : Item;
[Kind(CardSilver, View = typeof(Views.Card), Grip = Grip.Shown, Glints = true)] public sealed class CardSilverItem : Item;
[Kind(CardBlue, View = typeof(Views.Card), Grip = Grip.Shown, Glints = true)] public sealed class CardBlueItem : Item;
[Kind(CardGold, View = typeof(Views.Card), Grip = Grip.Shown, Glints = true)] public sealed class CardGoldItem : Item;
[Kind(CardGreen, View = typeof(Views.Card), Grip = Grip.Shown, Glints = true)] public sealed class CardGreenItem : Item;
[Kind(CardRed, View = typeof(Views.Card), Grip = Grip.Shown, Glints = true)] public sealed class CardRedItem : Item;
[Kind(PrisonKey, View = typeof(Views.KeyView), Grip = Grip.Pointed, Glints = true)] public sealed class PrisonKeyItem : Item;
[Kind(ElectronicCard, View = typeof(Views.ElectronicCard), Grip = Grip.Shown, Glints = true)] public sealed class ElectronicCardItem : Item;
[Kind(Shovel, View = typeof(Views.Shovel), Grip = Grip.ByTheHandle)] public sealed class ShovelItem : Item;
[Kind(Crystal, View = typeof(Views.Crystal))] public sealed class CrystalItem : Item;
/// <summary>
/// Glints doesn't depend on a view: this one twinkles though its row names none.
/// </summary>
[Kind(ZombieTransmitter, Grip = Grip.ByTheHandle, Glints = true)] public sealed class ZombieTransmitterItem : Item;
[Kind(TractorsKey, View = typeof(Views.KeyView), Grip = Grip.Pointed, Glints = true)] public sealed class TractorsKeyItem : Item;
/// <summary>
/// With only the kind given, the item doesn't stack or glint, has no view, and its Grip is the
/// enum's zero value.
/// </summary>
[Kind(FuelTank)] public sealed class FuelTankItem : Item;
[Kind(Lighter)] public sealed class LighterItem : Item;
[Kind(FireworksBox)] public sealed class FireworksBoxItem : Item;
[Kind(FlaskOfOil)] public sealed class FlaskOfOilItem : Item;
[Kind(Saw, Grip = Grip.ByTheHandle)] public sealed class SawItem : Item;
[Kind(Scrap)] public sealed class ScrapItem : Item;
[Kind(Drone)] public sealed class DroneItem : Item;
[Kind(CookieSleigh)] public sealed class CookieSleighItem : Item;
[Kind(CookieMan)] public sealed class CookieManItem : Item;
[Kind(PlayStation)] public sealed class PlayStationItem : Item;
[Kind(RadioControlledCar)] public sealed class RadioControlledCarItem : Item;
[Kind(Secateur, View = typeof(Views.Secateur), Grip = Grip.ByTheHandle)] public sealed class SecateurItem : Item;
[Kind(Fertilizer, View = typeof(Views.Fertilizer))] public sealed class FertilizerItem : Item;
[Kind(Cheese, View = typeof(Views.Cheese))] public sealed class CheeseItem : Item;
[Kind(Butterfly, View = typeof(Views.Butterfly))] public sealed class ButterflyItem : Item;
[Kind(CrowBar, View = typeof(Views.CrowBar), Grip = Grip.ByTheHandle)] public sealed class CrowBarItem : Item;
[Kind(CupboardLockHandle)] public sealed class CupboardLockHandleItem : Item;
/// <summary>
/// Derives from the plain Item and not from GunItem, so it has no shotsLeft to save, and a check
/// for GunItem fails for it.
/// </summary>
[Kind(CrabGunQuest, View = typeof(Views.CrabGun), Grip = Grip.Aimed)] public sealed class CrabGunQuestItem : Item;
[Kind(CrabKey, View = typeof(Views.KeyView), Grip = Grip.Pointed, Glints = true)] public sealed class CrabKeyItem : Item;
[Kind(AgathaBlueprint, Grip = Grip.Shown, Glints = true)] public sealed class AgathaBlueprintItem : Item;
[Kind(CardPurple, View = typeof(Views.Card), Grip = Grip.Shown, Glints = true)] public sealed class CardPurpleItem : Item;
[Kind(AgathaFuelCan)] public sealed class AgathaFuelCanItem : Item;
[Kind(AgathaMemoryChip, Glints = true)] public sealed class AgathaMemoryChipItem : Item;
/// <summary>
/// A class can carry only one Kind row, since the attribute doesn't allow several. That is why each
/// photo has a class of its own, although all four share the view, the grip and the glint.
/// </summary>
[Kind(BrancyPhoto1, View = typeof(Views.BrancyPhoto), Grip = Grip.Shown, Glints = true)] public sealed class BrancyPhotoItem1 : Item;
[Kind(BrancyPhoto2, View = typeof(Views.BrancyPhoto), Grip = Grip.Shown, Glints = true)] public sealed class BrancyPhotoItem2 : Item;
[Kind(BrancyPhoto3, View = typeof(Views.BrancyPhoto), Grip = Grip.Shown, Glints = true)] public sealed class BrancyPhotoItem3 : Item;
[Kind(BrancyPhoto4, View = typeof(Views.BrancyPhoto), Grip = Grip.Shown, Glints = true)] public sealed class BrancyPhotoItem4 : Item;
