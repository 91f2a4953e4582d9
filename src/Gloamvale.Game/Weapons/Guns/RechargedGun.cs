/*
 * Keeps a count of shots that Shoot lowers and Reload sets back to MagazineSize for one unit of
 * the recharge item. Gun.Fire picks between the two by ReadyToShoot. The count changes at once in
 * both cases, while the gauge is only a picture of it that a routine animates during a reload.
 * Derived guns change the look through UpdateReloadVisuals and the burst through PerformShot and
 * ShotsPerPress.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Weapons.Bullets;

namespace Gloamvale.Game.Weapons.Guns;

/// <summary>A gun with a magazine, which one unit of its recharge item fills. The count lives in its item, and is saved with it.</summary>
public abstract class RechargedGun : Gun
{
    /// <summary>The key of a pooled <see cref="Bullet"/>.</summary>
    public string BulletTemplate { get; init; } = "";

    public int MagazineSize { get; set; } = 1;

    public float ReloadDelay { get; init; } = 1.2f;

    public ItemType RechargeType { get; init; } = ItemType.Battery;

    public string SoundShot { get; init; } = "";

    public string SoundReload { get; init; } = "event:/InventoryItems/FlowerGunCharge";

    public string SoundEmpty { get; init; } = "event:/InventoryItems/Empty";

    /// <summary>
    /// When set, a loading sound opens the reload and SoundReload closes it; otherwise SoundReload
    /// plays at the start.
    /// </summary>
    public bool SoundAfterReload { get; init; }

    public int ShotsLeft
    {
        // Without a stored item, or with one that is no GunItem, the gun counts as empty.
        get => (References.GetItem(this) as GunItem)?.AdditionalData.shotsLeft ?? 0;
        protected set => ((GunItem)References.CreateItemWithUid(this)).AdditionalData = new GunAdditionalData { shotsLeft = value };
    }

    public override bool ReadyToShoot => ShotsLeft > 0 && !IsReloading;

    /// <summary>
    /// Counted in presses and rounded up: 7 shots at 3 a press give (7 + 2) / 3 = 3, the last being
    /// a short burst.
    /// </summary>
    public override int? Shots => (ShotsLeft + ShotsPerPress - 1) / ShotsPerPress;

    public override bool CanReload => Ammunition(RechargeType) is not null;

    protected virtual int ShotsPerPress => 1;

    public override void OnTookInHands()
    {
        base.OnTookInHands();
        // The gauge may still show an older state, such as a reload that was cut short, so it is
        // drawn from the count again.
        ShowCharge();
    }

    /// <param name="share">How full the magazine is, 0 to 1.</param>
    protected virtual void UpdateReloadVisuals(float share)
    {
    }

    protected override Task PerformShot() => Shoot(BulletTemplate, shots: 1);

    protected async Task<Bullet> Shoot(string template, int shots)
    {
        // Taken before the await, so a press while the bullet loads already sees the lower count.
        ShotsLeft -= shots;
        ShowCharge();
        ShowShot(SoundShot);
        var bullet = (await ViewPool.PopAsync<Bullet>(template, BulletFirePosition, Quaternion.Identity))!;
        // Needed at each shot, because a bullet forgets its source when it is pushed.
        bullet.SetSource(Object);
        Launch(bullet.Rigidbody, bullet.GrowsWhenFired ? bullet.Object.Find("Model") : null);
        return bullet;
    }

    // The magazine is filled as the battery goes, so that nothing that cuts the reload short can lose both.
    protected override void Reload()
    {
        if (Ammunition(RechargeType) is not { } stack)
        {
            ComplainOfLack(RechargeType, SoundEmpty);
            return;
        }

        UseUp(stack);
        (ShotsLeft, IsReloading) = (MagazineSize, true);
        EventAggregator.Publish<IUseItemEvent, ItemType>(RechargeType);
        PlayerController.Animation.OnAttack(UseGesture.Reload);
        Routines.Start(PlayChargeAnimation());
    }

    /// <summary>
    /// A stored count can exceed a magazine whose size was set smaller, hence the upper bound; the
    /// inner one avoids dividing by zero.
    /// </summary>
    protected void ShowCharge() => UpdateReloadVisuals(Math.Min(1, (float)ShotsLeft / Math.Max(1, MagazineSize)));

    /// <summary>
    /// Only the height follows the share, and it stops at 0.001 so that the scale never becomes
    /// zero.
    /// </summary>
    protected void ShowGauge(float share) => Part("Vis_Ammo").LocalScale = new Vector3(1, Math.Max(0.001f, share), 1);

    private IEnumerator<Wait> PlayChargeAnimation()
    {
        Audio.PlaySound(SoundAfterReload ? "event:/InventoryItems/Load" : SoundReload);
        // Only the gauge climbs here, from 0 towards 1, as ShotsLeft is already full. What this
        // really holds back is the next shot, through IsReloading.
        for (var passed = 0f; passed < ReloadDelay; passed += Clock.Delta)
        {
            UpdateReloadVisuals(passed / ReloadDelay);
            yield return Wait.NextFrame;
        }

        if (SoundAfterReload)
            Audio.PlaySound(SoundReload);
        IsReloading = false;
        // The last frame stops short of 1, so the gauge is set once more from the real count.
        ShowCharge();
        PlayerInteractSystem.UpdateHud();
    }
}
