using System.Diagnostics;
using Gloamvale.Engine.Play;

namespace Gloamvale.Engine.Platform;

/// <summary>Runs a script without picture, in fixed steps.</summary>
public static class WindowlessLoop
{
    /// <summary>Runs until somebody quits, and returns the exit code.</summary>
    /// <param name="isRealTime">Each step lasts as long as it is, for games that play together. Otherwise it goes as fast as it can.</param>
    public static int Run(Runtime runtime, ScriptPlayer script, bool isRealTime = false)
    {
        using var scope = runtime.Enter();
        using var signals = new QuitSignals(runtime);
        var began = Stopwatch.StartNew();
        while (runtime.ExitCode is null)
        {
            script.Advance();
            if (!script.IsListening)
                runtime.Step(Clock.FixedStep);
            signals.Heed();

            // After a long load the steps follow each other without a rest, until the game's time is right again.
            if (isRealTime && TimeSpan.FromSeconds(runtime.Clock.RealTime) - began.Elapsed is { TotalMilliseconds: >= 1 } early)
                Thread.Sleep(early);
        }

        return runtime.ExitCode.Value;
    }
}
