/*
 * Runs the whole game in a real window so that benchmarks can measure its frames. The constructor
 * sets up the warm-ups, the runtime and the main loop; after that a caller starts the services if
 * its scene needs them, loads a scene, and measures. StartServices and Load use the main loop's
 * own frames, while Measure uses Frame, which steps the game by a fixed time and draws at once.
 * Dispose takes everything down and deletes the data folder.
 */
using System.Collections;
using System.Diagnostics;
using Gloamvale.Game.Boot;
using Gloamvale.Game.Boot.Start;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Levels;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>
/// Milliseconds is elapsed time, waiting included; ThreadMilliseconds and Bytes are those of the
/// measuring thread alone.
/// </summary>
internal readonly record struct FrameCost(double Milliseconds, double ThreadMilliseconds, DrawCounts Counts, long Bytes);

/// <summary>The game in a window of 1280 x 720, with a data folder of its own.</summary>
internal sealed class Bench : IDisposable
{
    public const int Width = 1280;
    public const int Height = 720;
    public const float FrameTime = 1f / 60;

    /// <summary>
    /// Two seconds of game time at 60 frames a second.
    /// </summary>
    private const int FirstPictures = 120;

    private readonly DirectoryInfo _data = Directory.CreateTempSubdirectory();
    private readonly MainThreadScope _scope;
    private readonly ShaderWarmUp _shaders;

    public Bench()
    {
        CodeWarmUp.Begin(typeof(SceneBanks).Assembly);
        _shaders = new ShaderWarmUp(Window, Looks.All);
        Runtime = new Runtime(new RuntimeOptions
        {
            DataFolder = _data.FullName,
            ContentFolder = ContentFolder.Find(),
            Desktop = Window,
            IsAudible = true,
            Seed = 1,
        });
        _scope = Runtime.Enter();
        GameSetup.Start(Runtime);
        Loop = new MainLoop(Window, Runtime);
    }

    /// <summary>
    /// Opened by an initializer, which runs before the constructor's body: the shader warm-up, the
    /// runtime and the main loop there need it.
    /// </summary>
    public GameWindow Window { get; } = new GameWindow("Benchmark", Width, Height) { TakesInput = false }.Open();

    public Runtime Runtime { get; }

    public MainLoop Loop { get; }

    public static double Milliseconds(Action action)
    {
        var began = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(began).TotalMilliseconds;
    }

    /// <summary>
    /// For an even count the upper of the two middle values: the third of four. An empty collection
    /// throws.
    /// </summary>
    public static T Median<T>(IReadOnlyCollection<T> values) => values.Order().ElementAt(values.Count / 2);

    /// <summary>Starts what the start screen starts: levels need it.</summary>
    public void StartServices()
    {
        var start = Runtime.Project.Resolve<StartServices>().Run();
        while (!start.IsCompleted)
            Loop.Frame();
        // Passes on the exception of a failed start, which the loop above would take for a
        // finished one.
        start.GetAwaiter().GetResult();
    }

    /// <summary>Runs frames until the scene's camera has drawn something.</summary>
    public void Load(string name)
    {
        // Nobody waits for the sounds; a failure goes to the log.
        SceneBanks.Load(name, Runtime.Project.Resolve<AudioEventSystem>()).Forget(Runtime.Log);
        var load = Runtime.Scenes.Load(name);
        var began = Stopwatch.GetTimestamp();
        // A loaded scene may still have drawn nothing, so both are awaited. A load error or 60 s
        // of real time ends the wait with an exception.
        while (!load.IsDone || !Runtime.Drawing.IsSeen)
        {
            if (load.Error is { } error)
                throw error;
            if (Stopwatch.GetElapsedTime(began).TotalSeconds > 60)
                throw new TimeoutException($"{name} is never drawn.");
            Loop.Frame();
        }
    }

    /// <summary>A frame of the main loop without its waiting. The game's time goes on by the same step on every machine.</summary>
    public void Frame(float seconds = FrameTime)
    {
        Runtime.Step(seconds);
        Draw();
    }

    public void Draw()
    {
        Window.Pump(Runtime);
        Loop.Screen.Draw();
        Window.Present();
    }

    /// <summary>In a level's first pictures, shaders that it needs later are prepared. They must not be measured.</summary>
    public void DrawFirstPictures() => Measure(FirstPictures);

    /// <summary>Plays moves without pictures.</summary>
    public void Skip(IEnumerable moves)
    {
        // Each item the iterator yields stands for one frame, stepped after the move.
        foreach (var _ in moves)
            Runtime.Step(FrameTime);
    }

    public List<FrameCost> Measure(int frames)
    {
        var costs = new List<FrameCost>(frames);
        // Made once, outside the loop, so that its own allocation isn't counted among a frame's
        // bytes.
        Action frame = () => Frame();
        while (costs.Count < frames)
        {
            var (worked, allocated) = (ThreadClock.Milliseconds, GC.GetAllocatedBytesForCurrentThread());
            var milliseconds = Milliseconds(frame);
            var (counts, bytes) = (Runtime.Drawing.LastFrame, GC.GetAllocatedBytesForCurrentThread() - allocated);
            costs.Add(new FrameCost(milliseconds, ThreadClock.Milliseconds - worked, counts, bytes));
        }

        // Counts of zero would pass any budget, so a run in which no frame drew a triangle is an
        // error, not a result.
        return costs.Exists(cost => cost.Counts.Triangles > 0)
            ? costs
            : throw new InvalidOperationException($"Nothing of {Runtime.Scenes.Active.Name} is drawn.");
    }

    public void Dispose()
    {
        // What uses the others goes before them: the loop before the runtime, both before the
        // window, and the data folder last.
        Loop.Dispose();
        Runtime.Dispose();
        _scope.Dispose();
        _shaders.Dispose();
        Window.Dispose();
        _data.Delete(recursive: true);
    }
}
