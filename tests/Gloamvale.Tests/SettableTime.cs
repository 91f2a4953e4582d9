namespace Gloamvale.Tests;

/// <summary>A wall clock that stands still until the test moves it.</summary>
public sealed class SettableTime : TimeProvider
{
    /// <summary>Moving it lets time pass.</summary>
    public DateTimeOffset Now { get; set; } = DateTimeOffset.UtcNow;

    /// <summary>By how much the date and time were set forward or back, without any time passing.</summary>
    public TimeSpan Slip { get; set; }

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => Now + Slip;

    public override long GetTimestamp() => (Now - DateTimeOffset.UnixEpoch).Ticks;
}
