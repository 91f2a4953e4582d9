/*
 * Shows a picture with its count over the corner. Views come from a pool and serve one payout
 * after another, so Init has to set all that differs between payouts.
 */
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Store.Offers.Views;

/// <summary>The sizes of the rewards in one line.</summary>
public readonly record struct LineRewardViewSetting(int ImageSize, int TextSize);

/// <summary>One thing of a bundle, with its amount in a corner.</summary>
[Template]
public sealed class OfferSpecialToolRewardView : ElementView
{
    private Image _image = null!;
    private Label _amount = null!;

    /// <summary>
    /// The size is set here and not in Build because lines differ in it. Without a sprite the
    /// picture is hidden and only the amount remains, such as "x5"; a count of 1 is written out as
    /// "x1".
    /// </summary>
    public void Init(Artwork? sprite, int count, LineRewardViewSetting setting)
    {
        Root.Sized(setting.ImageSize, setting.ImageSize);
        (_image.Artwork, _image.Shown) = (sprite, sprite is not null);
        (_amount.Text, _amount.FontSize) = ($"x{count}", setting.TextSize);
    }

    protected override void Build(Element root)
    {
        _image = root.AddImage("Picture").Filling().With(image => image.KeepsAspect = true);
        _amount = root.AddHudText().At(Anchor.TopRight, 10, -10).Turned(5).With(label => label.Wraps = false);
    }
}
