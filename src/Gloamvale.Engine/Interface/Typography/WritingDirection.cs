/*
 * Gives characters a level of 0, 1 or 2, and later uses the levels to turn runs around. Levels
 * needs the whole text, since direction carries over from earlier letters, while Reorder must get
 * one wrapped line at a time. Two Hebrew letters, a space and "12" get 1 1 1 2 2; Reorder first
 * flips the digits, then everything, so the number stands on the left and still reads 12.
 */
namespace Gloamvale.Engine.Interface.Typography;

/// <summary>Mixed left-to-right and right-to-left text, without explicit embedding. Odd levels run right to left.</summary>
internal static class WritingDirection
{
    /// <summary>The level of each character. The first letter decides the direction of the whole.</summary>
    public static byte[] Levels(string text)
    {
        var levels = new byte[text.Length];
        if (!text.Any(IsRightToLeft))
            return levels;

        var wholeIsRtl = IsRightToLeft(text.First(c => IsRightToLeft(c) || char.IsLetter(c)));
        var afterRtl = wholeIsRtl;
        for (var i = 0; i < text.Length; i++)
        {
            var c = text[i];
            if (IsNumberAt(text, i))
            {
                levels[i] = (byte)(afterRtl || wholeIsRtl ? 2 : 0);
                continue;
            }

            if (IsRightToLeft(c) || char.IsLetter(c))
                afterRtl = IsRightToLeft(c);
            // Spaces and signs follow their neighbours if both sides agree, and the whole text if
            // not: a space between an English and a Hebrew word in an English text gets 0.
            var rtl = IsRightToLeft(c) || (!char.IsLetter(c) && (afterRtl == GoesOnRtl(i) ? afterRtl : wholeIsRtl));
            levels[i] = (byte)(rtl ? 1 : wholeIsRtl ? 2 : 0);
        }

        return levels;

        bool GoesOnRtl(int from)
        {
            for (var i = from; i < text.Length && text[i] != '\n'; i++)
            {
                if (char.IsDigit(text[i]))
                    return afterRtl;
                if (char.IsLetter(text[i]))
                    return IsRightToLeft(text[i]);
            }

            return wholeIsRtl;
        }
    }

    /// <summary>Turns one line from reading order into the order in which it stands, left to right.</summary>
    public static void Reorder(Span<Glyph> line)
    {
        for (var level = 2; level > 0; level--)
        {
            for (var start = 0; start < line.Length; start++)
            {
                var end = start;
                while (end < line.Length && line[end].Level >= level)
                    end++;
                line[start..end].Reverse();
                // The glyph at the end is known to be below this level, so the loop's own step may
                // skip it.
                start = end;
            }
        }
    }

    private static bool IsRightToLeft(char c) =>
        c is (>= '\u0590' and <= '\u08FF') or (>= '\uFB1D' and <= '\uFDFF') or (>= '\uFE70' and <= '\uFEFC');

    /// <summary>
    /// A sign between two digits belongs to the number. Otherwise "1/2" in Hebrew text would get 2
    /// 1 2 and come out as "2/1".
    /// </summary>
    private static bool IsNumberAt(string text, int i) =>
        char.IsDigit(text[i])
        || (text[i] is '.' or ',' or ':' or '/' && i > 0 && i + 1 < text.Length && char.IsDigit(text[i - 1]) && char.IsDigit(text[i + 1]));
}
