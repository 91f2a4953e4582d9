using SkiaSharp;

namespace Gloamvale.Engine.Interface.Painting;

/// <summary>Every kind of stroke that needs a shader of its own, for which the first window to use it would wait.</summary>
internal static class PaintRehearsal
{
    private static readonly Matrix3x2[] Poses = [Matrix3x2.Identity, Matrix3x2.CreateScale(0.9f), Matrix3x2.CreateRotation(0.1f)];

    public static IEnumerable<(Matrix3x2 Pose, Action<Brush> Paint)> Strokes() =>
        Kinds().SelectMany(_ => Poses, (paint, pose) => (pose, paint));

    private static IEnumerable<Action<Brush>> Kinds()
    {
        var box = new Rect(2, 2, 12, 12);

        // Tinted or not; and software drawing has other code for a size that is a power of two.
        foreach (var color in new[] { Color.Black with { A = 0.5f }, Color.White with { A = 0.5f } })
        {
            foreach (var size in new[] { 12, 16 })
            {
                var drawn = new DrawnArtwork(new Vector2(size), static (canvas, _) => Veil(canvas));
                var picture = new PictureArtwork(Picture.Paint(size, size, Veil));
                yield return brush => brush.Artwork(drawn, new Rect(default, drawn.Size), color);
                yield return brush => brush.Artwork(picture, box, color);
            }
        }

        yield return brush => brush.Fill(box, Color.White);
        yield return brush => brush.Fill(box, Color.White with { A = 0.5f });
    }

    private static void Veil(SKCanvas canvas) => canvas.Clear(SKColors.White.WithAlpha(200));
}
