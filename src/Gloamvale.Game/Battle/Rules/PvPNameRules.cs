using System.Buffers;
using System.Globalization;
using System.Text;

namespace Gloamvale.Game.Battle.Rules;

/// <summary>Nicknames come from other computers, and have to fit on a tag and into a replicated value.</summary>
public static class PvPNameRules
{
    private const int EnoughCharacters = 20;
    private const int MostBytes = 61;

    /// <summary>Letters by their category, of which nothing is seen.</summary>
    private static readonly SearchValues<char> Blanks = SearchValues.Create("\u034F\u115F\u1160\u2800\u3164\uFFA0");

    /// <summary>
    /// Without control characters, changes of direction, invisible letters and broken pairs, with single spaces between words, and
    /// cut to length.
    /// </summary>
    public static string Clean(string? name)
    {
        var clean = new StringBuilder();
        var (characters, bytes, space) = (0, 0, "");
        for (var rest = name.AsSpan(); !rest.IsEmpty && characters < EnoughCharacters;)
        {
            var isWhole = Rune.DecodeFromUtf16(rest, out var rune, out var length) == OperationStatus.Done;
            rest = rest[length..];
            if (Rune.IsWhiteSpace(rune))
            {
                space = characters > 0 ? " " : "";
                continue;
            }
            if (!isWhole || Rune.IsControl(rune) || IsInvisible(rune))
                continue;

            bytes += space.Length + rune.Utf8SequenceLength;
            if (bytes > MostBytes)
                break;

            clean.Append(space).Append(rune);
            characters += space.Length + 1;
            space = "";
        }
        return clean.ToString();
    }

    private static bool IsInvisible(Rune rune) =>
        Rune.GetUnicodeCategory(rune) == UnicodeCategory.Format || (rune.IsBmp && Blanks.Contains((char)rune.Value));
}
