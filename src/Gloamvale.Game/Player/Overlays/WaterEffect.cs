/*
 * Shows or hides a picture of rings over a blue wash in one step, without a fade. It is painted on
 * the first dive and kept for later ones.
 */
using SkiaSharp;

namespace Gloamvale.Game.Player.Overlays;

/// <summary>The view from under water: blue, with a few bubbles.</summary>
public sealed class WaterEffect : ScreenOverlay
{
    private const int Bubbles = 26;

    public void SetIsUnderWater(bool isUnderWater) => EffectRange = isUnderWater ? FullRange : 0;

    protected override void Paint(SKCanvas canvas, Random chance)
    {
        PaintRim(canvas, new SKColor(0x582A9CB8), new SKColor(0xC80E3C66));
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 1.2f, Color = new SKColor(0x58E0FAFF) };
        for (var bubble = 0; bubble < Bubbles; bubble++)
        {
            // Lies 3 to 30 percent of the way inward, which leaves the middle clear.
            var middle = Vector2.Lerp(OnEdge(chance.NextSingle()), new Vector2(Width, Height) / 2, chance.Between(0.03f, 0.3f));
            canvas.DrawCircle(middle.X, middle.Y, chance.Between(2, 8), paint);
        }
    }
}
