using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Catalogue;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Sewers;
using Gloamvale.Scripting.Conditions;
using Gloamvale.Scripting.Minigames;
using Gloamvale.Scripting.Piloting;
using TaskStatus = Gloamvale.Game.Quests.TaskStatus;

namespace Gloamvale.Scripting.Solving;

/// <summary>How the tasks of one quest are played. The class is found by itself.</summary>
public interface ISolutions
{
    /// <summary>
    /// For each task, the moves that do it from wherever the player stands. They are played again while the task stays active,
    /// and dropped as soon as it is not.
    /// </summary>
    Dictionary<TaskId, IEnumerable[]> For(Solver player);
}

/// <summary>
/// Plays tasks by keys and mouse. Its moves look at the game only when their turn comes, so they outlast a change of scene.
/// </summary>
public sealed class Solver(Runtime runtime)
{
    private const int MostTries = 5;
    private const int MostCatches = 40;

    /// <summary>After so many in one place, the level is loaded anew: the player may be in a corner that he can't leave.</summary>
    private const int CatchesBeforeGivingUp = 8;
    private const float Corner = 5;
    private const int CatchesBeforeFleeing = 3;
    private const float Headstart = 20;

    private const float LongestWait = 120;
    private const float LongestMinigame = 400;

    private readonly List<IMinigamePlayer> _minigames = GameScripts.All<IMinigamePlayer>();
    private (Vector3 Feet, int Catches) _siege;

    public Runtime Runtime => runtime;

    /// <summary>How often the player has been caught. A try that ends so doesn't count as the task's failure.</summary>
    public int Catches { get; private set; }

    /// <summary>Plays whichever task is in its way, and at last that one. Also a move, for a task that waits for another quest.</summary>
    public IEnumerable Solve(TaskId goal)
    {
        var (last, tries, failure) = (TaskId.Default, 0, "");
        var (catchesBeforeTask, catchesBeforeTry) = (Catches, Catches);
        while (runtime.StatusOf(goal) != TaskStatus.Complete)
        {
            foreach (var frame in Settle(() => runtime.StatusOf(goal) == TaskStatus.Complete || NextFor(goal) != TaskId.Default))
                yield return frame;
            if (runtime.StatusOf(goal) == TaskStatus.Complete)
                break;

            var task = NextFor(goal);
            if (task != last)
                (last, tries, catchesBeforeTask) = (task, 1, Catches);
            else if (Catches == catchesBeforeTry)
                tries++;

            catchesBeforeTry = Catches;
            if (Catches - catchesBeforeTask > MostCatches)
                throw new ScriptException($"{task} is not done after {MostCatches} catches{failure}");
            if (tries > MostTries)
                throw new ScriptException($"{task} is not done after {MostTries} tries{failure}");

            failure = "";
            foreach (var frame in WhileActive(task, MovesOf(task), reason => failure = $": {reason}"))
                yield return frame;
            if (failure != "")
                runtime.Log.Info($"A try of the test player at {task} has failed{failure}");
        }
    }

    public IEnumerable GoTo(string name) => Move(pilot => pilot.GoTo(runtime.ObjectNamed(name)));

    public IEnumerable GoTo(Vector3 feet) => Move(pilot => pilot.GoTo(feet));

    public IEnumerable Face(string name) => Move(pilot => pilot.Face(runtime.ObjectNamed(name)));

    /// <summary>Goes there and presses the key, when the ray has had time to find it.</summary>
    public IEnumerable Use(SceneObject thing) => Move(_ => thing.Get<BackpackItem>() is null ? Array.Empty<object>() : this.MakeRoom())
        .Then(() => Move(pilot => pilot.GoTo(thing).Then(() => pilot.Face(thing))))
        .Then(() => Wait(0.3f)).Then(() => Press(Key.E)).Then(() => Wait(0.3f));

    /// <summary>Of an anchor, what stands on it.</summary>
    public IEnumerable Use(string name) =>
        Move(_ => Use(runtime.ObjectNamed(name).GetInChildren<IInteractable>()?.Object ?? runtime.ObjectNamed(name)));

