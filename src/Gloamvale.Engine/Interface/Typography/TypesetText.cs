/*
 * Turns a wrapped block into Skia blobs and picture places at final pixel positions, so that
 * painting needs no further layout. Set drops the old content, puts each line in visual order and
 * hands it to AddLine, which cuts it into pieces that AddRun or the picture list takes in. Paint
 * then draws those lists in layers from back to front, and may be called any number of times with
 * other colours. Style and size are kept from Set because outline, shadow and relief are scaled
 * only in Paint.
 */
using Gloamvale.Engine.Interface.Painting;
using SkiaSharp;

namespace Gloamvale.Engine.Interface.Typography;

/// <summary>A wrapped block placed in a box at one font size, kept in the form in which it is drawn.</summary>
internal sealed class TypesetText
{
    /// <summary>From the middle of a line down to its baseline: half the height of a capital.</summary>
    private const float Baseline = 0.364f;

    private const float ReliefFat = 0.012f;
    private static readonly Color ReliefShade = new(0.62f, 0.4f, 0.6f);

    /// <summary>
    /// A null colour means that the run takes the colour given to Paint.
    /// </summary>
    private readonly List<(SKTextBlob Blob, SKColor? Color)> _runs = [];
    private readonly List<(Artwork Picture, Rect Place)> _pictures = [];
    private TextStyle _style = TextStyle.Plain;
    private float _size;

    public void Set(TextBlock block, float size, Rect box, Vector2 alignment)
    {
        Clear();
        (_style, _size) = (block.Style, size);
        var lineHeight = _style.LineHeight * size;
        // Two lines of 25.6 in a box 100 high leave 48.8 over; an alignment of 0.5 puts half of
        // it, 24.4, above the text. A block taller than its box gets a negative rest and sticks
        // out by the same shares.
        var top = box.Y + (box.Height - block.LineCount * lineHeight) * alignment.Y;
        var left = box.X + (box.Width - block.Width * size) * alignment.X;

        // Wherever a paragraph stands, its lines begin below each other.
        var side = alignment.X == 0 && block.IsRightToLeft ? 1 : alignment.X;
        for (var i = 0; i < block.LineCount; i++)
        {
            // Reordering works in place, so it gets a copy and the block keeps its reading order
            // for the next call.
            var line = block.Line(i).ToArray();
            WritingDirection.Reorder(line);
            AddLine(line, new Vector2(left + (block.Width - block.LineWidth(i)) * size * side, top + (i + 0.5f) * lineHeight));
        }
    }

    public void Paint(Brush brush, Color color)
    {
        var outline = _style.OutlineWidth * _size;
        if (_style.ShadowColor.A > 0)
            PaintRuns(brush, _style.ShadowColor with { A = _style.ShadowColor.A * color.A }, _style.ShadowOffset * _size, outline);
        if (outline > 0)
            PaintRuns(brush, _style.OutlineColor with { A = _style.OutlineColor.A * color.A }, default, outline);
        var fat = _style.Relief > 0 ? ReliefFat * _size : 0;
        if (fat > 0)
        {
            // The dark edge goes down by the relief's thickness and the light rim up by twice the
            // fat. Both must come before the face, which covers all but their borders.
            PaintRuns(brush, color * ReliefShade, new Vector2(0, _style.Relief * _size), fat);
            PaintRuns(brush, Color.Lerp(color, Color.White with { A = color.A }, 0.7f), new Vector2(0, -2 * fat), fat);
        }

        foreach (var (blob, own) in _runs)
        {
            // A run with its own colour ignores the hue given to Paint but still fades with its
            // alpha.
            var face = own is { } c ? new Color(c.Red / 255f, c.Green / 255f, c.Blue / 255f, c.Alpha / 255f * color.A) : color;
            brush.Text(blob, face, default, fat, isCut: fat > 0);
        }
        foreach (var (picture, place) in _pictures)
            brush.Artwork(picture, place, Color.White with { A = color.A });
    }

    public void Clear()
    {
        // Blobs hold native memory, so they are released here before the list forgets them.
        foreach (var (blob, _) in _runs)
            blob.Dispose();
        _runs.Clear();
        _pictures.Clear();
    }

    private void PaintRuns(Brush brush, Color color, Vector2 offset, float outline)
    {
        foreach (var (blob, _) in _runs)
            brush.Text(blob, color, offset, outline, isCut: _style.Relief > 0);
    }

    private void AddLine(Glyph[] line, Vector2 pen)
    {
        using var builder = new SKTextBlobBuilder();
        for (int start = 0, end; start < line.Length; start = end)
        {
            var first = line[start];
            end = start + 1;
            if (first.Picture is { } picture)
            {
                // The advance already holds the width: 2.3 at size 20 makes a 64 by 32 picture 46
                // by 23 pixels. The pen stands at the line's middle, so half the height goes above
                // it.
                var size = picture.Size * (first.Advance * _size / picture.Size.X);
                _pictures.Add((picture, new Rect(pen.X, pen.Y - size.Y / 2, size.X, size.Y)));
                pen.X += size.X;
                continue;
            }

            while (end < line.Length && line[end].Face == first.Face && line[end].Color == first.Color && line[end].Picture is null)
                end++;
            pen = AddRun(builder, line[start..end], pen);
            // Build empties the builder, so one builder serves the whole line and each blob holds
            // one run, which can be painted in its own colour.
            if (builder.Build() is { } blob)
                _runs.Add((blob, first.Color));
        }
    }

    private Vector2 AddRun(SKTextBlobBuilder builder, Glyph[] run, Vector2 pen)
    {
        var ids = Array.ConvertAll(run, glyph => glyph.Id);
        var places = new SKPoint[run.Length];
        for (var i = 0; i < run.Length; i++)
        {
            // The pen runs along the middle of the line, and the baseline lies below it: 7.28
            // pixels at size 20. Offsets move the glyph alone, not the pen.
            places[i] = new SKPoint(pen.X + run[i].Offset.X * _size, pen.Y + (Baseline + run[i].Offset.Y) * _size);
            pen.X += run[i].Advance * _size;
        }

        var font = run[0].Face.AtSize(_size, _style.Slant);
        // The first glyph decides for the whole run.
        if (_style.Wobble > 0 && run[0].StandsAlone)
            builder.AddRotationScaleRun(ids, font, [.. run.Select((glyph, i) => Tilt(glyph, places[i]))]);
        else
            builder.AddPositionedRun(ids, font, places);
        return pen;
    }

    /// <summary>The lean depends on the letter's place alone, so a text looks the same whenever it is set.</summary>
    private SKRotationScaleMatrix Tilt(Glyph glyph, SKPoint place)
    {
        var lean = float.DegreesToRadians(_style.Wobble) * MathF.Sin(glyph.Index * 2.4f + 4);
        // At a wobble of 3 degrees and size 20, a letter moves up or down by at most 0.052 * 20 *
        // 0.4 = 0.42 pixels.
        var hop = float.DegreesToRadians(_style.Wobble) * MathF.Sin(glyph.Index * 1.7f) * _size * 0.4f;
        var middle = new SKPoint(glyph.Advance * _size / 2, -Baseline * _size);
        // Turning about the middle of the letter, not its origin on the baseline, keeps it centred
        // in its advance.
        return SKRotationScaleMatrix.Create(1, lean, place.X + middle.X, place.Y + middle.Y + hop, middle.X, middle.Y);
    }
}
