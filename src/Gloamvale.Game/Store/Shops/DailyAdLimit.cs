/*
 * Counts ads per UTC day from a stored day stamp and count, and formats the wait until the next
 * day. Callers must pass UTC times, since nothing here converts them.
 */
using System.Globalization;

namespace Gloamvale.Game.Store.Shops;

/// <summary>Days are those of UTC.</summary>
public static class DailyAdLimit
{
    public const int SecondsInHour = 3600;

    public static string DayStamp(DateTime utc) => utc.ToString("yyyyMMdd", CultureInfo.InvariantCulture);

    /// <summary>
    /// A missing stamp or one of another day counts as zero, so no reset is needed at midnight.
    /// </summary>
    public static int CountToday(string? dayStamp, int count, DateTime now) => dayStamp == DayStamp(now) ? Math.Max(0, count) : 0;

    /// <summary>
    /// A limit below 1 means no limit.
    /// </summary>
    public static bool IsReached(int limit, string? dayStamp, int count, DateTime now) =>
        limit >= 1 && CountToday(dayStamp, count, now) >= limit;

    /// <summary>
    /// Rounded up, so 0.2 seconds left gives 1; exactly at midnight it gives 86400.
    /// </summary>
    public static long SecondsUntilNextUtcDay(DateTime now) => (long)Math.Ceiling((now.Date.AddDays(1) - now).TotalSeconds);

    public static string FormatCountDown(long seconds)
    {
        var (hours, rest) = Math.DivRem(Math.Max(0, seconds), SecondsInHour);
        // 3725 seconds give "01:02:05", 125 give "02:05".
        var format = hours == 0 ? "{1:00}:{2:00}" : "{0:00}:{1:00}:{2:00}";
        return string.Format(CultureInfo.InvariantCulture, format, hours, rest / 60, rest % 60);
    }
}
