/*
 * Parses tagged text into plain characters and a parallel list with one Markup for each character.
 * Parse walks the source once, and Apply either changes the running bold and colour state, adds a
 * picture's placeholder, or refuses the tag. Append stamps the current state on each character it
 * adds, which keeps both lists the same length.
 */
using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Gloamvale.Engine.Interface.Typography;

/// <summary>What the tags around a character say about it.</summary>
internal readonly record struct Markup(bool Bold, SKColor? Color, int? Picture);

/// <summary>Text with its tags taken out: b, color and sprite. Anything else in angle brackets is text.</summary>
internal sealed record RichText(string Characters, IReadOnlyList<Markup> Markup)
{
    private const char PicturePlace = '\uFFFC';

    public static RichText Literal(string text) => new(text, new Markup[text.Length]);

    public static RichText Parse(string source)
    {
        var characters = new StringBuilder(source.Length);
        var markup = new List<Markup>(source.Length);
        var colors = new Stack<SKColor?>();
        var bold = false;

        for (var i = 0; i < source.Length; i++)
        {
            var end = source[i] == '<' ? source.IndexOf('>', i) : -1;
            // A refused tag adds only its '<', and scanning goes on right behind it. In "1 < 2
            // <b>x", the first try reads " 2 <b" and fails, yet the real tag is still found.
            if (end > 0 && Apply(source[(i + 1)..end]))
                i = end;
            else if (source[i] != '\r')
                Append(source[i], null);
        }

        return new RichText(characters.ToString(), markup);

        void Append(char character, int? picture)
        {
            characters.Append(character);
            markup.Add(new Markup(bold, colors.TryPeek(out var color) ? color : null, picture));
        }

        bool Apply(string tag)
        {
            switch (tag.Split('=', 2))
            {
                case ["b" or "/b"]:
                    // A flag, not a depth: one closing tag ends bold however many were opened.
                    bold = tag == "b";
                    return true;
                case ["color", var name] when ParseColor(name.Trim('"')) is { } color:
                    colors.Push(color);
                    return true;
                case ["/color"]:
                    colors.TryPop(out _);
                    return true;
                // NumberStyles.None takes digits only, so a sign or a space leaves the tag as
                // text.
                case ["sprite", var number] when int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var index):
                    Append(PicturePlace, index);
                    return true;
                default:
                    return false;
            }
        }
    }

    private static SKColor? ParseColor(string name)
    {
        // Eight digits end in alpha, but SKColor wants it first: #11223380 turns into 0x80112233.
        // Six digits are made opaque.
        if (name.StartsWith('#') && name.Length is 7 or 9 && uint.TryParse(name.AsSpan(1), NumberStyles.HexNumber, null, out var hex))
            return name.Length == 7 ? new SKColor(0xFF000000 | hex) : new SKColor(uint.RotateRight(hex, 8));

        var named = System.Drawing.Color.FromName(name);
        return named.IsKnownColor ? new SKColor(named.R, named.G, named.B) : (SKColor?)null;
    }
}
