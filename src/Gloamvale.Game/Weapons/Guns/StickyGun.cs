using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Weapons.Guns;

/// <summary>Fires darts straight from the pockets. Each can be picked up again, as a new item.</summary>
public sealed class StickyGun : Gun
{
    public override bool ReadyToShoot => Ammunition(ItemType.StickyBullet) is not null;

    public override int? Shots => CountAmmunition(ItemType.StickyBullet);

    public override bool CanReload => ReadyToShoot;

    protected override void Reload() => ComplainOfLack(ItemType.StickyBullet);

    protected override Task PerformShot()
    {
        UseUp(Ammunition(ItemType.StickyBullet)!);
        ShowShot("event:/InventoryItems/StickyGunShot");
        return FireItem(ItemType.StickyBullet);
    }
}
