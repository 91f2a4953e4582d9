namespace Gloamvale.Engine.Platform;

/// <summary>Shows every frame equally long: for a whole number of the screen's refreshes, as many as the target rate allows.</summary>
internal sealed class FramePacer
{
    // Screens that are sold as 120 Hz run at 119.88.
    private const double Tolerance = 1.01;

    private double _due;
    private double _period;

    /// <summary>For how many refreshes the driver is to show each picture; 0 when it waits for none.</summary>
    public int Refreshes { get; private set; } = 1;

    /// <param name="screenRate">0 where no screen gives a rhythm.</param>
    public void Aim(double targetRate, double screenRate)
    {
        Refreshes = Math.Max((int)(screenRate * Tolerance / targetRate), 1);

        // A little ahead of the screen, so that it is the driver who waits, and this clock only where the driver doesn't.
        _period = screenRate > 0 ? Refreshes / (screenRate * Tolerance) : 1 / targetRate;
    }

    /// <summary>So many frames a second, whatever the screen does.</summary>
    public void Hurry(double rate) => (Refreshes, _period) = (0, 1 / rate);

    /// <summary>How long to sleep before a frame that could begin now. Both are in seconds.</summary>
    public double WaitBeforeFrame(double now)
    {
        // Counted from when the last frame was due, so that oversleeping doesn't add up; but a long frame is not caught up on.
        _due = Math.Max(_due + _period, now - _period / 2);
        return Math.Max(_due - now, 0);
    }
}
