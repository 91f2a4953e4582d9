/*
 * Holds the handling that the inventory windows share: it fills a view with cells and carries out
 * moves, drops and sends. Open asks the mapper for the coordinates, and BuildSlot creates a cell
 * for those that the view has a place for. The view's ItemCarrier reports what the player does
 * with an item, and MoveItem, DropItem and SendItem act on it. Moves and sends end in Tell, which
 * gives the sound or the notice that there is no room. Subclasses change the outcome through
 * Connect, ItemClicked and DropItem.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Maps;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Toast;

namespace Gloamvale.Game.Ui.Level.Pockets;

/// <summary>What all windows on the inventory work with.</summary>
public sealed record InventoryServices(
    IWindowHandler Windows,
    ViewPool Pool,
    IAudioSystem Audio,
    AnalyticProvider Analytics,
    IInventoryProvider Inventory,
    InventoryMapper Mapper,
    ItemsHolder Items,
    ItemsReferencesMediator Mediator,
    PlayerControllerNew Player,
    PlayerStateHolder State,
    PlayerAction Action);

/// <summary>Gives a window a cell for each coordinate that it has a place for, and carries out what is dragged and tapped.</summary>
public abstract class InventoryUiController<TView> : Controller<TView> where TView : ScenarioView, IInventoryView
{
    private static readonly InventoryType[] OntoBelt = [InventoryType.Belt];
    private static readonly InventoryType[] IntoBackpack = [InventoryType.Backpack];
    /// <summary>
    /// The order is the order of trying: belt first, then backpack.
    /// </summary>
    private static readonly InventoryType[] OutOfChest = [InventoryType.Belt, InventoryType.Backpack];

    /// <summary>
    /// Coordinates that already have a cell. It outlives closing, so opening again creates no
    /// second cell.
    /// </summary>
    private readonly HashSet<Coord> _built = [];

    protected InventoryUiController(TView view, InventoryServices services) : base(view, services.Windows)
    {
        Services = services;
        view.Carrier.OnItemMove += MoveItem;
        view.Carrier.OnItemDropped += DropItem;
        view.Carrier.OnItemSent += SendItem;
        // The first way is also what the send button names as its goal, so WaysOf must not return
        // an empty array.
        view.Carrier.GoalOf = item => WaysOf(item)[0];
    }

    protected InventoryServices Services { get; }

    protected virtual string CellTemplate => nameof(InventoryViewCell);

    public override void Open(object? openData)
    {
        // Subscribed before the slots are listed, so none can be missed in between; _built sorts
        // out any that come twice.
        Services.Mapper.OnCellAdd += BuildSlot;
        foreach (var area in InventoryMapper.AllInventoryTypes)
        {
            foreach (var coord in Services.Mapper.GetInventorySlots(area))
                BuildSlot(coord, area);
        }
    }

    public override void OnClose()
    {
        Services.Mapper.OnCellAdd -= BuildSlot;
        ConcreteView.Carrier.ResetDrag();
    }

    /// <summary>
    /// The order of the cases matters. While something is carried, a click puts it down here, even
    /// with Shift held; otherwise Shift sends the item, and a plain click on a filled cell opens
    /// it.
    /// </summary>
    protected virtual void Connect(InventoryViewCell cell) => cell.Button.Clicked += () =>
    {
        if (ConcreteView.Carrier.From is not null)
            ConcreteView.Carrier.PutDown(cell.Object);
        else if (Runtime.Input.IsHeld(Key.LeftShift) || Runtime.Input.IsHeld(Key.RightShift))
            ConcreteView.Carrier.Send(cell);
        else if (cell.CurrentItem is { } item)
            ItemClicked(item);
    };

    protected virtual void ItemClicked(Item item)
    {
        Services.Audio.PlaySound(UiSounds.Button);
        WindowHandler.OpenWindow(WindowType.ItemDescriptionView, item);
    }

    protected virtual void DropItem(Item item)
    {
        Services.Analytics.GetEvent<IPlayerDropItemDesignAe>().Publish(SubEventId.GameWindow, item.Type.ToString());
        // The player can't throw anything while busy or caught, and the item then stays where it
        // is.
        if (Services.Player.IsInteractionBusy || Services.State.HasState(PlayerState.IsCaught))
            return;

        Services.Audio.PlaySound(InventorySounds.Throw);
        Services.Mediator.DropItemAsync(item, forceThrow: false);
    }

    private void MoveItem(Item item, Coord to)
    {
        var area = to.ToInventoryType();
        // Nothing can be put into the chest, and such a try ends without sound or notice.
        if (area == InventoryType.Chest)
            return;

        // Of a large pile only a part may join another.
        var count = item.Count;
        // If 4 of 10 pieces join another pile, MoveTo may return false, but the count has fallen
        // to 6 and the move still counts as done.
        Tell(Services.Inventory.MoveTo(item, to) || item.Count < count ? area : null);
    }

    /// <summary>
    /// The areas are tried in turn until one takes the item. The cast to a nullable type makes a
    /// failure null; without it, FirstOrDefault would return the enum's zero value, which Tell
    /// would take for an area.
    /// </summary>
    private void SendItem(Item item) =>
        Tell(WaysOf(item).Cast<InventoryType?>().FirstOrDefault(area => Send(item, area!.Value)));

    /// <summary>
    /// From the bag onto a full belt, it joins its kind or changes places with one thing of another, and the others keep their keys.
    /// </summary>
    private bool Send(Item item, InventoryType area)
    {
        // Only the way from the backpack onto a full belt needs the steps below.
        if (area != InventoryType.Belt || !item.ContainsInInventory(InventoryType.Backpack) || Services.Inventory.HasSpace(area))
            return Services.Inventory.PlaceInInventory(item, area);

        // Of a large pile only a part may have joined.
        var count = item.Count;
        if (Services.Inventory.ContainsInInventory(item.Type, area)
            && (Services.Inventory.PlaceInInventory(item, area) || item.Count < count))
            return true;

        // The rightmost thing of another kind gives way, but not the one in the hands. With things
        // at x 0 to 4 and the one at 4 held, the item goes to x 3. If none qualifies, the result
        // is false.
        var last = Services.Items
            .GetItems(each => each.ContainsInInventory(area) && each.Type != item.Type && !each.HasAttribute(ItemAttribute.InHands))
            .MaxBy(each => each.Coord.x);
        return last is not null && Services.Inventory.MoveTo(item, last.Coord);
    }

    /// <summary>
    /// From the chest the belt comes first only if it has space or already holds the same kind.
    /// Otherwise the item goes to the backpack, and nothing on the belt is displaced.
    /// </summary>
    private InventoryType[] WaysOf(Item item) => item.Coord.ToInventoryType() switch
    {
        InventoryType.Belt => IntoBackpack,
        InventoryType.Backpack => OntoBelt,
        _ => Services.Inventory.HasSpace(InventoryType.Belt) || Services.Inventory.ContainsInInventory(item.Type, InventoryType.Belt)
            ? OutOfChest
            : IntoBackpack,
    };

    /// <param name="area">Where it has gone; null when there was no room.</param>
    private void Tell(InventoryType? area)
    {
        if (area is null)
        {
            WindowHandler.OpenWindow(WindowType.PopupText, new PopupTextData(Runtime.Texts.Get("INVENTORY_FULL"), ShowBackground: true));
            return;
        }

        Services.Audio.PlaySound(area == InventoryType.Belt ? InventorySounds.TakeBelt : InventorySounds.DragOfBackpack);
        Services.Action.OnInventoryUpdate?.Invoke();
    }

    private void BuildSlot(Coord coord, InventoryType area)
    {
        // The place is checked first, so coordinates that this window doesn't show never enter
        // _built. The coordinate is noted before the cell is loaded, so a second call meanwhile
        // creates nothing.
        if (ConcreteView.SlotPlaceOf(coord) is { } place && _built.Add(coord))
            CreateInventoryCell(coord, place).Forget(Runtime.Log);
    }

    private async Task CreateInventoryCell(Coord coord, Element place)
    {
        var cell = (await Services.Pool.PopAsync<InventoryViewCell>(CellTemplate, place.Object))!;
        // Init has to come before Connect, as overrides of Connect read the cell's coordinate for
        // its key or its focus.
        cell.Init(coord, ConcreteView.Carrier);
        Connect(cell);
    }
}

public static class InventorySounds
{
    public const string TakeBelt = "event:/UI/InventoryUI/TakeBelt";
    public const string DragOfBackpack = "event:/UI/InventoryUI/DragOfBackpack";
    public const string HangUpOfBackpack = "event:/UI/InventoryUI/HangUpOfBackpack";
    public const string Throw = "event:/UI/InventoryUI/Throw";
}
