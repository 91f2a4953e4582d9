using System.Collections;
using System.Diagnostics;
using Gloamvale.Game.Boot;
using Gloamvale.Game.Boot.Start;
using Gloamvale.Game.Core.Audio;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>The medians of some frames, and how many of them allocated.</summary>
internal readonly record struct FrameSample(double Milliseconds, DrawCounts Counts, int UnsteadyFrames);

/// <summary>The game in a window of 1280 x 720, with a data folder of its own.</summary>
internal sealed class Bench : IDisposable
{
    public const int Width = 1280;
    public const int Height = 720;
    public const float FrameTime = 1f / 60;

    private readonly DirectoryInfo _data = Directory.CreateTempSubdirectory();
    private readonly MainThreadScope _scope;

    public Bench()
    {
        Runtime = new Runtime(
            new RuntimeOptions { DataFolder = _data.FullName, ContentFolder = ContentFolder.Find(), Desktop = Window, Seed = 1 });
        _scope = Runtime.Enter();
        GameSetup.Start(Runtime);
        Loop = new MainLoop(Window, Runtime);
    }

    public GameWindow Window { get; } = new("Benchmark", Width, Height) { TakesInput = false };

    public Runtime Runtime { get; }

    public MainLoop Loop { get; }

    public static double Milliseconds(Action action)
    {
        var began = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(began).TotalMilliseconds;
    }

    public static T Median<T>(IReadOnlyCollection<T> values) => values.Order().ElementAt(values.Count / 2);

    /// <summary>Runs frames until the scene's camera has drawn something.</summary>
    public void Load(string name)
    {
        Runtime.Project.Resolve<StartServices>().Run().Forget(Runtime.Log);
        SceneBanks.Load(name, Runtime.Project.Resolve<AudioEventSystem>()).Forget(Runtime.Log);
        var load = Runtime.Scenes.Load(name);
        var began = Stopwatch.GetTimestamp();
        while (!load.IsDone || Runtime.Drawing.ScreenCamera is null || Runtime.Drawing.LastFrame.Triangles == 0)
        {
            if (load.Error is { } error)
                throw error;
            if (Stopwatch.GetElapsedTime(began).TotalSeconds > 60)
                throw new TimeoutException($"{name} is never drawn.");
            Loop.Frame();
        }
    }

    /// <summary>As the main loop has it, but without its waiting, and of one length on every machine.</summary>
    public void Frame()
    {
        Window.Pump(Runtime);
        Runtime.Step(FrameTime);
        Loop.Screen.Draw();
        Window.Present();
    }

    /// <summary>Plays moves without pictures.</summary>
    public void Skip(IEnumerable moves)
    {
        foreach (var _ in moves)
            Runtime.Step(FrameTime);
    }

    public FrameSample Measure(int frames)
    {
        var (milliseconds, triangles, calls, unsteady) = (new double[frames], new int[frames], new int[frames], 0);
        Action frame = Frame;
        for (var i = 0; i < frames; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            milliseconds[i] = Milliseconds(frame);
            unsteady += GC.GetAllocatedBytesForCurrentThread() > before ? 1 : 0;
            (calls[i], triangles[i]) = Runtime.Drawing.LastFrame;
        }

        return triangles.Min() > 0
            ? new FrameSample(Median(milliseconds), new DrawCounts(Median(calls), Median(triangles)), unsteady)
            : throw new InvalidOperationException($"Nothing of {Runtime.Scenes.Active.Name} is drawn.");
    }

    public void Dispose()
    {
        Loop.Dispose();
        Runtime.Dispose();
        _scope.Dispose();
        Window.Dispose();
        _data.Delete(recursive: true);
    }
}
