using Gloamvale.Game.Configs;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Pockets;

/// <summary>Names the item under the pointer or in focus. It is no part of the cell, which a scroll area may cut off.</summary>
public sealed class ItemNameTag : Element, ILateUpdate
{
    /// <summary>It stands within the cell, whose frame and mark stay free.</summary>
    private const float Gap = 8;

    [Inject]
    private readonly IConfigHolder _configs = null!;

    private Element _plate = null!;
    private Label _name = null!;

    public required ItemCarrier Carrier { get; init; }

    public void LateUpdate()
    {
        var cell = Carrier.From is null ? Carrier.PointedAt : null;
        _plate.Shown = cell?.CurrentItem is not null;
        if (cell?.CurrentItem is not { } item)
            return;

        _name.Term = _configs.ItemsConfig.GetConfByItemType(item.Type).name;
        var place = cell.Button.ScreenRect;
        _plate.Position = FromScreen(place.Center - place.Size * new Vector2(0, 0.5f)) + new Vector2(0, Gap);
    }

    protected override void OnAttach()
    {
        (this.Filling().IgnoresPointer, _plate) = (true, this.AddHudPlate().Padded(new Insets(16, 4)).At(Anchor.TopLeft).Hidden());
        _plate.Pivot = Anchor.Top;
        _name = _plate.AddStyled("Text", null, SkinText.Strong, 28, SkinColors.Cream);
        _name.Wraps = false;
    }
}
