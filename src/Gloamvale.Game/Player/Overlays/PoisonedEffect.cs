/*
 * Moves EffectRange towards full or zero in Update and lets the base class show the picture.
 * Setting IsPoisoned enables the component, and Update disables it once the fumes have faded,
 * which takes 0.6 / 0.5 = 1.2 seconds from full.
 */
using SkiaSharp;

namespace Gloamvale.Game.Player.Overlays;

/// <summary>Green fumes close in while the player is poisoned. It switches itself off when they have cleared.</summary>
public sealed class PoisonedEffect : ScreenOverlay, IUpdate
{
    private const float RangePerSecond = 0.5f;
    private const int Puffs = 70;

    public bool IsPoisoned
    {
        get;
        // False leaves Enabled as it is, so that Update can still fade the fumes out.
        set => (field, Enabled) = (value, Enabled || value);
    }

    public void Update()
    {
        EffectRange = Maths.MoveTowards(EffectRange, IsPoisoned ? FullRange : 0, RangePerSecond * Clock.Delta);
        Enabled = IsPoisoned || EffectRange > 0;
    }

    protected override void Paint(SKCanvas canvas, Random chance)
    {
        PaintRim(canvas, new SKColor(0x3086C232), new SKColor(0xD82C5A1E));
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7);
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = blur };
        for (var puff = 0; puff < Puffs; puff++)
        {
            // Spaced evenly round the edge, then drawn up to 22 percent towards the middle.
            var middle = Vector2.Lerp(OnEdge((float)puff / Puffs), new Vector2(Width, Height) / 2, chance.Between(0, 0.22f));
            paint.Color = new SKColor(puff % 3 == 0 ? 0x50C4E84Au : 0x585E9E2Au);
            canvas.DrawCircle(middle.X, middle.Y, chance.Between(14, 44), paint);
        }
    }
}