    /// <summary>Picks up the nearest thing of that name that lies about, if there is one. A duck that has its seat comes last.</summary>
    public IEnumerable Take(string name) => Move(pilot =>
    {
        var seated = runtime.Scenes.Active.GetAll<WashstandPlacement>().ConvertAll(seat => seat.PlacedDuck?.Object);
        return runtime.Scenes.Active.GetAll<WorldItem>()
            .Select(item => item.Object).Where(thing => thing.Name == name && thing != runtime.Need<PlayerInteractSystem>().ItemInHands)
            .MinBy(thing => (seated.Contains(thing), Vector3.Distance(thing.Position, pilot.Controls.Feet))) is { } nearest
                ? Use(nearest).Then(() => Wait(0.8f))
                : Wait(0);
    });

    /// <summary>Throws the thing in hand at the player's feet.</summary>
    public IEnumerable PutDown() =>
        Move(pilot => pilot.Face(pilot.Controls.Feet + runtime.Need<PlayerControllerNew>().Object.Forward * 0.5f))
        .Then(() => Press(Key.MouseRight)).Then(() => Wait(1));

    public IEnumerable Press(Key key, float seconds = 0) => runtime.FramesOfPress(key, seconds);

    public IEnumerable Wait(float seconds) => runtime.FramesFor(seconds);

    /// <summary>Any other move, made up when its turn has come.</summary>
    public IEnumerable Move(Func<Pilot, IEnumerable> move)
    {
        foreach (var frame in move(Pilot.Of(runtime)))
            yield return frame;
    }

    public IMinigamePlayer? RunningMinigame() => _minigames.Find(game => game.IsRunning(runtime));

    /// <summary>Waits for a mini-game to begin, and plays it to its end.</summary>
    public IEnumerable WinMinigame() => WinMinigame(new Hands(runtime, holdPad: false));

    /// <inheritdoc cref="WinMinigame()"/>
    public IEnumerable WinMinigame(Hands hands)
    {
        var end = runtime.Clock.RealTime + 10;
        while (RunningMinigame() is null)
            yield return runtime.Clock.RealTime < end ? null : throw new ScriptException("no mini-game is running");

        var game = RunningMinigame()!;
        end = runtime.Clock.RealTime + LongestMinigame;
        while (game.IsRunning(runtime))
        {
            // A window may lie over the game, say the settings, or the shop that they lead to: the game stands still until it is closed.
            var isCovered = IsCovered();
            var moves = (isCovered ? this.Dismiss() : game.Play(hands)).Then(() => Wait(0.1f)).Cast<object?>();
            foreach (var frame in moves.TakeWhile(_ => game.IsRunning(runtime) && IsCovered() == isCovered))
                yield return runtime.Clock.RealTime < end ? frame : throw new ScriptException($"{game.GetType().Name} comes to no end");
        }

        hands.LetGo();
        ReleaseKeys();

        bool IsCovered() =>
            runtime.Need<IWindowHandler>() is var windows
                && (windows.IsOpen(WindowType.ConfirmationPopup) || windows.IsOpen(WindowType.SettingsPopup) || windows.IsOpen(WindowType.Shop));
    }

    /// <summary>A move that may fail, without ending the moves after it.</summary>
    public IEnumerable Attempt(IEnumerable move, Action<string> failed)
    {
        using var frames = move.Cast<object?>().GetEnumerator();
        while (TryStep(frames, failed))
            yield return frames.Current;
        ReleaseKeys();
    }

