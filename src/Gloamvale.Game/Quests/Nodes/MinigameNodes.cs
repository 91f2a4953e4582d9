/*
 * Starts mini-games from a quest graph and turns their endings into flows. Window games go through
 * MinigamesMediator with a data provider, which StartMinigameNode also hands out through GameData
 * so that MinigameStatusProviderNode can listen to its events. Games played in the level are
 * resolved from the container as a facade, and a single node both starts them and reports the win
 * or the loss. Two smaller nodes stand beside these: one waits for a checkpoint to spawn, the
 * other only lets the flow through.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Graphs.Tools;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Minigames.Bugs;
using Gloamvale.Game.Minigames.Catapult.Level;
using Gloamvale.Game.Minigames.Dendroid;
using Gloamvale.Game.Minigames.Lever;
using Gloamvale.Game.Minigames.Robocat;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Quests.Nodes;

/// <summary>Opens a mini-game that is a window.</summary>
public sealed class StartMinigameNode(WindowType windowType) : FlowNode, IFlowTarget, IFlowSource
{
    [Inject] private readonly MinigamesMediator _minigames = null!;
    private IMinigameDataProvider? _minigameData;

    public FlowInput In => FlowIn(
        _ =>
        {
            // A missing input and one that gives null both lead to fresh data. It is stored before
            // the start, so GameData hands out the very object that the game was given.
            _minigameData = MinigameDataProvider?.Read() ?? new MinigameData();
            _minigames.StartMiniGame(windowType, _minigameData);
            GameStarted.Call();
        },
        "StartMinigame");

    /// <summary>With an empty flow.</summary>
    public FlowOutput GameStarted => FlowOut();

    public Value<IMinigameDataProvider>? MinigameDataProvider { get; init; }

    /// <summary>
    /// Read when asked for, so it gives the provider of the latest start and is only meaningful
    /// after In has run.
    /// </summary>
    public Value<IMinigameDataProvider> GameData => ValueOut(() => _minigameData!);

    public override string Title => $"Start Minigame: {windowType}";

    FlowOutput IFlowSource.Out => GameStarted;
}

/// <summary>Reports the first outcome of a window mini-game, with an empty flow.</summary>
public sealed class MinigameStatusProviderNode : ListeningNode, IFlowSource
{
    public FlowOutput OnMinigameComplete => FlowOut();

    public FlowOutput OnMinigameClosed => FlowOut();

    public FlowOutput OnMinigameFailed => FlowOut();

    public required Value<IMinigameDataProvider> MinigameDataProvider { get; init; }

    FlowOutput IFlowSource.Out => OnMinigameComplete;

    protected override Action Listen(Flow flow)
    {
        var provider = MinigameDataProvider.Read();
        // With a null provider nothing is subscribed, and none of the three outputs is called.
        provider?.OnComplete += Complete;
        provider?.OnGameClosed += Closed;
        provider?.OnFailed += Failed;
        return () =>
        {
            provider?.OnComplete -= Complete;
            provider?.OnGameClosed -= Closed;
            provider?.OnFailed -= Failed;
        };
    }

    private void Complete() => Report(OnMinigameComplete);

    private void Closed() => Report(OnMinigameClosed);

    private void Failed() => Report(OnMinigameFailed);

    private void Report(FlowOutput outcome)
    {
        // Ends the listening before the output is called, so events raised by the nodes that
        // follow find this node already stopped.
        OnStop();
        outcome.Call();
    }
}

/// <summary>
/// Starts a mini-game that is played in the level. One that the player leaves ends the flow, and so does one that was won when the level
/// is left: its mark is there at the next load. The level needs only its facade.
/// </summary>
public sealed class StartFacadeMinigameNode : FlowNode, IFlowTarget, IFlowSource, ICheckedNode
{
    [Inject] private readonly Container _container = null!;
    [Inject] private readonly SceneController _scenes = null!;

    public enum Type
    {
        None = 0,
        Dendroid = 1,
        Robocat = 2,
        Lever = 3,
        Bugs = 4,
        Catapult = 5,
    }

    [Port("Type")]
    public required Value<Type> Game { get; init; }

    public FlowOutput Win => FlowOut();

    public FlowOutput Lose => FlowOut();

    public FlowInput In => FlowIn(flow =>
    {
        var facade = (IMinigameFacade)_container.Resolve(FacadeOf(Game.Read()));
        // Subscribed before the start, so that a game which ends at once is still heard.
        facade.EndGameEvent += OnEnd;
        // Not awaited: the flow goes on only through Win or Lose, and a failure of the start goes
        // to the log.
        facade.StartGame().Forget(Runtime.Log);

        void OnEnd(EndGameReason reason)
        {
            // Each start adds its own handler, which takes itself off at the first ending, so a
            // later game does not call the outputs with this old flow.
            facade.EndGameEvent -= OnEnd;
            // The pattern "Win or Lose" is complete before && applies, so the scene check holds
            // for both: a win during a change of scene calls nothing, just as a loss does. Any
            // other reason calls nothing either.
            if (reason is EndGameReason.Win or EndGameReason.Lose && !_scenes.IsChangingScene)
                (reason == EndGameReason.Win ? Win : Lose).Call(flow);
        }
    });

    FlowOutput IFlowSource.Out => Win;

    /// <summary>
    /// Only a typed-in game can be checked, since a computed one is not known until the graph runs.
    /// </summary>
    public IEnumerable<string> MistakesIn(Scene scene) =>
        Game.IsTypedIn && FacadeOf(Game.Read()) is var facade && !scene.Container.Has(facade)
            ? [$"needs {facade.Name}, which is not bound"]
            : [];

    /// <summary>
    /// Shared by the start and the check, so both mean the same facade. A new member of Type needs
    /// an arm here; None and undefined numbers throw.
    /// </summary>
    private static System.Type FacadeOf(Type game) => game switch
    {
        Type.Dendroid => typeof(MiniDendroidFacade),
        Type.Robocat => typeof(MinigameRobocatFacade),
        Type.Lever => typeof(MinigameLeverFacade),
        Type.Bugs => typeof(MinigameBugsFacade),
        Type.Catapult => typeof(MiniGameCatapultFacade),
        _ => throw new ArgumentOutOfRangeException(nameof(game), game, null),
    };
}

public sealed class SpawnDendroidCheckPointNode : AwaitedNode
{
    [Inject] private readonly MiniDendroidSpawner _spawner = null!;

    protected override Task RunAsync(Flow flow) => _spawner.SpawnCheckpoint();
}

/// <summary>Passes the flow on.</summary>
public sealed class ReturnToPoolPickedUpGearsNode : ActionNode
{
    public Value<string> PropertyName { get; init; } = "";

    protected override void Run(ref Flow flow)
    {
    }
}
