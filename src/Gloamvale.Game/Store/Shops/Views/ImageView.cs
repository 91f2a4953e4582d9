using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Store.Shops.Views;

/// <summary>A product's picture, with its amount in a corner.</summary>
[Template]
public sealed class ImageView : ElementView
{
    private Label _amount = null!;

    public Image Image { get; private set; } = null!;

    public void SetAmount(string amount) => _amount.Text = amount;

    protected override void Build(Element root)
    {
        // It takes the room that the item has for it, so one view serves both sizes.
        root.Filling();
        Image = root.AddImage("Picture").Filling().With(image => image.KeepsAspect = true);
        _amount = root.AddHudText().At(Anchor.BottomRight, 18).Turned(-5).With(label => label.Wraps = false);
    }
}
