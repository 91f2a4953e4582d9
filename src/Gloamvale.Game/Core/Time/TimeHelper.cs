/*
 * Computes the player's local time from the device clock plus the two offsets of ActualTime.
 * NowSeconds and NowDateTime derive from NowMilliseconds, so an override of that one changes all
 * three. The static methods convert units and read dates without using the clock.
 */
using System.Globalization;

namespace Gloamvale.Game.Core.Time;

/// <summary>The game's clock: the player's wall-clock time at the server's accuracy, labelled as UTC.</summary>
public class TimeHelper(ActualTime actualTime, TimeProvider deviceClock)
{
    private static readonly string[] Formats = ["dd.MM.yyyy", "dd.MM.yyyy HH:mm"];

    public event Action? OnUpdateTime
    {
        add => actualTime.OnUpdateActualTime += value;
        remove => actualTime.OnUpdateActualTime -= value;
    }

    /// <summary>The computer's own clock, uncorrected.</summary>
    public virtual long NowMillisecondsUTC => deviceClock.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>
    /// With the device at 1,000 s, an offset of 60 s and a zone of +2 h: 1,000,000 + 60,000 +
    /// 7,200,000 = 8,260,000.
    /// </summary>
    public virtual long NowMilliseconds =>
        NowMillisecondsUTC + actualTime.OffsetUnixTime * 1000 + (long)actualTime.OffsetTimeZone.TotalMilliseconds;

    public long NowSeconds => NowMilliseconds / 1000;

    /// <summary>
    /// The kind is Utc although the zone is already added, so ToLocalTime would add a zone twice.
    /// </summary>
    public DateTime NowDateTime => DateTimeOffset.FromUnixTimeMilliseconds(NowMilliseconds).UtcDateTime;

    /// <summary>
    /// The long factor matters: from 597 hours on, the product no longer fits an int.
    /// </summary>
    public static long HoursToMilli(int hours) => hours * 3_600_000L;

    public static long SecondsToMilli(double seconds) => (long)(seconds * 1000);

    public static double MilliToSeconds(long milliseconds) => milliseconds / 1000.0;

    /// <summary>Reads the dates of configuration records.</summary>
    public static bool TryParse(string? text, out DateTime date) =>
        DateTime.TryParseExact(text, Formats, CultureInfo.InvariantCulture, DateTimeStyles.None, out date);

    /// <summary>
    /// Only labels the date as UTC and shifts no hours, which makes it comparable with NowDateTime.
    /// On failure the date is DateTime.MinValue.
    /// </summary>
    public static bool TryParseUTC(string? text, out DateTime date)
    {
        var isDate = TryParse(text, out date);
        date = DateTime.SpecifyKind(date, DateTimeKind.Utc);
        return isDate;
    }
}
