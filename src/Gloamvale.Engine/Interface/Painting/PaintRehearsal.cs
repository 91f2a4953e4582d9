using SkiaSharp;

namespace Gloamvale.Engine.Interface.Painting;

/// <summary>Every kind of stroke that needs a shader of its own, for which the first window to use it would wait.</summary>
internal sealed class PaintRehearsal(GRContext context, Brush brush)
{
    private static readonly Matrix3x2 Scaled = Matrix3x2.CreateScale(0.9f);
    private static readonly Matrix3x2 Turned = Matrix3x2.CreateRotation(0.1f);

    // Software drawing has other code for a side that is a power of two.
    private static readonly Vector2[] Sizes = [new(12, 12), new(16, 16), new(12, 16), new(16, 12)];

    private readonly Queue<(Matrix3x2 Pose, Action<Brush> Paint)> _strokes = new(Strokes());

    public bool IsOver => _strokes.Count == 0;

    /// <summary>Paints one where nobody sees it.</summary>
    public void PaintNext()
    {
        var (pose, paint) = _strokes.Dequeue();
        using var surface = SKSurface.Create(context, false, new SKImageInfo(30, 30, SKColorType.Rgba8888));
        surface.Canvas.Clear();
        paint(brush.On(surface.Canvas, pose));
        surface.Flush();
    }

    private static IEnumerable<(Matrix3x2 Pose, Action<Brush> Paint)> Strokes()
    {
        // As buttons are at rest, and whatever fades.
        foreach (var color in new[] { Color.White, new Color(0.9f, 0.9f, 0.9f) })
        {
            foreach (var tint in new[] { color, color with { A = 0.5f } })
            {
                foreach (var size in Sizes)
                {
                    var drawn = new DrawnArtwork(size, Veil);
                    var framed = new PictureArtwork(Picture.Paint((int)size.X, (int)size.Y, static canvas => Veil(canvas)), border: 4);
                    yield return (Matrix3x2.Identity, brush => brush.Artwork(drawn, new Rect(default, size), tint));
                    yield return (Scaled, brush => brush.Artwork(drawn, new Rect(default, size), tint));
                    yield return (Matrix3x2.Identity, brush => brush.Artwork(framed, new Rect(default, 2 * size), tint));
                }
            }
        }

        foreach (var pose in new[] { Matrix3x2.Identity, Turned })
        {
            var box = new Rect(2, 2, 12, 12);
            yield return (pose, brush => brush.Fill(box, Color.White));
            yield return (pose, brush => brush.Fill(box, Color.White with { A = 0.5f }));
        }

        // A ring that fills up.
        var ring = new DrawnArtwork(new Vector2(24), Veil);
        foreach (var degrees in new[] { 60, 300 })
        {
            yield return (Matrix3x2.Identity, Fill);

            void Fill(Brush brush)
            {
                brush.ClipWedge(ring.Size / 2, ring.Size.X, degrees);
                brush.Artwork(ring, new Rect(default, ring.Size), Color.White);
            }
        }
    }

    private static void Veil(SKCanvas canvas, Vector2 size = default) => canvas.Clear(SKColors.White.WithAlpha(200));
}
