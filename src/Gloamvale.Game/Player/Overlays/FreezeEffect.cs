/*
 * Fades a frost picture in, holds it and fades it out by setting EffectRange from a routine once a
 * frame. The base class calls Paint when the range first rises above 0, and after that only
 * changes the opacity. A new freeze first stops the running routine, since two would both write
 * the range.
 */
using SkiaSharp;

namespace Gloamvale.Game.Player.Overlays;

/// <summary>Frost grows in from the edges of the picture within a second, and is gone just before the freeze ends.</summary>
public sealed class FreezeEffect : ScreenOverlay
{
    private const float FadeIn = 1;
    private const float FadeOut = 0.95f;
    private const int Ferns = 46;

    private Routine? _freezing;

    public void StartFreezingEffect(float seconds)
    {
        DisableFreezeEffect();
        // A freeze of 5 seconds holds for 3 and lasts 1 + 3 + 0.95 = 4.95 in all. Below 2 seconds
        // the hold is 0, and the fades still take 1.95.
        _freezing = Routines.Start(Freeze(MathF.Max(0, seconds - 2)));
    }

    public void DisableFreezeEffect()
    {
        _freezing?.Stop();
        EffectRange = 0;
    }

    protected override void Paint(SKCanvas canvas, Random chance)
    {
        PaintRim(canvas, new SKColor(0x385AAEFF), new SKColor(0xE0D4F0FF));
        using var paint = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round, Color = new SKColor(0x8CFFFFFF) };
        for (var fern = 0; fern < Ferns; fern++)
        {
            var root = OnEdge((fern + chance.NextSingle()) / Ferns);
            var inward = new Vector2(Width, Height) / 2 - root;
            Grow(root, MathF.Atan2(inward.Y, inward.X) + chance.Between(-0.6f, 0.6f), inward.Length() * chance.Between(0.14f, 0.36f), 2);
        }

        void Grow(Vector2 from, float angle, float length, int depth)
        {
            var to = from + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * length;
            paint.StrokeWidth = 0.6f + 0.5f * depth;
            canvas.DrawLine(from.X, from.Y, to.X, to.Y, paint);
            // Two twigs at each of four points, and none at depth 0: a fern is 1 + 8 + 64 = 73
            // lines.
            for (var along = 0.2f; depth > 0 && along < 0.9f; along += 0.2f)
            {
                foreach (var side in (ReadOnlySpan<float>)[-0.9f, 0.9f])
                    Grow(Vector2.Lerp(from, to, along), angle + side, length * 0.42f * (1 - along) * chance.Between(0.7f, 1.2f), depth - 1);
            }
        }
    }

    private IEnumerator<Wait> Freeze(float holdSeconds)
    {
        for (var time = 0f; time < FadeIn + holdSeconds + FadeOut; time += Clock.Delta)
        {
            EffectRange = FullRange * Maths.Clamp01(MathF.Min(time / FadeIn, FadeIn + holdSeconds + FadeOut - time));
            yield return Wait.NextFrame;
        }

        // The last pass of the loop may leave the range a little above 0.
        EffectRange = 0;
    }
}
