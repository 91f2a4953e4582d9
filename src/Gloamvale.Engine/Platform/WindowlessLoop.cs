using System.Diagnostics;
using Gloamvale.Engine.Play;

namespace Gloamvale.Engine.Platform;

/// <summary>Runs a script without picture, in fixed steps.</summary>
public static class WindowlessLoop
{
    /// <summary>Runs until somebody quits, and returns the exit code.</summary>
    /// <param name="isRealTime">
    /// Each step lasts as long as it is, for games that play together, and one after a pause is as long as that. Otherwise it goes
    /// as fast as it can.
    /// </param>
    public static int Run(Runtime runtime, ScriptPlayer script, bool isRealTime = false)
    {
        using var scope = runtime.Enter();
        using var signals = new QuitSignals(runtime);
        var began = Stopwatch.StartNew();
        while (runtime.ExitCode is null)
        {
            script.Advance();
            var late = isRealTime ? (float)(began.Elapsed.TotalSeconds - runtime.Clock.RealTime) : 0;
            if (!script.IsListening)
                runtime.Step(MathF.Max(Clock.FixedStep, late));
            signals.Heed();
            if (isRealTime && TimeSpan.FromSeconds(runtime.Clock.RealTime) - began.Elapsed is { TotalMilliseconds: >= 1 } early)
                Thread.Sleep(early);
        }

        return runtime.ExitCode.Value;
    }
}
