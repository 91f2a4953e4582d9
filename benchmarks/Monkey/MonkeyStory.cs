/*
 * Plays one seeded story in which a Walkthrough and the random moves of Antics take turns on the
 * same runtime. Play alternates Solve and Fumble, and both advance the game only through Step,
 * which also feeds the bookkeeper and the reach. Restart replaces the runtime in the same data
 * folder, so code here must read _runtime afresh and not hold on to an old one. Faults come
 * together in _faults by way of the log: Complain writes an error, and the log's handler notes it.
 */
using Gloamvale.Engine.Play;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Online.Connection;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Scripting;
using Gloamvale.Scripting.Minigames;
using Gloamvale.Scripting.Solving;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Benchmarks.Monkey;

/// <summary>
/// One story from a new folder to its end. The test player plays it, and the monkey takes over at random moments; so the test player
/// has to go on from wherever the monkey stops. When the game is left, it is started again.
/// </summary>
public sealed class MonkeyStory : IDisposable
{
    private const int PocketMoney = 2000;

    /// <summary>Logged when the monkey looks for a battle, as there is no server. That isn't a fault.</summary>
    private const string NoServer = "svc: failed";

    private const float SecondsOfABout = 100;
    /// <summary>
    /// A limit in seconds of the game's clock for each call of Solve, not for the whole story.
    /// </summary>
    private const float LongestSolving = 3 * 3600;

    /// <summary>
    /// The seed picks the plan by its remainder: with eight plans, seed 9 gives the second one,
    /// which starts in Level2 with stretches below 40 seconds.
    /// </summary>
    private static readonly Plan[] Plans =
    [
        new(Scenes.StartScene, 120), new(Scenes.Level2, 40), new(Scenes.Level3, 40), new(Scenes.Level1, 150, PeterChain1_Quest3_Task6),
        new(Scenes.Level2, 25), new(Scenes.Level1, 150, Agatha_Quest2_Task8), new(Scenes.Level3, 25),
        new(Scenes.Level1, 200, Brancy_Quest3_Task20),
    ];

    private readonly List<IMinigamePlayer> _minigames = GameScripts.All<IMinigamePlayer>();
    /// <summary>
    /// Mini-games that have already cut a stretch short. Each does so only once in a story.
    /// </summary>
    private readonly HashSet<string> _shakenGames = [];
    private readonly List<string> _faults = [];
    private readonly WeaponWatch _weapons = new();
    private readonly string _folder;
    private readonly Random _random;
    private readonly Reach _reach;
    private readonly Plan _plan;
    private readonly Bookkeeper _bookkeeper;
    private Runtime _runtime = null!;
    private MainThreadScope _scope;
    private Antics _antics = null!;
    /// <summary>
    /// Tells Step and NoteWindow whose frames these are, as only the monkey's count for the reach.
    /// </summary>
    private bool _isMonkeys;

    private MonkeyStory(string folder, int seed, Reach reach)
    {
        _folder = folder;
        _random = new Random(seed);
        _reach = reach;
        _bookkeeper = new Bookkeeper(Complain);
        _plan = Plans[seed % Plans.Length];
        Start();
        // Has to follow Start, which makes the runtime. A restart doesn't come by here, so the
        // money is given once.
        _runtime.Need<ProtectedDataHolder>().AddApples(PocketMoney);
    }

    private string? RunningGame => _minigames.Find(game => game.IsRunning(_runtime))?.GetType().Name;

    /// <summary>Plays a story. The folder's logs have each fault among the monkey's moves.</summary>
    public static List<string> Faults(string folder, int seed, Reach reach, int bouts = 16, bool toTheEnd = true)
    {
        var story = new MonkeyStory(folder, seed, reach);
        using (story)
        {
            try
            {
                story.Play(bouts, toTheEnd);
            }
            catch (ScriptException failure)
            {
                // Caught inside the using, because Complain needs the log of a runtime that isn't
                // disposed yet.
                story.Complain($"The test player can't go on: {failure.Message}.");
            }
        }

        return story._faults;
    }

    public void Dispose()
    {
        _runtime.Dispose();
        _scope.Dispose();
    }

    private void Play(int bouts, bool toTheEnd)
    {
        Solve(until: () => _runtime.Scenes.Active.Name == _plan.FirstScene);
        for (var bout = 0; bout < bouts; bout++)
        {
            Fumble();
            var end = _runtime.Clock.RealTime + _random.Next(5, _plan.LongestStretch);
            // A stretch ends when its time is up or when a mini-game runs that hasn't been shaken
            // yet, so that the monkey gets into the middle of it. Add returns true only the first
            // time.
            Solve(until: () => _runtime.Clock.RealTime > end || (RunningGame is { } game && _shakenGames.Add(game)), _plan.Errand);
        }

        if (!toTheEnd)
            return;
        // The condition never holds, so this ends with the walkthrough itself or with the
        // exception for taking too long.
        Solve(until: () => false);
        _reach.Count("stories finished");
    }

    /// <summary>Lets the test player go on until the condition holds or the story ends.</summary>
    private void Solve(Func<bool> until, TaskId errand = Default)
    {
        var (end, walkthrough) = (_runtime.Clock.RealTime + LongestSolving, new Walkthrough(new Solver(_runtime)) { Errand = errand });
        // The condition is tested before each step, so the test player stops without a further
        // frame once it holds.
        foreach (var _ in walkthrough.ToTheEnd().Cast<object?>().TakeWhile(_ => !until()))
        {
            Step();
            if (_runtime.Clock.RealTime > end)
                throw new ScriptException("he comes to no end");
        }
    }

