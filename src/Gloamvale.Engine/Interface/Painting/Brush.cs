/*
 * Paints fills, text and artwork on a Skia canvas for one element at a time. Paint or On must come
 * first: they set the canvas, matrix, tint and density that the other methods read. Paint then
 * hands the brush to the element, which calls back into those methods. Artwork goes through cached
 * images and cached colour filters, and the paints are reused, so each method sets what it needs
 * before it draws.
 */
using SkiaSharp;

namespace Gloamvale.Engine.Interface.Painting;

/// <summary>What an element paints itself with, in its own space. The tint and opacity of its parents are applied here.</summary>
internal sealed class Brush(GRContext? context) : IDisposable
{
    private const int MostFilters = 256;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly ArtworkImages _images = new(context);
    private readonly Dictionary<(uint Color, byte Grey), SKColorFilter> _filters = [];
    private readonly SKPaint _plain = new();
    private readonly SKPaint _stroke = new() { IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Round };
    private readonly SKPaint _smooth = new() { IsAntialias = true };
    private readonly SKPaint _image = new();
    private readonly SKPathBuilder _wedge = new();
    private SKCanvas _canvas = null!;
    private Matrix3x2 _matrix;
    private Color _tint;
    private float _density;

    /// <summary>
    /// Without rotation or skew a rectangle's edges stay level, and Fill can do without
    /// antialiasing.
    /// </summary>
    private bool IsUpright => _matrix is { M12: 0, M21: 0 };

    /// <summary>
    /// Matrix3x2 multiplies row vectors, so M21 is Skia's horizontal skew and M12 the vertical one;
    /// hence the swapped order.
    /// </summary>
    private SKMatrix Matrix => new(_matrix.M11, _matrix.M21, _matrix.M31, _matrix.M12, _matrix.M22, _matrix.M32, 0, 0, 1);

    public void Paint(SKCanvas canvas, in Placement placement)
    {
        _canvas = canvas;
        _matrix = placement.Matrix;
        _tint = placement.Tint;
        _density = placement.Density;
        var saved = canvas.Save();
        // The clip is set before the element's matrix, so that matrix doesn't move it.
        canvas.ClipRect(placement.Clip);
        canvas.SetMatrix(Matrix);
        placement.Element.Runtime.Log.Guard(
            placement.Element, (Brush: this, placement.Size), static (element, it) => element.Paint(it.Brush, it.Size));
        // This also undoes the clips that the element set with Clip or ClipWedge.
        canvas.RestoreToCount(saved);
    }

    /// <summary>For painting that belongs to no element: in pixels, untinted.</summary>
    public Brush On(SKCanvas canvas, Matrix3x2? pose = null)
    {
        _canvas = canvas;
        _matrix = pose ?? Matrix3x2.Identity;
        _tint = Color.White;
        _density = 1;
        // Added to the transform that the canvas has, and not saved: the pose stays on the canvas
        // afterwards.
        canvas.Concat(Matrix);
        return this;
    }

    public void Fill(Rect rect, Color color)
    {
        var paint = IsUpright ? _plain : _smooth;
        paint.Color = Tinted(color);
        _canvas.DrawRect(rect, paint);
    }

    public void Text(SKTextBlob blob, Color color, Vector2 offset = default, float outline = 0, bool isCut = false)
    {
        var paint = outline > 0 ? _stroke : _smooth;
        paint.Color = Tinted(color);
        (paint.StrokeWidth, paint.StrokeJoin) = (2 * outline, isCut ? SKStrokeJoin.Bevel : SKStrokeJoin.Round);
        _canvas.DrawText(blob, offset.X, offset.Y, paint);
    }

    public void Artwork(Artwork artwork, Rect rect, Color color, float grey = 0)
    {
        if (rect.IsEmpty)
            return;

        var tinted = Tinted(color);
        // The opacity goes into the paint and the colour into the filter, so an element that fades
        // keeps using one filter instead of filling the cache with one for each step.
        _image.Color = SKColors.White.WithAlpha(tinted.Alpha);
        _image.ColorFilter = FilterFor(tinted.WithAlpha(byte.MaxValue), ToByte(grey));
        if (artwork is DrawnArtwork drawn)
            Draw(drawn, rect);
        else
            Draw((PictureArtwork)artwork, rect);
    }

    /// <summary>Limits the rest of this element's painting.</summary>
    public void Clip(Rect rect) => _canvas.ClipRect(rect);

