using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Toast;

namespace Gloamvale.Game.Store;

/// <summary>Says what was bought and where it lies, as soon as it is paid. Rents have words of their own.</summary>
public sealed class PurchaseNotice(IInventoryProvider inventory, ItemPlaces places, IWindowHandler windows, Clock clock)
    : IPurchaseEvent, IInitializable, IDisposable
{
    /// <summary>Between the shelves' scroll bar and the dots of the pages.</summary>
    private const int BelowTheShelves = -90;

    private readonly HashSet<Item> _granted = [];
    private long _frame;

    public void Initialize() => inventory.PayoutItemEvent += Note;

    public void Dispose() => inventory.PayoutItemEvent -= Note;

    public void OnEvent(ProductConcrete product)
    {
        if (_frame == clock.Frame && _granted.Count > 0)
            windows.OpenWindow(WindowType.PopupText, new PopupTextData(
                places.Tell(_granted).Replace("\n", " · "), ShowBackground: true, TextPositionY: BelowTheShelves, IsSlim: true));
    }

    /// <summary>A purchase is granted within one frame. Presents come this way too.</summary>
    private void Note(Item stack)
    {
        if (_frame != clock.Frame)
            _granted.Clear();
        _frame = clock.Frame;
        _granted.Add(stack);
    }
}
