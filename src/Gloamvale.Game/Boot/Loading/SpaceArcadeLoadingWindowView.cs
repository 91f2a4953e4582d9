/*
 * Draws loading progress as a row of ten segments, which BuildScreen creates dark and
 * SetProgressValue recolours on each call, so the screen must be built before any progress is set.
 */
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Boot.Loading;

/// <summary>The way back from the arcade machine: a row of segments that light up.</summary>
[WindowTemplate(WindowType.SpaceArcadeLoadingWindow)]
public sealed class SpaceArcadeLoadingWindowView : LoadingWindowViewBase<SpaceArcadeLoadingWindow>
{
    private const int SegmentCount = 10;
    private const int TopOrder = 999;

    private readonly List<Image> _segments = [];

    public override void SetAsFake()
    {
        SetProgressValue(1);
        Canvas.Order = TopOrder;
    }

    public override void SetProgressValue(float value)
    {
        // The product is cut to a whole number: 0.57 gives 5.7, so segments 0 to 4 turn amber. At
        // 0.99 nine are lit; the tenth needs 1.
        for (var i = 0; i < SegmentCount; i++)
            _segments[i].Color = i < (int)(SegmentCount * value) ? SkinColors.Amber : SkinColors.Night;
    }

    protected override void BuildScreen(Element root)
    {
        var screen = root.AddImage("Screen", color: SkinColors.Ink).Filling().With(image => image.CatchesPointer = true);
        var row = screen.AddRow(16).At(Anchor.Center);
        for (var i = 0; i < SegmentCount; i++)
            _segments.Add(row.AddImage("Segment", color: SkinColors.Night).Sized(64, 96));
    }
}
