using System.Collections.Concurrent;
using Gloamvale.Engine.Sound.Output;

namespace Gloamvale.Tests;

/// <summary>
/// A runtime without a window that a test steps by hand. Make it inside the test method (<c>using var test = ...</c>),
/// so that awaits resume in its frames. An exception that was logged and not taken fails the test at its end.
/// </summary>
public sealed class TestRuntime : IDisposable
{
    public const float FrameTime = Clock.FixedStep;

    private readonly TempFolder? _ownFolder;
    private readonly MainThreadScope _scope;
    private readonly ConcurrentQueue<LogEntry> _entries = new();
    private readonly ConcurrentQueue<Exception> _exceptions = new();

    public TestRuntime(string? dataFolder = null, string? contentFolder = null, SoundDevice? soundDevice = null)
    {
        dataFolder ??= (_ownFolder = new TempFolder()).Path;
        contentFolder ??= ContentFolder.Find();
        Runtime = new Runtime(new RuntimeOptions
        {
            DataFolder = dataFolder,
            ContentFolder = contentFolder,
            SoundDevice = soundDevice,
            Seed = 1,
        });
        _scope = Runtime.Enter();
        Runtime.Log.Written += entry =>
        {
            _entries.Enqueue(entry);
            if (entry.Exception is { } exception)
                _exceptions.Enqueue(exception);
        };
    }

    public Runtime Runtime { get; }

    public IEnumerable<string> Logged(LogKind kind) => _entries.Where(entry => entry.Kind == kind).Select(entry => entry.Text);

    public List<Exception> TakeExceptions()
    {
        List<Exception> taken = [];
        while (_exceptions.TryDequeue(out var exception))
            taken.Add(exception);
        return taken;
    }

    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            Runtime.Step(FrameTime);
    }

    public void Run(float seconds) => Step((int)MathF.Round(seconds / FrameTime));

    /// <summary>Steps until the condition holds. Past the given game seconds it goes on slowly, for work on other threads.</summary>
    public void Until(Func<bool> condition, float seconds = 10)
    {
        for (var frame = 0; frame < seconds / FrameTime && !condition(); frame++)
            Step();

        var deadline = Environment.TickCount64 + 20_000;
        while (!condition())
        {
            Assert.True(Environment.TickCount64 < deadline, $"The condition never held. {string.Join('\n', _exceptions)}");
            Thread.Sleep(5);
            Runtime.Step(0);
        }
    }

    public void Await(Task task, float seconds = 10)
    {
        Until(() => task.IsCompleted, seconds);
        task.GetAwaiter().GetResult();
    }

    public T Await<T>(Task<T> task, float seconds = 10)
    {
        Await((Task)task, seconds);
        return task.Result;
    }

    public Scene Load(string name)
    {
        var load = Runtime.Scenes.Load(name);
        Until(() => load.IsDone || load.Error is not null, seconds: 0);
        Assert.Null(load.Error);
        return Runtime.Scenes.Active;
    }

    public Scene Load(Action<Scene> build, string name = "Test")
    {
        Runtime.Scenes.Add(new InlineScene(name, build));
        return Load(name);
    }

    /// <summary>Down in one frame, up in the next.</summary>
    public void Press(Key key)
    {
        Runtime.Input.FeedKey(key, isDown: true);
        Step();
        Runtime.Input.FeedKey(key, isDown: false);
        Step();
    }

    public void Dispose()
    {
        Runtime.Dispose();
        _scope.Dispose();
        _ownFolder?.Dispose();
        Assert.True(_exceptions.IsEmpty, string.Join('\n', _exceptions.Take(3)));
    }

    public sealed class InlineScene(string name, Action<Scene> build) : SceneDefinition
    {
        public override string Name => name;

        public override void Build(Scene scene) => build(scene);
    }
}
