/*
 * Fires apples out of the player's own stock, with _isLoaded only marking that one is in the gun.
 * Gun.Fire calls Reload when nothing is loaded, which picks a kind and starts Load; the next press
 * calls PerformShot, which uses up the apple and launches it as an item. Changing the kind goes
 * through the same Reload. SetLoaded keeps the flag, the plunger and the visible apple in step, so
 * the flag must change only there.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;

namespace Gloamvale.Game.Weapons.Guns;

/// <summary>
/// Loads one apple of the chosen kind. The apple stays in its cell until it flies, so putting the gun away or changing the kind
/// can't lose it.
/// </summary>
public sealed class AppleGun : Gun, IMultiFireGun
{
    private const float LoadSeconds = 0.7f;
    private const float PlungerTravel = 0.06f;

    /// <summary>
    /// The order is the one in which NextKind goes round, and the first is the kind at the start.
    /// </summary>
    private static readonly ItemType[] AppleTypes = [ItemType.Apple, ItemType.FrozenApple, ItemType.ExplodingApple];

    private ItemType _currentAppleType = AppleTypes[0];
    private bool _isLoaded;

    /// <summary>
    /// The stock is checked too, since a loaded apple still lies in its cell and can leave it by
    /// other ways.
    /// </summary>
    public override bool ReadyToShoot => _isLoaded && Ammunition(_currentAppleType) is not null;

    public override int? Shots => CountAmmunition(_currentAppleType);

    public ChangeGunRegimeButtonStates ModeButton => ChangeGunRegimeButtonStates.Apple;

    /// <summary>
    /// NextKind ends its round at the current kind. From FrozenApple it tries ExplodingApple, Apple
    /// and FrozenApple, so it is null only when none of the three is carried.
    /// </summary>
    public override bool CanReload => NextKind() is not null;

    public void ChangeFireMode()
    {
        // Getting the current kind back means that no other is carried, so there is nothing to
        // change to.
        if (IsReloading || NextKind() is not { } kind || kind == _currentAppleType)
            return;

        _currentAppleType = kind;
        Reload();
    }

    protected override void OnAttach()
    {
        // One hidden model per kind is made up front, and SetLoaded finds them by these names.
        foreach (var kind in AppleTypes)
        {
            var apple = Part("Pt_Apple").AddChild($"Loaded{kind}");
            Runtime.Content.Require<Model>(ItemTemplates.ModelOf(kind)).Instantiate(apple);
            (apple.LocalScale, apple.IsActive) = (new Vector3(0.75f), false);
        }
    }

    protected override void OnDisable()
    {
        // A reload that is cut short counts as done, which costs nothing as no apple has been used
        // up. This must come before the base call, which clears IsReloading.
        SetLoaded(_isLoaded || IsReloading);
        base.OnDisable();
    }

    protected override void Reload()
    {
        // Unloading first matters when the kind changes: otherwise SetLoaded(true) in Load would
        // return early and leave the old apple showing.
        SetLoaded(false);
        if ((Ammunition(_currentAppleType) is null ? NextKind() : _currentAppleType) is not { } kind)
        {
            ComplainOfLack(ItemType.Apple, "event:/InventoryItems/AppleGun/AppleGunEmpty");
            return;
        }

        (_currentAppleType, IsReloading) = (kind, true);
        Routines.Start(Load());
    }

    protected override Task PerformShot()
    {
        var kind = _currentAppleType;
        // Fire has checked ReadyToShoot, so the stack exists. It is taken before anything is
        // awaited, as PerformShot requires.
        UseUp(Ammunition(kind)!);
        SetLoaded(false);
        ShowShot("event:/InventoryItems/AppleGun/AppleGunShot");
        return FireItem(kind);
    }

    /// <summary>The first kind after the current one that the player carries, which may be the current one itself.</summary>
    private ItemType? NextKind() => Enumerable.Range(Array.IndexOf(AppleTypes, _currentAppleType) + 1, AppleTypes.Length)
        .Select(index => Ammunition(AppleTypes[index % AppleTypes.Length])?.Type).FirstOrDefault(kind => kind is not null);

    private IEnumerator<Wait> Load()
    {
        Audio.PlaySound("event:/InventoryItems/AppleGun/AppleGunLoad");
        PlayerController.Animation.OnAttack(UseGesture.Reload);
        yield return Wait.Seconds(LoadSeconds / 2);
        // The apple appears after 0.35 seconds, but IsReloading holds back the shot until the full
        // 0.7.
        SetLoaded(true);
        yield return Wait.Seconds(LoadSeconds / 2);
        IsReloading = false;
        PlayerInteractSystem.UpdateHud();
    }

    private void SetLoaded(bool isLoaded)
    {
        // The plunger moves by a relative step, so setting the same state twice would shift it for
        // good.
        if (isLoaded == _isLoaded || Object.IsDestroyed)
            return;

        _isLoaded = isLoaded;
        Part("Vis_Plunger").LocalPosition += Vector3.UnitZ * (isLoaded ? -PlungerTravel : PlungerTravel);
        foreach (var kind in AppleTypes)
            Part($"Loaded{kind}").IsActive = isLoaded && kind == _currentAppleType;
    }
}
