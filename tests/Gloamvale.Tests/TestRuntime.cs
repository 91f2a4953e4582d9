using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;
using Gloamvale.Engine.Sound.Output;
using Xunit.Sdk;

namespace Gloamvale.Tests;

/// <summary>
/// A runtime without a window that a test steps by hand. Make it inside the test method (<c>using var test = ...</c>),
/// so that awaits resume in its frames. An error or exception that was logged and not taken fails the test at its end;
/// see also <see cref="MayLogAttribute"/>.
/// </summary>
public sealed class TestRuntime : IDisposable
{
    public const float FrameTime = Clock.FixedStep;

    /// <summary>How many frames a condition may still need to come true after everything is loaded.</summary>
    private const int MostIdleFrames = 30;

    private readonly TempFolder? _ownFolder;
    private readonly MainThreadScope _scope;
    private readonly ConcurrentQueue<LogEntry> _entries = new();
    private readonly ConcurrentQueue<Exception> _exceptions = new();
    private readonly ConcurrentQueue<string> _errors = new();
    private readonly string[] _allowedErrors = MayLogAttribute.Texts;
    private readonly int _thread = Environment.CurrentManagedThreadId;
    private XunitException? _failure;

    public TestRuntime(
        string? dataFolder = null, string? contentFolder = null, SoundDevice? soundDevice = null, bool isRepeatable = true,
        bool isDeveloper = false)
    {
        dataFolder ??= (_ownFolder = new TempFolder()).Path;
        contentFolder ??= ContentFolder.Find();
        Runtime = new Runtime(new RuntimeOptions
        {
            DataFolder = dataFolder,
            ContentFolder = contentFolder,
            SoundDevice = soundDevice,
            Seed = 1,
            IsRepeatable = isRepeatable,
            IsDeveloper = isDeveloper,
        });
        Runtime.Content.AddLoader(new SharedModels());
        _scope = Runtime.Enter();
        AppDomain.CurrentDomain.FirstChanceException += NoteFailure;
        Runtime.Log.Written += entry =>
        {
            _entries.Enqueue(entry);
            if (entry.Exception is { } exception)
                _exceptions.Enqueue(exception);
            else if (entry.Kind == LogKind.Error)
                _errors.Enqueue(entry.Text);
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

    /// <summary>The errors that were logged since the last call; they no longer fail the test.</summary>
    public List<string> TakeErrors()
    {
        List<string> taken = [];
        while (_errors.TryDequeue(out var error))
            taken.Add(error);
        return taken;
    }

    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            Runtime.Step(FrameTime);
    }

    public void Run(float seconds) => Step((int)MathF.Round(seconds / FrameTime));

    /// <summary>
    /// Steps until the condition holds. How many frames pass while something is loading depends on the machine, so they take nothing
    /// from the given game seconds; after as many again, time stands still until it is loaded.
    /// </summary>
    public void Until(Func<bool> condition, float seconds = 10, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        var most = seconds / FrameTime;
        var (idle, loading) = (0, 0);
        while (idle < most && !condition())
        {
            if (!Runtime.Scheduler.IsBusy)
                idle++;
            else if (++loading > most)
            {
                Linger(() => condition() || !Runtime.Scheduler.IsBusy, () => true, what);
                continue;
            }

            Step();
        }

        Linger(condition, () => Runtime.Scheduler.IsBusy, what);
    }

    /// <summary>
    /// Waits for something outside the runtime, like a thread of the test or a socket. The game's time stands still meanwhile.
    /// </summary>
    public void UntilOutside(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") =>
        Linger(condition, () => true, what);

    public void Await(Task task, float seconds = 10, [CallerArgumentExpression(nameof(task))] string what = "")
    {
        Until(() => task.IsCompleted, seconds, what);
        task.GetAwaiter().GetResult();
    }

    public T Await<T>(Task<T> task, float seconds = 10, [CallerArgumentExpression(nameof(task))] string what = "")
    {
        Await((Task)task, seconds, what);
        return task.Result;
    }

    public Scene Load(string name)
    {
        var load = Runtime.Scenes.Load(name);
        Until(() => load.IsDone || load.Error is not null, seconds: 0, $"the scene {name}");
        Assert.Null(load.Error);
        return Runtime.Scenes.Active;
    }

    public Scene Load(Action<Scene> build, string name = "Test")
    {
        Runtime.Scenes.Add(new InlineScene(name, build));
        return Load(name);
    }

    /// <summary>Presses the key in one frame and releases it in the next.</summary>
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
        AppDomain.CurrentDomain.FirstChanceException -= NoteFailure;
        Assert.True(Faults() == "", $"{_failure?.Message}\nLogged and not expected:\n{Faults()}".TrimStart());
    }

    // An exception from Dispose replaces the one that has ended the test, and so must name that failure too.
    private void NoteFailure(object? sender, FirstChanceExceptionEventArgs thrown)
    {
        if (Environment.CurrentManagedThreadId == _thread)
            _failure ??= thrown.Exception as XunitException;
    }

    private string Faults() => string.Join(
        '\n', _errors.Where(error => !_allowedErrors.Any(error.Contains)).Distinct().Take(20).Concat<object>(_exceptions.Take(3)));

    private void Linger(Func<bool> condition, Func<bool> isComing, string what)
    {
        // Ends only a wait that hangs: a busy machine may take a minute for a level.
        var deadline = Environment.TickCount64 + 180_000;
        for (var idleFrames = 0; !condition(); Runtime.Step(0))
        {
            idleFrames = isComing() ? 0 : idleFrames + 1;
            if (idleFrames > MostIdleFrames || Environment.TickCount64 > deadline)
                Assert.Fail($"Waited in vain for {what}");
            if (idleFrames == 0)
                Thread.Sleep(1);
        }
    }

    public sealed class InlineScene(string name, Action<Scene> build) : SceneDefinition
    {
        public override string Name => name;

        public override void Build(Scene scene) => build(scene);
    }
}