    private void Fumble()
    {
        _isMonkeys = true;
        // This window was opened during the test player's part, when NoteWindow doesn't count, so
        // it is noted here.
        if (_runtime.Need<IWindowHandler>().GetTopWindow() is { } window)
            _reach.Window(window.Type);
        _reach.Count("bouts");
        _runtime.ActiveTasks().ForEach(task => _reach.Task($"{task}"));
        // The inner loop counts the frames, pause included. The last move is still played out, so
        // a bout can run a little over.
        for (var frames = 0; frames < SecondsOfABout / Clock.FixedStep;)
        {
            var (what, move) = _antics.Next();
            var top = _runtime.Need<IWindowHandler>().GetTopWindow()?.Type;
            // Logged before the move is played, so that a fault stands below the move that led to
            // it.
            _runtime.Log.Info($"The monkey {what}, in {_runtime.Scenes.Active.Name} under {top}.");
            // The pause is in frames: up to 39 after a third of the moves, otherwise up to 2. The
            // array below yields one null for each of them.
            var pause = _random.Next(3) == 0 ? _random.Next(40) : _random.Next(3);
            foreach (var _ in move.Then(() => new object[pause]).Cast<object?>().TakeWhile(_ => _runtime.ExitCode is null))
            {
                Step();
                frames++;
            }

            _bookkeeper.AfterMove();
            // The game is started again when a move has ended it, and otherwise by chance after
            // one move in 1500.
            if (_runtime.ExitCode is not null || _random.Next(1500) == 0)
                Restart();
        }

        _antics.Hands.SoberUp();
        _runtime.Log.Info("The monkey stops.");
        _isMonkeys = false;
    }

    private void Step()
    {
        _runtime.Step(Clock.FixedStep);
        _bookkeeper.AfterFrame();
        // Asked in the test player's frames too, although the answer is dropped then. Otherwise a
        // shot of his would still be pending in the monkey's first frame and count as the
        // monkey's.
        var weapon = _weapons.UsedInThisFrame(_runtime);
        if (!_isMonkeys)
            return;

        // While no scene is active yet the name is empty, and the time goes to the start scene.
        _reach.Frame(_runtime.Scenes.Active.Name is { Length: > 0 } scene ? scene : Scenes.StartScene);
        if (RunningGame is { } game)
            _reach.FrameOfGame(game);
        if (weapon != ItemType.None)
            _reach.Weapon($"{weapon}");
    }

    private void Restart()
    {
        // Null means a restart by chance and 0 a normal exit; any other code is a fault. It must
        // be reported before Dispose, while the log still takes entries.
        if (_runtime.ExitCode is not (null or 0))
            Complain($"The game has ended with {_runtime.ExitCode}.");
        _reach.Count("restarts of the game");
        Dispose();
        // Saves the log between the end of the old runtime and the start of the new one, which
        // uses the same folder.
        File.AppendAllText(Path.Combine(_folder, "earlier-logs.txt"), File.ReadAllText(Path.Combine(_folder, "log.txt")));
        Start();
    }

    private void Start()
    {
        // The runtime's seed comes from the story's own random numbers, so each restart gets
        // another one that still follows from the story's seed.
        _runtime = new Runtime(
            new RuntimeOptions { DataFolder = _folder, ContentFolder = ContentFolder.Find(), IsRepeatable = true, Seed = _random.Next() });
        _scope = _runtime.Enter();
        // Attached before GameSetup runs, so that errors during the setup are noted as well.
        _runtime.Log.Written += entry =>
        {
            if (entry.Kind is LogKind.Error or LogKind.Exception && !entry.Text.Contains(NoServer))
                Note(entry.Exception?.ToString() ?? entry.Text);
        };
        _runtime.Settings.SetInt(ServerAddress.PortKey, 0);
        GameSetup.Start(_runtime);
        // Attached before the first scene is loaded, so that the window handler of that scene is
        // listened to as well.
        _runtime.Scenes.ActiveChanged += _ => _runtime.Need<IWindowHandler>().OpenWindowEvent += NoteWindow;
        _runtime.Scenes.Load(Scenes.StartScene);
        _antics = new Antics(_runtime, _random);
        _bookkeeper.Watch(_runtime);
        _reach.Knows(_runtime.Content);
        while (_runtime.Scenes.Active.Name == "")
            Step();
    }

    private void NoteWindow(WindowType window)
    {
        if (_isMonkeys)
            _reach.Window(window);
    }

    /// <summary>
    /// Only logs. The handler from Start passes the error on to Note, so the fault stands both in
    /// the log and in the list.
    /// </summary>
    private void Complain(string fault) => _runtime.Log.Error(fault);

    private void Note(string fault)
    {
        if (!_faults.Contains(fault))
            _faults.Add(fault);
    }

    /// <param name="FirstScene">Where the monkey first takes over.</param>
    /// <param name="LongestStretch">The test player's seconds between two bouts.</param>
    private sealed record Plan(string FirstScene, int LongestStretch, TaskId Errand = Default);
}
