using System.Diagnostics;
using Gloamvale.Engine.Play;

namespace Gloamvale.Engine.Platform;

/// <summary>Runs a runtime in a window: events, a step, a picture.</summary>
public sealed class MainLoop(GameWindow window, Runtime runtime) : IDisposable
{
    // A minimised window has no screen whose rhythm would bound the loop.
    private const int MinimizedRate = 20;
    private const int MinimizedMatchRate = 60;

    // Hardly anything moves on a loading screen, and every frame brings the next step of the loading. While there is no world to be readied
    // either, only some of them need a picture.
    private const int CoveredRate = 120;
    private const int EmptyRate = 500;
    private static readonly TimeSpan LeastBetweenEmptyPictures = TimeSpan.FromSeconds(1 / 60.0);

    // A script acts between frames, so on a slow machine longer ones would hold its keys too long.
    private const float LongestScriptedFrame = 0.1f;

    private readonly FramePacer _pacer = new();
    private readonly Stopwatch _watch = Stopwatch.StartNew();
    private TimeSpan _lastFrame;
    private TimeSpan _lastPicture;
    private bool _hasEnded;
    private bool _isFetching;

    public Screen Screen { get; } = new(window, runtime);

    public FrameMeter Meter { get; } = new();

    /// <summary>Runs until somebody quits, and returns the exit code.</summary>
    public int Run(ScriptPlayer? script = null)
    {
        using var scope = runtime.Enter();
        using var signals = new QuitSignals(runtime);
        using var habits = window.FollowWindows(EndAtOnce, () => PlayOn(script));
        try
        {
            while (runtime.ExitCode is null)
            {
                Frame(script);
                signals.Heed();
            }

            return runtime.ExitCode.Value;
        }
        catch (Exception exception)
        {
            runtime.Log.Exception(exception, "The frame loop");
            throw;
        }
    }

    public void Frame(ScriptPlayer? script = null)
    {
        var seconds = AwaitNextFrame();
        script?.Advance();
        Meter.Begin();
        _isFetching = true;
        window.Pump(runtime);
        _isFetching = false;
        Play(script, seconds);
    }

    public void Dispose() => Screen.Dispose();

    /// <summary>A frame without new events, while those are still being fetched. Nothing thrown here could be caught further up.</summary>
    private void PlayOn(ScriptPlayer? script)
    {
        // A frame may fetch messages itself, as when it opens a link, and must not begin another within it.
        if (!_isFetching)
            return;

        _isFetching = false;
        runtime.Log.Guard((Loop: this, script), static frame =>
        {
            var seconds = frame.Loop.AwaitNextFrame();
            frame.Loop.Meter.Begin();
            frame.Loop.Play(frame.script, seconds);
        });
        _isFetching = true;
    }

    private void Play(ScriptPlayer? script, float seconds)
    {
        if (script is { IsListening: true } || _hasEnded)
            return;

        using (runtime.Trace?.Begin("Step"))
        {
            if (script is null)
                runtime.Step(seconds);
            else
                StepScripted(script, Math.Min(seconds, LongestScriptedFrame));
        }

        if (window.IsMinimized)
        {
            // Nothing is drawn, so a loading scene must not wait for it.
            runtime.Drawing.IsPreparing = false;
            return;
        }

        if (runtime.Drawing.IsEmpty && _watch.Elapsed - _lastPicture < LeastBetweenEmptyPictures && runtime.WantedScreenshots.Count == 0)
            return;

        _lastPicture = _watch.Elapsed;
        while (runtime.WantedScreenshots.TryDequeue(out var path))
            runtime.Log.Guard(path, Screen.Capture);
        using (runtime.Trace?.Begin("Draw"))
            runtime.Log.Guard(Screen, static screen => screen.Draw());
        using (runtime.Trace?.Begin("Present"))
            window.Present(_pacer.Refreshes);
        Meter.End(Screen.DrawCalls, Screen.Triangles);
    }

    private void EndAtOnce()
    {
        runtime.Log.Info("The session ends.");
        _hasEnded = true;
        runtime.Quit();
        runtime.Log.Guard(runtime, static runtime => runtime.Dispose());
    }

    /// <summary>A faster game takes more steps for each picture, not longer ones, so that it behaves the same.</summary>
    private void StepScripted(ScriptPlayer script, float seconds)
    {
        var left = seconds * script.Speed;
        while (!script.IsListening)
        {
            var step = Math.Min(left, Math.Min(seconds, script.LongestStep));
            runtime.Step(step);
            left -= step;
            if (left < 0.001f || runtime.ExitCode is not null)
                return;
            script.Advance();
        }
    }

    private float AwaitNextFrame()
    {
        if (window.IsMinimized)
            _pacer.Aim(runtime.Network.IsListening ? MinimizedMatchRate : MinimizedRate, screenRate: 0);
        else if (runtime.Drawing.Cameras.Count == 0)
            _pacer.Hurry(runtime.Drawing.IsEmpty ? EmptyRate : CoveredRate);
        else
            _pacer.Aim(Math.Max(runtime.FrameRateLimit, 1), window.RefreshRate);

        if (TimeSpan.FromSeconds(_pacer.WaitBeforeFrame(_watch.Elapsed.TotalSeconds)) is { TotalMilliseconds: >= 1 } early)
            Thread.Sleep(early);

        var now = _watch.Elapsed;
        var seconds = (float)(now - _lastFrame).TotalSeconds;
        _lastFrame = now;
        return seconds;
    }
}
