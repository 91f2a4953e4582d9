/*
 * Corrects the computer's clock by asking a time service for as long as there is a connection. A
 * change of connection cancels the running check and may start a new one; Check waits for the
 * player's zone, then polls, and Take writes plausible answers to the saves. The offset properties
 * read those saves, so the last known correction serves until a new answer comes. The failure
 * count is shared by all checks and is never reset.
 */
using System.Globalization;
using Gloamvale.Game.Core.Web;

namespace Gloamvale.Game.Core.Time;

/// <summary>Measures how far the computer's clock is off. Without a time service the computer's clock and zone are believed.</summary>
public sealed class ActualTime
{
    private const int MaxFailRequest = 5;
    private const int IntervalRequest = 10;
    private const int SecondsPerDay = 24 * 60 * 60;

    private readonly Runtime _runtime;
    private readonly ILocaleHolder _locale;
    private readonly ActualTimeDataHolder _saves;
    private readonly IWebClient _web;
    private readonly TimeProvider _deviceClock;
    private readonly Uri? _service;
    private CancellationTokenSource? _checking;
    private int _failures;

    public ActualTime(
        Runtime runtime, IInternetStatus internet, ILocaleHolder locale, ActualTimeDataHolder saves, ServiceAddresses addresses,
        IWebClient web, TimeProvider deviceClock)
    {
        _runtime = runtime;
        _locale = locale;
        _saves = saves;
        _web = web;
        _deviceClock = deviceClock;
        _service = addresses.Time;
        internet.OnInternetStatusChange += OnInternetStatusChange;
        // The event reports only changes, so the present state is passed on here; otherwise a
        // computer that is online from the start would never be checked. The handler reads the
        // fields above, which must be set first.
        OnInternetStatusChange(internet.HasInternet);
    }

    public event Action? OnUpdateActualTime;

    /// <summary>
    /// Without a service the result is 0 even if the saves hold an offset from an earlier run.
    /// </summary>
    public long OffsetUnixTime => _service is null ? 0 : _saves.Data.offsetUnixTime;

    /// <summary>
    /// Hours and minutes carry the same sign: -3 and -30 together make -03:30.
    /// </summary>
    public TimeSpan OffsetTimeZone =>
        _service is null
            ? _deviceClock.GetLocalNow().Offset
            : new TimeSpan(_saves.Data.offsetTimeZone, _saves.Data.offsetTimeZoneMinutes, 0);

    /// <summary>Corrected Unix time in seconds.</summary>
    public long UtcNow => DeviceUnixTime + OffsetUnixTime;

    private long DeviceUnixTime => _deviceClock.GetUtcNow().ToUnixTimeSeconds();

    private void OnInternetStatusChange(bool isOnline)
    {
        // Cancelling comes before the test, so that going offline ends the polling and going
        // online again can't leave two loops running.
        _checking?.Cancel();
        if (!isOnline || _service is null || _failures >= MaxFailRequest)
            return;

        _checking = new CancellationTokenSource();
        Check(_service, _checking.Token).Forget(_runtime.Log);
    }

    private async Task Check(Uri service, CancellationToken token)
    {
        // The zone is part of the address, and the locale may learn it later than the connection
        // is reported.
        await _runtime.Scheduler.Until(() => !string.IsNullOrEmpty(_locale.TimeZone), token);
        var address = ServiceAddresses.Below(service, "/api/timezone/" + _locale.TimeZone);
        while (_failures <= MaxFailRequest)
        {
            var answer = await _web.Get(address, TimeSpan.FromSeconds(IntervalRequest), token);
            // An answer that arrives after cancellation must neither count as a failure nor touch
            // the saves.
            token.ThrowIfCancellationRequested();
            if (answer.HasCompletedWithError)
                _failures++;
            else if (answer.TryGetJson(out TimeData time) && time.IsPlausible)
                Take(time);
            // The loop also goes on after a success, so the offset is measured anew about every
            // ten seconds, plus the time that the request takes.
            await _runtime.Scheduler.Delay(IntervalRequest, token);
        }
    }

    private void Take(TimeData time)
    {
        // Once a day at most, so that hopping between zones brings no extra days.
        var now = UtcNow;
        // The absolute difference lets the zone change also when the clock has moved back by a day
        // or more. A saved time of 0 lies far more than 86,400 seconds back, so the zone is then
        // taken at once.
        if (Math.Abs(now - _saves.Data.lastUpdateOffsetTimeZone) >= SecondsPerDay)
        {
            // "+05:30" gives 5 and 30, "-03:30" gives -3 and -30.
            DateTimeOffset.TryParseExact(time.utc_offset, "zzz", CultureInfo.InvariantCulture, DateTimeStyles.None, out var zoned);
            (_saves.Data.offsetTimeZone, _saves.Data.offsetTimeZoneMinutes) = (zoned.Offset.Hours, zoned.Offset.Minutes);
            _saves.Data.lastUpdateOffsetTimeZone = now;
        }

        // Measured against the raw device time, so repeated answers replace the offset and don't
        // add up. With the server at 1,000 and the device at 940 it is 60, and UtcNow then gives
        // 1,000.
        _saves.Data.offsetUnixTime = time.unixtime - DeviceUnixTime;
        // Raised last, so that handlers read the new offsets.
        _runtime.Log.Raise(OnUpdateActualTime);
    }

    private readonly record struct TimeData(long unixtime, string? utc_offset)
    {
        // An answer without a time would set the game's clock to 1970, one in milliseconds beyond any date.
        public bool IsPlausible => unixtime is > 0 and < 100_000_000_000;
    }
}
