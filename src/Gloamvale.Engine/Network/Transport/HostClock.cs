namespace Gloamvale.Engine.Network.Transport;

/// <summary>
/// The host's game clock as a client reckons it: steered gently, and never turned back. It waits for a host that stood still.
/// </summary>
internal sealed class HostClock
{
    /// <summary>More isn't steered away, but mended at once.</summary>
    public const double MostDrift = 0.25;

    private const double MostSteering = 0.02;
    private const double Smoothing = 0.05;

    private double _offset;

    public double Time { get; private set; }

    /// <summary>The whole time, as the host wrote it down somewhat earlier than it sent <paramref name="clock"/>.</summary>
    public void Begin(double written, ushort clock, double oneWay, double now)
    {
        Time = Near(written, clock) + oneWay;
        _offset = Time - now;
    }

    public void Hear(ushort clock, double oneWay, double now)
    {
        var error = Near(now + _offset - oneWay, clock) + oneWay - now - _offset;
        _offset += Math.Abs(error) > MostDrift ? error : error * Smoothing;
    }

    public void Advance(double seconds, double now)
    {
        var drift = now + _offset - Time - seconds;
        var most = Math.Abs(drift) > MostDrift ? double.PositiveInfinity : MostSteering * seconds;
        Time += Math.Max(seconds + Math.Clamp(drift, -most, most), 0);
    }

    /// <summary>The time with these milliseconds that lies nearest to another.</summary>
    public static double Near(double time, ushort clock) => time + (short)(clock - Connection.Milliseconds(time)) / 1000.0;
}
