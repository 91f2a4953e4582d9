/*
 * Draws a row of hanging flaps in two alternating colours, each with a shadow, a gradient and an
 * outline.
 */
using Gloamvale.Game.Ui.Skin;
using SkiaSharp;

namespace Gloamvale.Game.Store.Shops.Views;

/// <summary>The striped cloth above Mr Cao's goods.</summary>
internal static class Awning
{
    public static void DrawAwning(this SKCanvas canvas, float width, float height, int stripes)
    {
        var stripe = width / stripes;
        for (var i = 0; i < stripes; i++)
        {
            var cloth = i % 2 == 0 ? SkinColors.Berry.Darker(0.45f) : SkinColors.Violet;
            // Starts one stripe above the canvas: at width 600 with 6 stripes it runs from -100
            // down to height.
            using var flap = Sketch.Crooked(new Rect(i * stripe, -stripe, stripe, stripe + height), stripe / 2, 0, i);
            canvas.Shadow(flap, 8, 6);
            canvas.Fill(flap, cloth.Darker(0.5f), cloth);
            canvas.Outline(flap, SkinColors.Ink with { A = 0.55f }, 3);
        }
    }
}
