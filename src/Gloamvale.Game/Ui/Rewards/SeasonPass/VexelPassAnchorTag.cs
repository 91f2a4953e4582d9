/*
 * Shows a step's number on a round ground, or the endless sign in its place. Build lays both over
 * the same spot, and EnableInfinitySign shows one exactly when it hides the other, so a tag can be
 * switched back and forth. SetStatus colours both at once, so it may be called before or after the
 * index is set.
 */
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

/// <summary>A step's number on the way along the lines. The last has the sign for without end.</summary>
[Template]
public sealed class VexelPassAnchorTag : ElementView
{
    private static readonly Artwork Infinity =
        Icons.Sign("M12 12Q7.5 6.5 4.6 8.2Q2 12 4.6 15.8Q7.5 17.5 12 12Q16.5 6.5 19.4 8.2Q22 12 19.4 15.8Q16.5 17.5 12 12", width: 3);

    private Image _backgroundImage = null!;
    private Label _indexText = null!;
    private Image _infinityObject = null!;

    /// <summary>
    /// The number is written as given. A caller that counts from zero has to add one itself.
    /// </summary>
    public void SetIndex(int index)
    {
        EnableInfinitySign(false);
        _indexText.Text = $"{index}";
    }

    public void SetInfinityIndex() => EnableInfinitySign(true);

    public void EnableInfinitySign(bool enabled) => (_infinityObject.Shown, _indexText.Shown) = (enabled, !enabled);

    public void SetStatus(bool passed)
    {
        _backgroundImage.Color = passed ? SkinColors.Amber : Paper.Cream;
        _indexText.Color = _infinityObject.Color = passed ? SkinColors.Ink : Paper.Pencil;
    }

    protected override void Build(Element root)
    {
        _backgroundImage = root.Sized(54, 54).AddImage("Ground", SkinArt.Dot).Filling();
        _indexText = root.AddStyled("Index", null, SkinText.Strong, 30, SkinColors.Ink).Filling().With(label => label.Wraps = false);
        _infinityObject = root.AddIcon(Infinity, 40).At(Anchor.Center).Hidden();
    }
}
