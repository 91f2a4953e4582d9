using Gloamvale.Engine.Play;

namespace Gloamvale.Engine.Platform;

/// <summary>Runs a script without picture, in fixed steps and as fast as it goes.</summary>
public static class WindowlessLoop
{
    /// <summary>Runs until somebody quits, and returns the exit code.</summary>
    public static int Run(Runtime runtime, ScriptPlayer script)
    {
        using var scope = runtime.Enter();
        using var signals = new QuitSignals(runtime);
        while (runtime.ExitCode is null)
        {
            script.Advance();
            if (!script.IsListening)
                runtime.Step(Clock.FixedStep);
            signals.Heed();
        }

        return runtime.ExitCode.Value;
    }
}
