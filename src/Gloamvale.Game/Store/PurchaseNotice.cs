using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Toast;

namespace Gloamvale.Game.Store;

/// <summary>Carries the stacks that hold what was bought.</summary>
public interface IItemsBoughtEvent : IEvent<IItemsBoughtEvent, IReadOnlyCollection<Item>>;

/// <summary>Says what was bought and where it lies, as soon as it is paid. Rents have words of their own.</summary>
public sealed class PurchaseNotice(ItemPlaces places, IWindowHandler windows) : IItemsBoughtEvent
{
    /// <summary>Between the shelves' scroll bar and the dots of the pages.</summary>
    private const int BelowTheShelves = -90;

    public void OnEvent(IReadOnlyCollection<Item> stacks) => windows.OpenWindow(WindowType.PopupText, new PopupTextData(
        places.Tell(stacks).Replace("\n", " · "), ShowBackground: true, TextPositionY: BelowTheShelves, IsSlim: true));
}
