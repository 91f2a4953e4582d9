using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Store.Shops.Views;

/// <summary>A product's picture, with its amount in a corner.</summary>
[Template]
public sealed class ImageView : ElementView
{
    private const float TimeHeight = 36;

    private Label _amount = null!;

    public Image Image { get; private set; } = null!;

    /// <summary>On the picture's corner.</summary>
    public void SetAmount(string amount)
    {
        Image.Filling();
        (_amount.At(Anchor.BottomRight, 18, 0).Turned(-5).FontSize, _amount.Text) = (38, amount);
    }

    /// <summary>In a line of its own below the picture, which is too long for the corner.</summary>
    public void SetTime(string time)
    {
        Image.Spanning(Anchor.TopLeft, Anchor.BottomRight, new Insets(0, 0, 0, TimeHeight));
        (_amount.At(Anchor.Bottom).Turned(0).FontSize, _amount.Text) = (30, time);
    }

    protected override void Build(Element root)
    {
        // It takes the room that the item has for it, so one view serves both sizes.
        root.Filling();
        Image = root.AddImage("Picture").Filling().With(image => image.KeepsAspect = true);
        _amount = root.AddHudText().With(label => label.Wraps = false);
    }
}
