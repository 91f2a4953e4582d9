/*
 * Draws one inventory slot and passes drags on it to the window's ItemCarrier. Init ties the cell
 * to a coordinate and a carrier and has to be called before the first LateUpdate, which reads
 * both. LateUpdate looks up the item there and compares it with what was last drawn, so that icon
 * and count are renewed only on a change. Icons load asynchronously in ShowIcon.
 */
using System.Globalization;
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Engine.Interface.Pointing;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Maps;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Pockets;

/// <summary>Shows whatever lies at its coordinate. It looks in every frame, so no move of the inventory can leave it behind.</summary>
[Template]
[Template(BeltKey)]
public sealed class InventoryViewCell : View, ILateUpdate, IDragTarget
{
    public const string BeltKey = "BeltViewCell";
    public const float Side = 104;

    [Inject]
    private readonly ItemsHolder _items = null!;

    [Inject]
    private readonly SpritesHolder _sprites = null!;

    private ItemCarrier _carrier = null!;
    private Image _image = null!;
    private Label _countText = null!;
    private Image _rentImage = null!;
    private Image _inHands = null!;
    /// <summary>
    /// What was last drawn. ShowIcon also checks the type after loading, to see whether its picture
    /// is still wanted.
    /// </summary>
    private ItemType _shownType;
    private int _shownCount;

    public Coord Coord { get; private set; }

    public Button Button { get; private set; } = null!;

    public Item? CurrentItem => _items.GetItem(Coord);

    public Artwork? Icon => _image.Artwork;

    public void Init(Coord coord, ItemCarrier carrier)
    {
        (Coord, _carrier) = (coord, carrier);
        // Names count from one, so x 0 on the belt becomes "Belt1".
        Button.Named($"{coord.ToInventoryType()}{coord.x + 1}");
    }

    public void LateUpdate()
    {
        var item = CurrentItem;
        var (type, count) = (item?.Type ?? ItemType.None, item?.Count ?? 0);
        // The new type is stored before ShowIcon starts, so the load begins once and not again in
        // every frame until it ends.
        if (type != _shownType)
            ShowIcon(_shownType = type).Forget(Log);
        // The number appears from two pieces on; one piece or an empty cell shows none.
        if (count != _shownCount)
            _countText.Text = (_shownCount = count) > 1 ? count.ToString(CultureInfo.InvariantCulture) : "";
        _rentImage.Shown = item?.HasAttribute(ItemAttribute.Rent) == true;
        _inHands.Shown = item?.HasAttribute(ItemAttribute.InHands) == true;
        // The cell that an item is being carried from stays visible but faded, as the item still
        // lies there until it is put down.
        _image.Opacity = _carrier.From == this ? 0.25f : 1;
    }

    /// <summary>
    /// Cells come from a pool and get their handlers in Connect. Without the removal, a reused cell
    /// would also run those of its former window.
    /// </summary>
    public override void OnPush()
    {
        Button.RemoveListeners();
        base.OnPush();
    }

    void IDragTarget.OnDragStart(in PointerEvent pointer) => _carrier.PickUp(this, byKey: false);

    void IDragTarget.OnDrag(in PointerEvent pointer) => _carrier.Follow(pointer.Position);

    void IDragTarget.OnDragEnd(in PointerEvent pointer) => _carrier.PutDown(pointer.Over);

    protected override void OnAttach()
    {
        Button = Object.Add<Element>().LaidOut(new Row()).AddControl<Button>("Cell", SkinArt.Well, growth: 0.06f).Sized(Side, Side);
        _inHands = Button.AddImage("InHands", SkinArt.Bar, SkinColors.Amber with { A = 0.6f }).Filling(4).Hidden();
        _image = Button.AddImage("Item").Filling(8).With(image => image.KeepsAspect = true).Hidden();
        _countText = Button.AddStyled("Count", null, SkinText.Outlined, 30, SkinColors.Cream).At(Anchor.BottomRight, -8, -2);
        _rentImage = Button.AddIcon(Icons.Clock, 28, SkinColors.Amber).At(Anchor.TopRight, -6, 6).Hidden();
    }

    private async Task ShowIcon(ItemType type)
    {
        _image.Shown = false;
        if (type == ItemType.None)
            return;

        var picture = await _sprites.GetSpriteByItemType(type);
        // The content may have changed during loading. If A gives way to B, the call for A returns
        // here, even when its picture arrives last, and only B's is shown.
        if (type != _shownType || IsDestroyed)
            return;

        (_image.Artwork, _image.Shown, _image.Object.LocalScale) = (new PictureArtwork(picture), true, new Vector3(1.35f));
        // The icon shrinks from 1.35 to its normal size in unscaled time, so it also settles while
        // the game is paused.
        _ = _image.Object.ScaleTo(1, 0.18f).Unscaled();
    }
}
