/*
 * Draws two black bars at the top and bottom edges and fills both through one number.
 */
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.Fade;

[WindowTemplate(WindowType.FadeEffectView)]
public sealed class FadeEffectView : ViewUi<FadeEffect>
{
    private const float BorderHeight = 0.12f;

    private Image _top = null!;
    private Image _bottom = null!;

    /// <summary>
    /// Runs against the fill: 1 leaves the bars empty, 0 fills them, and 0.25 gives a fill of 0.75.
    /// Needs Build to have made both images.
    /// </summary>
    public float MaskValue
    {
        get => 1 - _top.Fill;
        set => _top.Fill = _bottom.Fill = 1 - value;
    }

    protected override void Build(Element root)
    {
        _top = root.AddImage("Top", color: Color.Black).Spanning(Anchor.TopLeft, new Vector2(1, BorderHeight));
        _bottom = root.AddImage("Bottom", color: Color.Black).Spanning(new Vector2(0, 1 - BorderHeight), Anchor.BottomRight);
        (_top.FillDirection, _bottom.FillDirection, MaskValue) = (FillDirection.Down, FillDirection.Up, 1);
    }
}
