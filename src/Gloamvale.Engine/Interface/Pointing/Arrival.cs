namespace Gloamvale.Engine.Interface.Pointing;

/// <summary>When something came to be shown.</summary>
internal readonly struct Arrival(Clock clock)
{
    private readonly double _time = clock.RealTime;
    private readonly long _frame = clock.Frame;

    /// <summary>Also in the next frame: what that brings was pressed before the first picture came, however long that took.</summary>
    public bool IsWithin(float seconds, Clock now) => now.Frame <= _frame + 1 || now.RealTime < _time + seconds;
}
