/*
 * Walks the text once and adds glyphs to the caller's list in reading order, with lengths as
 * fractions of the font size. Shape finds how far a run reaches and fills a template glyph, which
 * ShapeRun copies for each glyph that HarfBuzz returns. Levels are found over the whole text
 * beforehand; visual order comes later, line by line.
 */
using System.Globalization;
using System.Text;
using HarfBuzzSharp;

namespace Gloamvale.Engine.Interface.Typography;

/// <summary>Cuts text into runs of one face, markup and direction, and turns them into glyphs in reading order.</summary>
internal static class TextShaper
{
    private const float PictureHeight = 1.15f;

    // Inter's contextual forms would turn the x of "4x4", in a code or a path, into a multiplication sign.
    private static readonly Feature[] AsWritten = [Feature.Parse("-calt")];

    public static void Shape(RichText text, TextStyle style, FontSet fonts, List<Glyph> glyphs)
    {
        var characters = text.Characters;
        var levels = WritingDirection.Levels(characters);
        for (var start = 0; start < characters.Length;)
        {
            var markup = text.Markup[start];
            var weight = markup.Bold ? FontWeight.Bold : style.Weight;
            var face = fonts.FaceFor(markup.Picture is null ? RuneAt(start).Value : ' ', weight, style.Family);
            var run = new Glyph(face, 0, 0, default, start, characters[start], levels[start], markup.Color, null);
            var end = start + RuneAt(start).Utf16SequenceLength;

            if (markup.Picture is { } index)
            {
                // An index with no picture behind it adds no glyph. Otherwise the width follows
                // from the fixed height: a 64 by 32 picture advances by 1.15 * 64 / 32 = 2.3.
                if (style.InlinePictures.ElementAtOrDefault(index) is { } picture)
                    glyphs.Add(run with { Picture = picture, Advance = PictureHeight * picture.Size.X / picture.Size.Y });
            }
            else
            {
                while (end < characters.Length && text.Markup[end] == markup && levels[end] == run.Level && Continues(RuneAt(end)))
                    end += RuneAt(end).Utf16SequenceLength;
                ShapeRun(characters, end - start, run, style, fonts.Buffer, glyphs);
            }

            start = end;

            // Marks and format characters keep the face of the run before them, since a mark cut
            // off into its own run could not be placed on its letter.
            bool Continues(Rune rune) =>
                Rune.GetUnicodeCategory(rune) is UnicodeCategory.NonSpacingMark or UnicodeCategory.Format
                || fonts.FaceFor(rune.Value, weight, style.Family) == face;
        }

        // Half a surrogate pair counts as a replacement character of length 1, so the walk still
        // moves on.
        Rune RuneAt(int index) => Rune.TryGetRuneAt(characters, index, out var rune) ? rune : Rune.ReplacementChar;
    }

    private static void ShapeRun(string text, int length, Glyph run, TextStyle style, HarfBuzzSharp.Buffer buffer, List<Glyph> glyphs)
    {
        var rtl = run.Level % 2 == 1;
        buffer.ClearContents();
        // The whole text goes in with the run's range, so clusters come back as indices into the
        // text, not into the run.
        buffer.AddUtf16(text, run.Index, length);
        buffer.Direction = rtl ? Direction.RightToLeft : Direction.LeftToRight;
        buffer.GuessSegmentProperties();
        run.Face.Shaper.Shape(buffer, buffer.Script == Script.Latin ? AsWritten : []);
        // HarfBuzz returns a right-to-left run in visual order; reversing it restores reading
        // order.
        if (rtl)
            buffer.Reverse();

        var infos = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();
        for (var i = 0; i < infos.Length; i++)
        {
            var index = (int)infos[i].Cluster;
            var glyph = run with
            {
                Id = (ushort)infos[i].Codepoint,
                Advance = (float)positions[i].XAdvance / FontFace.ShapingUnits,
                Offset = new Vector2(positions[i].XOffset, -positions[i].YOffset) / FontFace.ShapingUnits,
                Index = index,
                Character = text[index],
            };
            glyphs.Add(glyph.StandsAlone && glyph.Advance > 0 ? glyph with { Advance = glyph.Advance + style.LetterSpacing } : glyph);
        }
    }
}
