using System.Diagnostics;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>The game in a window of 1280 x 720, with a data folder of its own.</summary>
internal sealed class Bench : IDisposable
{
    public const int Width = 1280;
    public const int Height = 720;
    public const double FrameOf30 = 1000 / 30.0;

    private readonly DirectoryInfo _data = Directory.CreateTempSubdirectory();
    private readonly MainThreadScope _scope;

    public Bench()
    {
        Runtime = new Runtime(new RuntimeOptions { DataFolder = _data.FullName, ContentFolder = ContentFolder.Find(), Desktop = Window });
        _scope = Runtime.Enter();
        GameSetup.Start(Runtime);
    }

    public GameWindow Window { get; } = new("Benchmark", Width, Height) { TakesInput = false };

    public Runtime Runtime { get; }

    public static double Milliseconds(Action action)
    {
        var began = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(began).TotalMilliseconds;
    }

    public static T Median<T>(IReadOnlyCollection<T> values) => values.Order().ElementAt(values.Count / 2);

    public Scene Load(string name)
    {
        var load = Runtime.Scenes.Load(name);
        while (!load.IsDone)
        {
            if (load.Error is { } error)
                throw error;
            Runtime.Step(Clock.FixedStep);
            Thread.Sleep(1);
        }
        return Runtime.Scenes.Active;
    }

    public void Dispose()
    {
        Runtime.Dispose();
        _scope.Dispose();
        Window.Dispose();
        _data.Delete(recursive: true);
    }
}
