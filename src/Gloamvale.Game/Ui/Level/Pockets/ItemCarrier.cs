using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Maps;

namespace Gloamvale.Game.Ui.Level.Pockets;

/// <summary>The icon of an item on its way from one cell to another: under the pointer or, with keys and pad, over the focus.</summary>
public sealed class ItemCarrier : Image, IUpdate
{
    private bool _isByKey;

    public event Action<Item, Coord>? OnItemMove;

    public event Action<Item>? OnItemDropped;

    /// <summary>To wherever it belongs next: out of the chest, or from belt to backpack and back.</summary>
    public event Action<Item>? OnItemSent;

    /// <summary>Where it would be sent.</summary>
    public Func<Item, InventoryType>? GoalOf { get; set; }

    /// <summary>What is let go over this, or over nothing, is thrown out.</summary>
    public SceneObject? DropZone { get; set; }

    public InventoryViewCell? From { get; private set; }

    /// <summary>The cell under the pointer or, with keys and pad, in focus.</summary>
    public InventoryViewCell? PointedAt => Runtime.Interface.PointedAt?.Object.GetInParents<InventoryViewCell>();

    private InventoryViewCell? Focused => Runtime.Interface.Focused?.Object.GetInParents<InventoryViewCell>();

    public void PickUp(InventoryViewCell cell, bool byKey)
    {
        if (cell.CurrentItem is not null)
        {
            From = cell;
            Artwork = cell.Icon;
            _isByKey = byKey;
            Shown = true;
        }
    }

    public void PickUpOrPutDownAtFocus()
    {
        if (Focused is not { } cell)
            return;
        if (From is null)
            PickUp(cell, byKey: true);
        else
            PutDown(cell.Object);
        Update();
    }

    public void Send(InventoryViewCell? cell)
    {
        if (From is null && cell?.CurrentItem is { } item)
            OnItemSent?.Invoke(item);
    }

    public void Follow(Vector2 pixel) => Position = Parent!.FromScreen(pixel) - Parent.Size / 2;

    public void PutDown(SceneObject? over)
    {
        var from = From;
        ResetDrag();
        if (from?.CurrentItem is not { } item)
            return;

        if (over is null || over == DropZone)
            OnItemDropped?.Invoke(item);
        else if (over.GetInParents<InventoryViewCell>() is { } cell && cell != from)
            OnItemMove?.Invoke(item, cell.Coord);
    }

    public void ResetDrag() => (From, Shown) = (null, false);

    public void Update()
    {
        // Keys act on the item under the mouse.
        if (Runtime.Input.LastDevice == InputDevice.Mouse && PointedAt is { } pointedAt && pointedAt != Focused)
            Runtime.Interface.Focused = pointedAt.Button;

        if (!Runtime.HasFocus)
            ResetDrag();
        else if (_isByKey && Focused?.Button.ScreenRect is { } cell)
            Follow(cell.Center + cell.Size * new Vector2(0.25f, -0.3f));
    }

    protected override void OnAttach()
    {
        (KeepsAspect, IgnoresPointer) = (true, true);
        this.Sized(InventoryViewCell.Side, InventoryViewCell.Side).Hidden();
    }
}
