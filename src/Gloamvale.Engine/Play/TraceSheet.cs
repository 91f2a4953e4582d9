/*
 * Turns timed steps into one SVG string on a common time axis. Draw gives each thread a band of
 * rows below the one before; DrawThread finds how deep each step lies and returns the rows it
 * used, which tells Draw where the next band begins; DrawBar writes one box. The bars gather in
 * their own builder, because the sheet's first tag needs a height that is known only after them.
 */
using System.Globalization;
using System.Net;
using System.Text;

namespace Gloamvale.Engine.Play;

/// <summary>
/// Draws a <see cref="ThreadTrace"/> as an SVG file: a band for each thread, and in it each step above those that it is made of.
/// </summary>
public static class TraceSheet
{
    private const int RowHeight = 16;
    private const double PixelsPerMillisecond = 1;

    // Milliseconds. Shorter steps could not be seen.
    private const double Shortest = 1;

    public static string Draw(IReadOnlyList<ThreadTrace.Entry> entries)
    {
        // Row 0 is left to the time labels; the 1 added after each thread keeps an empty row
        // between bands.
        var (bars, row) = (new StringBuilder(), 1);
        foreach (var thread in entries.Where(IsVisible).GroupBy(entry => entry.Thread).OrderBy(thread => thread.Min(entry => entry.Began)))
            row += DrawThread(bars, thread, row) + 1;

        // Steps too short to draw count here too. DefaultIfEmpty gives 0 for an empty trace, where
        // Max would throw.
        var length = entries.Select(entry => entry.Ended.TotalMilliseconds).DefaultIfEmpty().Max();
        var sheet = new StringBuilder();
        sheet.Append("""<svg xmlns="http://www.w3.org/2000/svg" font-family="sans-serif" font-size="11" """);
        sheet.Append(CultureInfo.InvariantCulture,
            $"""width="{length * PixelsPerMillisecond + 200:F0}" height="{(row + 1) * RowHeight}">""");
        sheet.Append("""<rect width="100%" height="100%" fill="white"/>""");
        for (var time = 0; time <= length; time += 100)
        {
            var left = time * PixelsPerMillisecond;
            sheet.Append(CultureInfo.InvariantCulture, $"""<path d="M{left} 0V{row * RowHeight}" stroke="#ddd"/>""");
            sheet.Append(CultureInfo.InvariantCulture, $"""<text x="{left + 2}" y="11" fill="#888">{time} ms</text>""");
        }

        return sheet.Append(bars).Append("</svg>").ToString();
    }

    private static bool IsVisible(ThreadTrace.Entry entry) => (entry.Ended - entry.Began).TotalMilliseconds >= Shortest;

    /// <summary>Says how many rows it took.</summary>
    private static int DrawThread(StringBuilder bars, IEnumerable<ThreadTrace.Entry> steps, int firstRow)
    {
        var (around, most) = (new Stack<TimeSpan>(), 0);
        // Outer steps must come before inner ones, so at equal starts the longer goes first. The
        // stack holds the ends of open steps, and its count is the depth: 0–10, 0–4 and 4–9 ms get
        // depths 0, 1 and 1, and 2 rows are returned.
        foreach (var step in steps.OrderBy(step => step.Began).ThenByDescending(step => step.Ended))
        {
            while (around.TryPeek(out var end) && end <= step.Began)
                around.Pop();
            DrawBar(bars, step, firstRow + around.Count);
            around.Push(step.Ended);
            most = Math.Max(most, around.Count);
        }

        return most;
    }

    private static void DrawBar(StringBuilder bars, in ThreadTrace.Entry step, int row)
    {
        var (left, length) = (step.Began.TotalMilliseconds * PixelsPerMillisecond, (step.Ended - step.Began).TotalMilliseconds);
        // Encoded, as an ampersand or angle bracket in a name would break the XML. The inner svg
        // element clips a long name at the bar's end.
        var (name, colour) = (WebUtility.HtmlEncode(step.Name), step.Name.Contains('/') ? "#c5dfb8" : "#bcd4ee");
        bars.Append(CultureInfo.InvariantCulture,
            $"""
            <svg x="{left:F1}" y="{row * RowHeight}" width="{length * PixelsPerMillisecond:F1}" height="{RowHeight - 1}">
            <title>{name}: {length:F0} ms from {left:F0} ms on</title>
            <rect width="100%" height="100%" fill="{colour}"/><text x="2" y="11">{name}</text></svg>
            """);
    }
}
