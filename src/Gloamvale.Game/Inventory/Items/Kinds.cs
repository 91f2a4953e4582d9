using static Gloamvale.Game.Contracts.ItemType;

namespace Gloamvale.Game.Inventory.Items;

// The class of each kind. The factory finds them by their attribute.
public abstract class GunItem : Item<GunAdditionalData>;

[Kind(Gun)] public sealed class ToyGunItem : GunItem;
[Kind(Blaster)] public sealed class FreezeGunItem : GunItem;
[Kind(Shocker)] public sealed class ShockerGunItem : GunItem;
[Kind(AppleGun)] public sealed class AppleGunItem : GunItem;
[Kind(DragonGun)] public sealed class DragonGunItem : GunItem;
[Kind(FlowerGun)] public sealed class FlowerGunItem : GunItem;
[Kind(EggGun)] public sealed class EggGunItem : GunItem;
[Kind(ChakraGun)] public sealed class ChakraGunItem : GunItem;
[Kind(BubbleGun)] public sealed class BubbleGunItem : GunItem;

public abstract class TrapItem : Item<TrapAdditionalData>;

[Kind(IceTrap, Stacks = true)] public sealed class FreezeTrapItem : TrapItem;
[Kind(ElectroTrap, Stacks = true)] public sealed class ElectricTrapItem : TrapItem;
[Kind(SoundTrap, Stacks = true)] public sealed class SoundTrapItem : TrapItem;
[Kind(FirecrackerTrap, Stacks = true)] public sealed class FirecrackerTrapItem : TrapItem;
[Kind(FlowerTrap, Stacks = true)] public sealed class FlowerTrapItem : TrapItem;
[Kind(EggTrap, Stacks = true)] public sealed class EggTrapItem : TrapItem;
[Kind(PaintBalloonTrap, Stacks = true)] public sealed class PaintBalloonTrapItem : TrapItem;

public abstract class MeleeWeaponItem : Item;

[Kind(VornGamesBat)] public sealed class VornGamesBatItem : MeleeWeaponItem;
[Kind(ChickenBat)] public sealed class ChickenBatItem : MeleeWeaponItem;
[Kind(DuckBat)] public sealed class DuckBatItem : MeleeWeaponItem;
[Kind(UnicornBat)] public sealed class UnicornBatItem : MeleeWeaponItem;
[Kind(ThorsHammer)] public sealed class ThorsHammerItem : MeleeWeaponItem;
[Kind(LightSaberRed)] public sealed class LightSaberRedItem : MeleeWeaponItem;
[Kind(LightSaberBlue)] public sealed class LightSaberBlueItem : MeleeWeaponItem;
[Kind(Katana)] public sealed class KatanaItem : MeleeWeaponItem;
[Kind(Pan)] public sealed class PanItem : MeleeWeaponItem;
[Kind(MinecraftSword)] public sealed class MinecraftSwordItem : MeleeWeaponItem;
[Kind(MinecraftPick)] public sealed class MinecraftPickItem : MeleeWeaponItem;

[Kind(AlienKey)]
public sealed class AlienKeyItem : Item<AlienKeyAdditionalData>
{
    public void SetActivated() => AdditionalData = new AlienKeyAdditionalData { isActivated = true };
}

[Kind(EnergyCell, Stacks = true)] public sealed class EnergyCellItem : Item<EnergyCellAdditionalData>;
[Kind(SkinBox, Stacks = true)] public sealed class SkinBoxItem : Item<SkinBoxAdditionalData>;
[Kind(AlienParcel, Stacks = true)] public class AlienParcelItem : Item<AlienParcelItemAdditionalData>;
[Kind(Gift, Stacks = true)] public sealed class GiftItem : AlienParcelItem;

