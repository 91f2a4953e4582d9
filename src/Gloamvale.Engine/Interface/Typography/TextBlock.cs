using System.Runtime.InteropServices;

namespace Gloamvale.Engine.Interface.Typography;

/// <summary>Shaped text that can be wrapped to any width without shaping it again. Lengths are fractions of the font size.</summary>
internal sealed class TextBlock
{
    // Of a line, in scripts that break between any two characters.
    private const string NeverFirst = "、。，．！？：；…）》」』”’ー,.!?:;)";
    private const string NeverLast = "（《「『“‘";

    private const float Slack = 0.001f;

    private readonly List<Glyph> _glyphs = [];
    private readonly List<(Range Glyphs, float Width)> _lines = [];
    private float _wrapWidth = float.NaN;
    private float _widestLine;

    public TextStyle Style { get; private set; } = TextStyle.Plain;

    /// <summary>The text without its tags.</summary>
    public string Characters { get; private set; } = "";

    /// <summary>Whether the last wrapping had to cut through a word.</summary>
    public bool CutsWord { get; private set; }

    /// <summary>Of the text as a whole; it may hold words that run the other way.</summary>
    public bool IsRightToLeft => _glyphs is [{ Level: > 0 }, ..];

    public int LineCount => _lines.Count;

    /// <summary>Of the widest line.</summary>
    public float Width => _widestLine;

    public ReadOnlySpan<Glyph> Line(int index) => CollectionsMarshal.AsSpan(_glyphs)[_lines[index].Glyphs];

    public float LineWidth(int index) => _lines[index].Width;

    public void Set(RichText text, TextStyle style, FontSet fonts)
    {
        (Characters, Style, _wrapWidth) = (text.Characters, style, float.NaN);
        _glyphs.Clear();
        TextShaper.Shape(text, style, fonts, _glyphs);
    }

    /// <summary>Breaks the text into lines no wider than the width, and returns the size of the whole.</summary>
    public Vector2 Wrap(float width)
    {
        if (width != _wrapWidth)
        {
            (_wrapWidth, _widestLine, CutsWord) = (width, 0, false);
            _lines.Clear();
            for (var start = 0; start < _glyphs.Count;)
                start = AddLine(start, width + Slack);
        }

        return new Vector2(_widestLine, Math.Max(1, _lines.Count) * Style.LineHeight);
    }

    /// <summary>Makes the lines about as long as each other, so that no last word stands alone. There are as many as before.</summary>
    public void Balance()
    {
        if (LineCount < 2 || CutsWord)
            return;

        var (count, tooNarrow, enough) = (LineCount, 0f, _widestLine);
        while (enough - tooNarrow > 0.5f)
        {
            var width = (tooNarrow + enough) / 2;
            Wrap(width);
            (tooNarrow, enough) = LineCount > count || CutsWord ? (width, enough) : (tooNarrow, width);
        }

        Wrap(enough);
    }

    /// <summary>How far along a single line the character at the index begins.</summary>
    public float DistanceTo(int index)
    {
        var distance = 0f;
        foreach (var glyph in _glyphs)
            distance += glyph.Index < index ? glyph.Advance : 0;
        return distance;
    }

    private int AddLine(int start, float width)
    {
        var (end, lastBreak, x) = (start, start, 0f);
        for (; end < _glyphs.Count && _glyphs[end].Character != '\n'; end++)
        {
            if (end > start && CanBreakBefore(end))
                lastBreak = end;

            x += _glyphs[end].Advance;
            if (x > width && end > start && _glyphs[end].Character != ' ' && _glyphs[end].Index != _glyphs[end - 1].Index)
            {
                CutsWord |= lastBreak == start;
                end = lastBreak > start ? lastBreak : end;
                break;
            }
        }

        var next = end < _glyphs.Count && _glyphs[end].Character == '\n' ? end + 1 : end;
        while (end > start && _glyphs[end - 1].Character == ' ')
            end--;

        var lineWidth = 0f;
        for (var i = start; i < end; i++)
            lineWidth += _glyphs[i].Advance;
        _lines.Add((start..end, lineWidth));
        _widestLine = Math.Max(_widestLine, lineWidth);
        return next;
    }

    private bool CanBreakBefore(int index)
    {
        var (before, after) = (_glyphs[index - 1], _glyphs[index]);
        if (before.Index == after.Index || after.Character == ' '
            || NeverFirst.Contains(after.Character) || NeverLast.Contains(before.Character))
            return false;
        return before.Character is ' ' or '-' or '\u200B' || IsWrittenWithoutSpaces(before.Character)
            || IsWrittenWithoutSpaces(after.Character);
    }

    /// <summary>Thai has no spaces either, but breaks only between words, which its texts mark.</summary>
    private static bool IsWrittenWithoutSpaces(char c) => c is (>= '\u2E80' and <= '\u9FFF') or (>= '\uFF00' and <= '\uFFEF');
}