    /// <summary>Limits the rest of this element's painting to a slice that begins at twelve o'clock.</summary>
    public void ClipWedge(Vector2 center, float radius, float degrees)
    {
        _wedge.MoveTo(center.X, center.Y);
        // Skia counts angles from three o'clock, so -90 is twelve. The arc is joined to the centre
        // by a line, which makes it a slice, and Detach leaves the builder empty for the next one.
        _wedge.ArcTo(new Rect(center - new Vector2(radius), new Vector2(2 * radius)), -90, degrees, false);
        using var path = _wedge.Detach();
        _canvas.ClipPath(path, antialias: true);
    }

    /// <summary>What is painted again is drawn anew.</summary>
    public void DropImages() => _images.Dispose();

    public void Dispose()
    {
        DropFilters();
        foreach (var part in (IDisposable[])[_images, _plain, _stroke, _smooth, _image, _wedge])
            part.Dispose();
    }

    private void Draw(DrawnArtwork artwork, Rect rect)
    {
        var image = _images.Get(artwork, rect.Size, _density);
        var bleed = ArtworkImages.BleedInPixels(artwork, _density);
        // Turned, or at another scale than the image was made for, it has to be resampled. The
        // rectangle grows by the bleed in units: 5 pixels at a density of 1.5 are 3.33.
        if (!IsUpright || _matrix.M11 != _density || _matrix.M22 != _density)
        {
            _canvas.DrawImage(image, rect.Inset(-bleed / _density), Smooth, _image);
            return;
        }

        // At rest the image lies pixel on pixel, which is both the sharpest and the cheapest.
        var corner = Vector2.Round(Vector2.Transform(rect.Position, _matrix));
        _canvas.Save();
        // The corner is in pixels already, and the matrix would move it again.
        _canvas.ResetMatrix();
        _canvas.DrawImage(image, corner.X - bleed, corner.Y - bleed, SKSamplingOptions.Default, _image);
        _canvas.Restore();
    }

    private void Draw(PictureArtwork artwork, Rect rect)
    {
        // Pixels shown for each unit of the artwork's size: 64 units wide, shown 16 wide at
        // density 1, gives 0.25. The larger side decides, so neither loses more detail than it
        // must. A bordered picture asks for 1, since its border is measured on the full-size
        // image.
        var share = rect.Size * _density / artwork.Size;
        if (_images.Get(artwork.Picture, artwork.Border == default ? Math.Max(share.X, share.Y) : 1) is not { } image)
            return;

        if (artwork.Border == default)
            _canvas.DrawImage(image, rect, Smooth, _image);
        else
            _canvas.DrawImageNinePatch(
                image, SKRectI.Round(new Rect(default, artwork.Size).Inset(artwork.Border)), rect, SKFilterMode.Linear, _image);
    }

    private SKColorFilter? FilterFor(SKColor color, byte grey)
    {
        if (color == SKColors.White && grey == 0)
            return null;
        if (_filters.TryGetValue(((uint)color, grey), out var filter))
            return filter;
        // A full cache is emptied whole, and filters still in use are made again when next asked
        // for.
        if (_filters.Count == MostFilters)
            DropFilters();

        ReadOnlySpan<float> brightness = [0.3f, 0.59f, 0.11f];
        ReadOnlySpan<byte> channels = [color.Red, color.Green, color.Blue];
        Span<float> matrix = stackalloc float[20];
        for (var row = 0; row < 3; row++)
        {
            // Four rows of five, one row for each resulting channel. Grey blends from the channel
            // itself to the brightness: at 51 of 255 the red row is 0.86, 0.118, 0.022 before the
            // tint scales it. The weights add up to 1, so white takes on just the tint.
            for (var column = 0; column < 3; column++)
                matrix[row * 5 + column] = float.Lerp(row == column ? 1 : 0, brightness[column], grey / 255f) * channels[row] / 255f;
        }

        // Row 3, column 3: alpha passes unchanged.
        matrix[18] = 1;
        return _filters[((uint)color, grey)] = SKColorFilter.CreateColorMatrix(matrix);
    }

    private void DropFilters()
    {
        foreach (var filter in _filters.Values)
            filter.Dispose();
        _filters.Clear();
    }

    private SKColor Tinted(Color color) =>
        new(ToByte(color.R * _tint.R), ToByte(color.G * _tint.G), ToByte(color.B * _tint.B), ToByte(color.A * _tint.A));

    /// <summary>
    /// Adding a half rounds to the nearest: 0.5 becomes 128.
    /// </summary>
    private static byte ToByte(float value) => (byte)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
}
