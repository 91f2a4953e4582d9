using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Pockets;

/// <summary>Names the item under the pointer or in focus. It is no part of the cell, which a scroll area may cut off.</summary>
public sealed class ItemNameTag : Element, ILateUpdate
{
    private const float Gap = 12;

    [Inject]
    private readonly IConfigHolder _configs = null!;

    private Element _plate = null!;
    private Label _name = null!;

    public required ItemCarrier Carrier { get; init; }

    /// <summary>
    /// It stands above the cell, whose picture stays free, or else below: where a heading is right above the cells, as it never
    /// is above the belt.
    /// </summary>
    public bool IsBelow { get; set; }

    public void LateUpdate()
    {
        var cell = Carrier.From is null ? Carrier.PointedAt : null;
        _plate.Shown = cell?.CurrentItem is not null;
        if (cell?.CurrentItem is not { } item)
            return;

        _name.Term = _configs.ItemsConfig.GetConfByItemType(item.Type).name;
        var place = cell.Button.ScreenRect;
        var isBelow = IsBelow && cell.Coord.ToInventoryType() != InventoryType.Belt;
        var side = isBelow ? 1 : -1;
        _plate.Pivot = isBelow ? Anchor.Top : Anchor.Bottom;
        _plate.Position = FromScreen(place.Center + place.Size * new Vector2(0, 0.5f * side)) + new Vector2(0, Gap * side);
    }

    protected override void OnAttach()
    {
        (this.Filling().IgnoresPointer, _plate) = (true, this.AddHudPlate().Padded(new Insets(16, 4)).At(Anchor.TopLeft).Hidden());
        _name = _plate.AddStyled("Text", null, SkinText.Strong, 28, SkinColors.Cream);
        _name.Wraps = false;
    }
}
