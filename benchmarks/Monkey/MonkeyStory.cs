using System.Collections;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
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
    private const float LongestEnd = 3 * 3600;

    private static readonly TaskId[] ErrandEnds = [PeterChain1_Quest3_Task6, Agatha_Quest2_Task8, Brancy_Quest3_Task20];

    private readonly List<IMinigamePlayer> _minigames = GameScripts.All<IMinigamePlayer>();
    private readonly HashSet<string> _shakenGames = [];
    private readonly List<string> _faults = [];
    private readonly WeaponWatch _weapons = new();
    private readonly string _folder;
    private readonly Random _random;
    private readonly Reach _reach;
    private readonly Bookkeeper _bookkeeper;
    private Runtime _runtime = null!;
    private MainThreadScope _scope;
    private Antics _antics = null!;
    private TaskId _errand;
    private bool _isMonkeys;

    private MonkeyStory(string folder, int seed, Reach reach)
    {
        (_folder, _random, _reach, _bookkeeper) = (folder, new Random(seed), reach, new Bookkeeper(Complain));
        _errand = seed % 2 == 0 ? Default : ErrandEnds[seed / 2 % ErrandEnds.Length];
        Start();
        _runtime.Need<ProtectedDataHolder>().AddApples(PocketMoney);
    }

    private string? RunningGame => _minigames.Find(game => game.IsRunning(_runtime))?.GetType().Name;

    /// <summary>Each is also in the folder's logs, among his moves.</summary>
    public static List<string> Faults(string folder, int seed, Reach reach, int bouts = 16, float secondsOfABout = 100)
    {
        var story = new MonkeyStory(folder, seed, reach);
        using (story)
        {
            try
            {
                story.Play(bouts, secondsOfABout);
            }
            catch (ScriptException failure)
            {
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

    private void Play(int bouts, float secondsOfABout)
    {
        var isOver = false;
        for (var bout = 0; bout < bouts && !isOver; bout++)
        {
            isOver = Solve(seconds: _random.Next(10, 200), untilAGame: true);
            Fumble(secondsOfABout);
        }

        if (!Solve(LongestEnd, untilAGame: false))
            Complain("The test player comes to no end.");
        _reach.Count("stories finished");
    }

    /// <summary>True at the end of the story.</summary>
    private bool Solve(float seconds, bool untilAGame)
    {
        var (end, player) = (_runtime.Clock.RealTime + seconds, new Solver(_runtime));
        var walkthrough = new Walkthrough(player) { Errand = untilAGame ? _errand : Default };
        walkthrough.GaveUp += reason =>
        {
            _reach.Count("levels loaded anew by the test player");
            Console.WriteLine($"    (loaded anew: {reason})");
        };
        foreach (var _ in walkthrough.ToTheEnd())
        {
            Step();
            if (_runtime.Clock.RealTime > end || (untilAGame && RunningGame is { } game && _shakenGames.Add(game)))
                return false;
        }

        return true;
    }

    private void Fumble(float seconds)
    {
        _isMonkeys = true;
        _reach.Count("bouts");
        _runtime.ActiveTasks().ForEach(task => _reach.Task($"{task}"));
        for (var frames = 0; frames < seconds / Clock.FixedStep;)
        {
            var (what, move) = _antics.Next();
            var top = _runtime.Need<IWindowHandler>().GetTopWindow()?.Type;
            _runtime.Log.Info($"The monkey {what}, in {_runtime.Scenes.Active.Name} under {top}.");
            var pause = _random.Next(3) == 0 ? _random.Next(40) : _random.Next(3);
            foreach (var _ in move.Then(() => new object[pause]).Cast<object?>().TakeWhile(_ => _runtime.ExitCode is null))
            {
                Step();
                frames++;
            }

            _bookkeeper.AfterMove();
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
        var weapon = _weapons.UsedInThisFrame(_runtime);
        if (!_isMonkeys)
            return;

        _reach.Frame(_runtime.Scenes.Active.Name);
        if (RunningGame is { } game)
            _reach.FrameOfGame(game);
        if (weapon != ItemType.None)
            _reach.Weapon($"{weapon}");
    }

    private void Restart()
    {
        if (_runtime.ExitCode is not (null or 0))
            Complain($"The game has ended with {_runtime.ExitCode}.");
        _reach.Count("restarts of the game");
        Dispose();
        File.AppendAllText(Path.Combine(_folder, "earlier-logs.txt"), File.ReadAllText(Path.Combine(_folder, "log.txt")));
        Start();
    }

    private void Start()
    {
        _runtime = new Runtime(
            new RuntimeOptions { DataFolder = _folder, ContentFolder = ContentFolder.Find(), IsRepeatable = true, Seed = _random.Next() });
        _scope = _runtime.Enter();
        _runtime.Log.Written += entry =>
        {
            if (entry.Kind is LogKind.Error or LogKind.Exception)
                Note(entry.Exception?.ToString() ?? entry.Text);
        };
        GameSetup.Start(_runtime);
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

    private void Complain(string fault) => _runtime.Log.Error(fault);

    private void Note(string fault)
    {
        if (!_faults.Contains(fault))
            _faults.Add(fault);
    }
}
