using System.Diagnostics;
using Gloamvale.Engine.Play;

namespace Gloamvale.Engine.Platform;

/// <summary>Runs a runtime in a window: events, a step, a picture.</summary>
public sealed class MainLoop(GameWindow window, Runtime runtime) : IDisposable
{
    // A minimised window has no screen whose rhythm would bound the loop.
    private const float MinimizedFrame = 1f / 20;

    private long _lastFrame = Stopwatch.GetTimestamp();

    public Screen Screen { get; } = new(window, runtime);

    public FrameMeter Meter { get; } = new();

    /// <summary>Runs until somebody quits, and returns the exit code.</summary>
    public int Run(ScriptPlayer? script = null)
    {
        using var scope = runtime.Enter();
        while (runtime.ExitCode is null)
            Frame(script);
        return runtime.ExitCode.Value;
    }

    public void Frame(ScriptPlayer? script = null)
    {
        var seconds = AwaitNextFrame();
        script?.Advance();
        Meter.Begin();
        window.Pump(runtime);
        runtime.Step(seconds);

        // A faster game takes more steps for each picture, not longer ones, so that it behaves the same.
        for (var step = 1; step < (script?.Speed ?? 1) && runtime.ExitCode is null; step++)
        {
            script!.Advance();
            runtime.Step(seconds);
        }

        if (window.IsMinimized)
            return;

        while (runtime.WantedScreenshots.TryDequeue(out var path))
            runtime.Log.Guard(path, Screen.Capture);
        runtime.Log.Guard(Screen, static screen => screen.Draw());
        window.Present();
        Meter.End(Screen.DrawCalls, Screen.Triangles);
    }

    public void Dispose() => Screen.Dispose();

    private float AwaitNextFrame()
    {
        var shortest = window.IsMinimized ? MinimizedFrame : 1f / runtime.FrameRateLimit;
        var early = TimeSpan.FromSeconds(shortest) - Stopwatch.GetElapsedTime(_lastFrame);
        if (early.TotalMilliseconds >= 1)
            Thread.Sleep(early);

        var now = Stopwatch.GetTimestamp();
        var seconds = (float)Stopwatch.GetElapsedTime(_lastFrame, now).TotalSeconds;
        _lastFrame = now;
        return seconds;
    }
}
