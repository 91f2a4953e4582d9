/*
 * Gives several rechargeable guns their own look and quirks on top of RechargedGun.
 * UpdateReloadVisuals receives the charge as a share and turns it into a gauge, a tint, a visible
 * part or a scale. Blaster also has two fire modes, and its shots per press, recoil and projectile
 * are worked out from CurrentFireMode on each read, so setting that one property switches them
 * together. EggGun takes its right to be picked up from the attributes in its item data.
 */
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Weapons.Bullets;

namespace Gloamvale.Game.Weapons.Guns;

public enum BlasterFireModes
{
    Default = 0,
    Grenade = 1,
}

/// <summary>Freezes. In its second mode it spends a whole magazine on one grenade.</summary>
public sealed class Blaster : RechargedGun, IMultiFireGun
{
    private const float GrenadeRecoilAngle = 5;

    public BlasterFireModes CurrentFireMode { get; private set; }

    public ChangeGunRegimeButtonStates ModeButton => ChangeGunRegimeButtonStates.Cryoblaster;

    protected override int ShotsPerPress => CurrentFireMode == BlasterFireModes.Grenade ? MagazineSize : 1;

    protected override float Recoil => CurrentFireMode == BlasterFireModes.Grenade ? GrenadeRecoilAngle : RecoilAngle;

    public void ChangeFireMode()
    {
        // A grenade costs a full magazine, so with shots missing a reload must begin before the
        // mode may change. If none begins, the gun stays in Default; if one does, the mode changes
        // at once, without waiting for it to end.
        if (CurrentFireMode == BlasterFireModes.Default && ShotsLeft < MagazineSize)
        {
            Reload();
            if (!IsReloading)
                return;
        }

        CurrentFireMode = CurrentFireMode == BlasterFireModes.Default ? BlasterFireModes.Grenade : BlasterFireModes.Default;
        Audio.PlaySound("event:/InventoryItems/Load");
        ShowCharge();
        Log.Info($"Blaster new mode: {CurrentFireMode}");
    }

    public override void OnPop()
    {
        // A pooled view keeps its fields between uses, so a gun left in Grenade would otherwise
        // come back in it.
        CurrentFireMode = BlasterFireModes.Default;
        base.OnPop();
    }

    protected override Task PerformShot() =>
        CurrentFireMode == BlasterFireModes.Grenade ? Shoot(BulletTemplates.BlasterGrenade, ShotsLeft) : base.PerformShot();

    protected override void UpdateReloadVisuals(float share)
    {
        ShowGauge(share);
        Part("Vis_Ammo").Require<Drawable>().Tint = new Color(0, 1, CurrentFireMode == BlasterFireModes.Grenade ? 1 : 0);
    }
}

public sealed class ChakraGun : RechargedGun;

public sealed class Shocker : RechargedGun
{
    protected override void UpdateReloadVisuals(float share) =>
        Part("Vis_Lamp").Require<Drawable>().Tint = share > 0 && !IsReloading ? Color.White : new Color(3, 0.12f, 0.12f);
}

public sealed class FlowerGun : RechargedGun
{
    protected override void UpdateReloadVisuals(float share) => Part("Vis_Ammo").IsActive = share > 0 && !IsReloading;
}

/// <summary>It may lie in a place from which it can't be taken until somebody lets it go.</summary>
public sealed class EggGun : RechargedGun
{
    private bool IsAvailable => !additionalData.HasAttribute(BackpackItemViewAttribute.UnavailableToTake);

    public override void OnPop()
    {
        base.OnPop();
        WorldItem.IsTakeAllowed = IsAvailable;
    }

    protected override void OnWake() => WorldItem.OnInteracted += () =>
    {
        if (!IsAvailable)
            Audio.PlaySound("event:/Level3/CanNotTake");
    };

    /// <summary>
    /// An empty gun is drawn at 0.001 of its size, never at a zero scale.
    /// </summary>
    protected override void UpdateReloadVisuals(float share) => Part("Vis_Ammo").LocalScale = new Vector3(Math.Max(0.001f, share));
}