    /// <summary>Sits out talks and films, wins mini-games, and closes windows, until the player may move and the condition holds.</summary>
    public IEnumerable Settle(Func<bool>? condition = null)
    {
        var end = runtime.Clock.RealTime + LongestWait;
        while (RunningMinigame() is not null || ReadyCondition.Hindrance(runtime) is not null || condition?.Invoke() == false)
        {
            if (RunningMinigame() is not null)
            {
                foreach (var frame in WinMinigame())
                    yield return frame;
                end = runtime.Clock.RealTime + LongestWait;
                continue;
            }

            if (runtime.IsPlayerCaught)
            {
                var feet = Pilot.Of(runtime).Controls.Feet;
                _siege = Vector3.Distance(feet, _siege.Feet) < Corner ? (feet, _siege.Catches + 1) : (feet, 1);
                var givesUp = _siege.Catches % CatchesBeforeGivingUp == 0;
                runtime.Log.Info($"Catch {++Catches} of the test player, at {feet:F1}{(givesUp ? ", where he gives up" : "")}.");
                foreach (var frame in runtime.GetFree(givesUp).Then(() => Attempt(Move(Flee), static _ => { })))
                    yield return frame;
                continue;
            }

            if (runtime.Clock.RealTime > end)
                throw new ScriptException(ReadyCondition.Hindrance(runtime) ?? "no task becomes active");

            var windows = runtime.Need<IWindowHandler>();
            var frames = windows.IsOpen(WindowType.LoadingWindow) ? Press(Key.Space).Then(() => Wait(0.5f))
                : windows.HasModalWindows() ? this.Dismiss() : Wait(0.2f);
            foreach (var frame in frames)
                yield return frame;
        }
    }

    /// <summary>Away from the dazed enemy who catches him here again and again. In the open that would only call for the next chase.</summary>
    private IEnumerable Flee(Pilot pilot) =>
        _siege.Catches >= CatchesBeforeFleeing && runtime.Find<NpcLevelSpawner>()?.Neighbor is { State: EnemyState.Stunned } neighbor
            && pilot.Map.PlaceNear(pilot.Controls.Feet) is { } start
            && pilot.Map.Spread(start).FirstOrDefault(step => neighbor.DistanceTo(step.Place.Feet) > Headstart).Place is { } refuge
                ? pilot.GoTo(refuge.Feet)
                : Wait(0);

    /// <summary>That of the goal's quest. While that is locked: the last of its giver's earlier quests, else the story's first.</summary>
    private TaskId NextFor(TaskId goal)
    {
        // The journal doesn't list a task that can be repeated in a completed quest.
        if (runtime.StatusOf(goal) == TaskStatus.Active)
            return goal;

        var (catalogue, active) = (runtime.Need<QuestViewDataBase>(), runtime.ActiveTasks());
        var quest = catalogue.QuestOf(goal) ?? throw new ScriptException($"no quest has the task {goal}");
        if (runtime.Need<QuestStatusHolder>().GetOrDefault(quest.id) != QuestStatus.None)
            return active.Find(task => quest.GetTask(task) is not null);

        var earlier = active.FindAll(task => catalogue.GreaterThan(goal, task));
        return earlier.FindAll(task => catalogue.QuestOf(task)!.npcType == quest.npcType) is [.., var own] ? own : earlier.FirstOrDefault();
    }

    internal IEnumerable[] MovesOf(TaskId task) =>
        GameScripts.All<ISolutions>().Select(quest => quest.For(this).GetValueOrDefault(task)).FirstOrDefault(moves => moves is not null)
        ?? throw new ScriptException($"nobody has written down how {task} is played");

    // A move that fails only ends this try, and so does a catch, whatever the player is waiting for.
    private IEnumerable WhileActive(TaskId task, IEnumerable[] moves, Action<string> failed)
    {
        using var frames = moves.Prepend(this.MakeRoom()).Append(Wait(1)).SelectMany(move => move.Cast<object?>()).GetEnumerator();
        while (runtime.StatusOf(task) == TaskStatus.Active && !runtime.IsPlayerCaught && TryStep(frames, failed))
            yield return frames.Current;
        ReleaseKeys();
    }

    private void ReleaseKeys()
    {
        foreach (var key in new[] { Key.W, Key.E, Key.Space, Key.MouseLeft, Key.MouseRight })
            runtime.Input.FeedKey(key, isDown: false);
    }

    private static bool TryStep(IEnumerator frames, Action<string> failed)
    {
        try
        {
            return frames.MoveNext();
        }
        catch (ScriptException failure)
        {
            failed(failure.Message);
            return false;
        }
    }
}
