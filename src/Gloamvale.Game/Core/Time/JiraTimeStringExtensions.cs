/*
 * Offers text parsing as extension methods, for durations and for clock times; a clock time's
 * parts after the minutes are ignored, so "9:05:30" gives 9:05.
 */
using System.Globalization;

namespace Gloamvale.Game.Core.Time;

public static class JiraTimeStringExtensions
{
    /// <summary>
    /// The setters check both limits before the text is read, so 0 days or hours throws.
    /// </summary>
    public static TimeSpan ParseJiraTime(this string? text, ushort daysPerWeek, ushort hoursPerDay) =>
        new JiraTimeDurationParser { DaysPerWeek = daysPerWeek, HoursPerDay = hoursPerDay }.Parse(text);

    /// <summary>Reads a clock time such as "9:05".</summary>
    public static TimeSpan ParseActualTime(this string text) => text.Split(':') is [var hours, var minutes, ..]
        ? new TimeSpan(int.Parse(hours, CultureInfo.InvariantCulture), int.Parse(minutes, CultureInfo.InvariantCulture), 0)
        : throw new FormatException($"\"{text}\" is no clock time.");
}
