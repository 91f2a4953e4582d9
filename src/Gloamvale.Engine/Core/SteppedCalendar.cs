namespace Gloamvale.Engine.Core;

/// <summary>Today's date and time, going on with the frames of a run instead of the computer's clock.</summary>
internal sealed class SteppedCalendar(Clock clock) : TimeProvider
{
    private readonly DateTimeOffset _began = DateTimeOffset.FromUnixTimeSeconds(DateTimeOffset.UtcNow.ToUnixTimeSeconds());

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => _began.AddTicks(GetTimestamp());

    public override long GetTimestamp() => (long)(clock.RealTime * TimeSpan.TicksPerSecond);
}