[Kind(Apple, Stacks = true)] public sealed class AppleItem : Item;
[Kind(Battery, Stacks = true)] public sealed class BatteryItem : Item;
[Kind(StickyBullet, Stacks = true)] public sealed class BulletItem : Item;
[Kind(PaperRoll, Stacks = true)] public sealed class PaperRollItem : Item;
[Kind(CompactDisc, Stacks = true)] public sealed class CompactDiscItem : Item;
[Kind(Firecracker, Stacks = true)] public sealed class FirecrackerItem : Item;
[Kind(Wrench, Stacks = true)] public sealed class WrenchItem : Item;
[Kind(LighterFluid, Stacks = true)] public sealed class LighterFluidItem : Item;
[Kind(FishNet, Stacks = true)] public sealed class FishNetItem : Item;
[Kind(PiranhaBucket, Stacks = true)] public sealed class PiranhaBucketItem : Item;
[Kind(EmptyBucket, Stacks = true)] public sealed class EmptyBucketItem : Item;
[Kind(Contracts.ItemType.HeadScarecrow, Stacks = true)] public sealed class HeadScarecrow : Item;
[Kind(Contracts.ItemType.LegsScarecrow, Stacks = true)] public sealed class LegsScarecrow : Item;
[Kind(Contracts.ItemType.BodyScarecrow, Stacks = true)] public sealed class BodyScarecrow : Item;
[Kind(Lollipop, Stacks = true)] public sealed class LollipopItem : Item;
[Kind(Pumpkin, Stacks = true)] public sealed class PumpkinItem : Item;
[Kind(BucketOfWater, Stacks = true)] public sealed class BucketOfWaterItem : Item;
[Kind(Bomb, Stacks = true)] public sealed class BombItem : Item;
[Kind(GiftBox, Stacks = true)] public sealed class GiftBoxItem : Item;
[Kind(Pot, Stacks = true)] public sealed class PotItem : Item;
[Kind(CryoPlant, Stacks = true)] public sealed class CryoPlantItem : Item;
[Kind(CryoCapsule, Stacks = true)] public sealed class CryoCapsuleItem : Item;
[Kind(Gear, Stacks = true)] public sealed class GearItem : Item;
[Kind(FishingRod, Stacks = true)] public sealed class FishingRodItem : Item;
[Kind(Magnet, Stacks = true)] public sealed class MagnetItem : Item;
[Kind(NewYearPresent, Stacks = true)] public sealed class NewYearPresentItem : Item;
[Kind(NewYearPartyPopper, Stacks = true)] public sealed class NewYearPartyPopperItem : Item;
[Kind(NewYearMiniTree, Stacks = true)] public sealed class NewYearMiniTreeItem : Item;
[Kind(BubbleTank, Stacks = true)] public sealed class BubbleTankItem : Item;
[Kind(FrozenApple, Stacks = true)] public sealed class FrozenAppleItem : Item;
[Kind(ExplodingApple, Stacks = true)] public sealed class ExplodingAppleItem : Item;
[Kind(CryoBattery, Stacks = true)] public sealed class CryoBatteryItem : Item;

[Kind(Nippers)] public sealed class NippersItem : Item;
[Kind(GateKey)] public sealed class GateKeyItem : Item;
[Kind(MedKey)] public sealed class MedKeyItem : Item;
[Kind(SilverKey)] public sealed class SilverKeyItem : Item;
[Kind(GoldKey)] public sealed class GoldenKeyItem : Item;
[Kind(SecretRocket)] public sealed class SecretRocketItem : Item;
[Kind(CardSilver)] public sealed class CardSilverItem : Item;
[Kind(CardBlue)] public sealed class CardBlueItem : Item;
[Kind(CardGold)] public sealed class CardGoldItem : Item;
[Kind(CardGreen)] public sealed class CardGreenItem : Item;
[Kind(CardRed)] public sealed class CardRedItem : Item;
[Kind(WaterValve)] public sealed class WaterValveItem : Item;
[Kind(PrisonKey)] public sealed class PrisonKeyItem : Item;
[Kind(ElectronicCard)] public sealed class ElectronicCardItem : Item;
[Kind(Shovel)] public sealed class ShovelItem : Item;
[Kind(Crystal)] public sealed class CrystalItem : Item;
[Kind(ZombieTransmitter)] public sealed class ZombieTransmitterItem : Item;
[Kind(TractorsKey)] public sealed class TractorsKeyItem : Item;
[Kind(FuelTank)] public sealed class FuelTankItem : Item;
[Kind(Lighter)] public sealed class LighterItem : Item;
[Kind(FireworksBox)] public sealed class FireworksBoxItem : Item;
[Kind(FlaskOfOil)] public sealed class FlaskOfOilItem : Item;
[Kind(Saw)] public sealed class SawItem : Item;
[Kind(Scrap)] public sealed class ScrapItem : Item;
[Kind(Drone)] public sealed class DroneItem : Item;
[Kind(CookieSleigh)] public sealed class CookieSleighItem : Item;
[Kind(CookieMan)] public sealed class CookieManItem : Item;
[Kind(PlayStation)] public sealed class PlayStationItem : Item;
[Kind(RadioControlledCar)] public sealed class RadioControlledCarItem : Item;
[Kind(Secateur)] public sealed class SecateurItem : Item;
[Kind(Fertilizer)] public sealed class FertilizerItem : Item;
[Kind(Cheese)] public sealed class CheeseItem : Item;
[Kind(Butterfly)] public sealed class ButterflyItem : Item;
[Kind(CrowBar)] public sealed class CrowBarItem : Item;
[Kind(CupboardLockHandle)] public sealed class CupboardLockHandleItem : Item;
[Kind(CrabGunQuest)] public sealed class CrabGunQuestItem : Item;
[Kind(CrabKey)] public sealed class CrabKeyItem : Item;
[Kind(AgathaBlueprint)] public sealed class AgathaBlueprintItem : Item;
[Kind(CardPurple)] public sealed class CardPurpleItem : Item;
[Kind(AgathaFuelCan)] public sealed class AgathaFuelCanItem : Item;
[Kind(AgathaMemoryChip)] public sealed class AgathaMemoryChipItem : Item;
[Kind(ToyDuck)] public sealed class ToyDuckItem : Item;
[Kind(KingToyDuck)] public sealed class KingToyDuckItem : Item;
[Kind(BrancyPhoto1)] public sealed class BrancyPhotoItem1 : Item;
[Kind(BrancyPhoto2)] public sealed class BrancyPhotoItem2 : Item;
[Kind(BrancyPhoto3)] public sealed class BrancyPhotoItem3 : Item;
[Kind(BrancyPhoto4)] public sealed class BrancyPhotoItem4 : Item;
