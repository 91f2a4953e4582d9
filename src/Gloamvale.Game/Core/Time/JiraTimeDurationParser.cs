/*
 * Turns a duration text into a TimeSpan: a regular expression splits it into counts per unit, and
 * Parse folds weeks and days into hours by the two settings. Set these before calling Parse.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Gloamvale.Game.Core.Time;

/// <summary>Reads durations such as "1w 2d 3h 4m 5s". Weeks and days are working weeks and days unless set otherwise.</summary>
public sealed partial class JiraTimeDurationParser
{
    public ushort DaysPerWeek
    {
        get;
        set => field = value is >= 1 and <= 7 ? value : throw new ArgumentOutOfRangeException(nameof(DaysPerWeek));
    } = 5;

    public ushort HoursPerDay
    {
        get;
        set => field = value is >= 1 and <= 24 ? value : throw new ArgumentOutOfRangeException(nameof(HoursPerDay));
    } = 8;

    /// <summary>
    /// Each unit may occur once at most, and only in the order w, d, h, m, s. A number without a
    /// unit fails the match.
    /// </summary>
    [GeneratedRegex(
        @"^[ \t]*((?<w>[0-9]+)w[ \t]*)?((?<d>[0-9]+)d[ \t]*)?" +
        @"((?<h>[0-9]+)h[ \t]*)?((?<m>[0-9]+)m[ \t]*)?((?<s>[0-9]+)s[ \t]*)?\z")]
    private static partial Regex Duration { get; }

    public TimeSpan Parse(string? jiraDuration)
    {
        if (string.IsNullOrWhiteSpace(jiraDuration) || Duration.Match(jiraDuration) is not { Success: true } match)
            throw new ArgumentOutOfRangeException(nameof(jiraDuration));

        // With the defaults, "1w 2d 3h" is 2 + 1 * 5 = 7 days, then 3 + 7 * 8 = 59 hours. The sum
        // is a long, and the checked cast throws if it exceeds an int.
        var days = Count("d") + Count("w") * DaysPerWeek;
        return TimeSpan.FromHours(checked((int)(Count("h") + days * HoursPerDay)), Count("m"), Count("s"));

        long Count(string unit) => match.Groups[unit].Success ? int.Parse(match.Groups[unit].ValueSpan, CultureInfo.InvariantCulture) : 0;
    }
}
