using System.Diagnostics;
using Gloamvale.Game.Boot;
using Gloamvale.Game.Boot.Start;
using Gloamvale.Game.Core.Audio;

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

    /// <summary>Runs frames until the scene's camera has drawn something.</summary>
    public Scene Load(string name, Action frame)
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
            frame();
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
