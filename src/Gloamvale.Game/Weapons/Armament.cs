using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Weapons;

/// <summary>What guns, bats and traps share: their services, and how they draw on the player's ammunition.</summary>
public abstract class Armament : BackpackItem
{
    [Inject] private readonly IWindowHandler _windows = null!;
    [Inject] private readonly ItemsHolder _items = null!;
    [Inject] private readonly BatteriesSpawnHolder _pickups = null!;

    [Inject]
    protected PlayerControllerNew PlayerController { get; private set; } = null!;

    [Inject]
    protected PlayerInteractSystem PlayerInteractSystem { get; private set; } = null!;

    [Inject]
    protected IAudioSystem Audio { get; private set; } = null!;

    [Inject]
    protected ViewPool ViewPool { get; private set; } = null!;

    [Inject]
    protected AnalyticProvider Analytics { get; private set; } = null!;

    protected ItemsReferencesMediator References => PlayerController.ItemsReferencesMediator;

    /// <summary>A stack on the belt or in the backpack.</summary>
    protected Item? Ammunition(ItemType kind) => _items.CanTakeFromInventory(kind, out var stack) ? stack : null;

    /// <summary>On belt and in backpack together.</summary>
    protected int CountAmmunition(ItemType kind) => _items.CountToTake(kind);

    /// <summary>The unit is gone for good, also from the place in the level at which it was found.</summary>
    protected void UseUp(Item stack)
    {
        var currency = Arsenal.Ammunition[stack.Type].Currency;
        var uid = stack.UId[^1];
        _pickups.RegisterDestroyed(uid);
        stack.RemoveUid(uid);
        if (currency is { } counted)
            Analytics.GetEvent<IEventSinkChargeItemResourceAe>().Publish(counted, 1, ResourceItemType.Play, ItemId);
    }

    protected void ComplainOfLack(ItemType kind, string sound = "event:/InventoryItems/Empty")
    {
        Audio.PlaySound(sound);
        _windows.OpenWindow(WindowType.PopupText, Runtime.Texts.Get(Arsenal.Ammunition[kind].LackTerm));
    }

    protected SceneObject Part(string name) => Object.Part(name);
}
