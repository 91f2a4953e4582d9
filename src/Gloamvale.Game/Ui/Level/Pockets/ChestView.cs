/*
 * Lays out the chest window: two scroll areas side by side for chest and backpack, with the tip
 * and the belt below. Build creates them through AddArea, which also gives each area a pair of
 * arrows and records both in _areas. Arrow clicks leave as events, and the controller answers by
 * calling ScrollBackpackContent. Update shows or hides the arrows according to whether there is
 * anything to scroll.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Maps;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Pockets;

/// <summary>
/// The order matters: comparisons with DownBackpackSlots tell the backpack's arrows from the
/// chest's, so the backpack's two have to stay first.
/// </summary>
public enum ChestArrowsBtnType
{
    UpBackpackSlots = 0,
    DownBackpackSlots = 1,
    UpChestSlots = 2,
    DownChestSlots = 3,
}

public interface IChestBtnClick : IEvent<IChestBtnClick, InventoryButtonType>;

public interface IChestArrowsBtnClick : IEvent<IChestArrowsBtnClick, ChestArrowsBtnType>;

[WindowTemplate(WindowType.ChestView, WindowAttribute.Modal)]
public sealed class ChestView : ViewUi<ChestController, IChestBtnClick, IChestArrowsBtnClick>, IInventoryView, IUpdate
{
    private const int Columns = 5;

    private readonly List<(ScrollArea Area, Element Arrows)> _areas = [];
    private Element _belt = null!;
    private ScrollArea _backpackSlots = null!;
    private ScrollArea _chestSlots = null!;
    private Element _tip = null!;

    public InventoryView Frame { get; private set; } = null!;

    public ItemCarrier Carrier => Frame.Carrier;

    public Element? SlotPlaceOf(Coord coord) => coord.ToInventoryType() switch
    {
        InventoryType.Belt => _belt,
        InventoryType.Backpack => _backpackSlots.Content,
        InventoryType.Chest => _chestSlots.Content,
        _ => null,
    };

    /// <summary>
    /// Only the opacity changes, so the tip keeps its room and the belt beside it stays put.
    /// </summary>
    public void SetTutorialState(bool isShown) => _tip.Opacity = isShown ? 1 : 0;

    /// <summary>By one row.</summary>
    public void ScrollBackpackContent(ChestArrowsBtnType arrow)
    {
        var area = arrow <= ChestArrowsBtnType.DownBackpackSlots ? _backpackSlots : _chestSlots;
        var rows = arrow is ChestArrowsBtnType.UpBackpackSlots or ChestArrowsBtnType.UpChestSlots ? -1 : 1;
        // The difference of the two lengths is one cell with its gap, 218 - 104 = 114. The result
        // stays within the scroll range: from an offset of 50, going up gives -64 and so 0.
        area.Offset = Math.Clamp(area.Offset + rows * (InventoryView.LengthOf(2) - InventoryView.LengthOf(1)), 0, area.Range);
    }

    /// <summary>
    /// Checked in every frame, because cells are added one by one and can make an area scrollable
    /// after the window has opened. Hidden arrows are also switched off, so that they can't be
    /// pressed unseen.
    /// </summary>
    void IUpdate.Update()
    {
        foreach (var (area, arrows) in _areas)
            (arrows.Opacity, arrows.Interactable) = area.Range > 0 ? (1, true) : (0, false);
    }

    protected override void Build(Element root)
    {
        Frame = root.Add<InventoryView>("Frame");
        var dialog = Frame.Dialog;
        (dialog.Title.Term, dialog.CloseButton.Keys, dialog.PanelWidth) = ("INVENTORY_CHEST", [Key.Tab, Key.E], 1480);
        (Frame.Advice.Term, Frame.NameTag.IsBelow) = ("INVENTORY_ADVICE_CHEST", true);
        OnClick(dialog.CloseButton, () => this.Event1(InventoryButtonType.Close));

        var areas = dialog.Body.AddRow(60);
        _chestSlots = AddArea(areas, "INVENTORY_IN_CHEST", ChestArrowsBtnType.UpChestSlots, ChestArrowsBtnType.DownChestSlots);
        _backpackSlots = AddArea(areas, "INVENTORY_BACKPACK", ChestArrowsBtnType.UpBackpackSlots, ChestArrowsBtnType.DownBackpackSlots);

        var below = dialog.Body.AddRow(28).Padded(new Insets(18, 0, 36, 0));
        _tip = below.AddHeading("TUTOR_CHEST_SWIPE").Growing().Colored(SkinColors.Cream);
        below.AddHeading("INVENTORY_BELT");
        _belt = below.AddRow(10);
    }

    private ScrollArea AddArea(Element parent, string term, ChestArrowsBtnType up, ChestArrowsBtnType down)
    {
        var column = parent.AddColumn();
        var head = column.AddRow(14).Padded(new Insets(18, 0, 36, 0));
        head.AddHeading(term).Aligned(Anchor.Left).Growing();
        var arrows = head.AddRow(14);
        OnClick(arrows.AddIconButton($"{up}", HudIcons.Up, size: 60), () => this.Event2(up));
        OnClick(arrows.AddIconButton($"{down}", Icons.Down, size: 60), () => this.Event2(down));
        var area = column.AddScrollArea("Cells");
        // Five columns take 5 * 114 - 10 = 560 and three rows take 332. The padding is added on
        // top, so that whole cells fit inside it; further rows have to be scrolled to.
        area.Sized(InventoryView.LengthOf(Columns) + area.Padding.Total.X, InventoryView.LengthOf(3) + area.Padding.Total.Y);
        area.Content!.Layout = InventoryView.Cells(Columns);
        _areas.Add((area, arrows));
        return area;
    }
}
