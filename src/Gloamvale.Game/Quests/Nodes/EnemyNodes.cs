/*
 * Quest nodes that ask about the level's enemies and steer them. Those for the neighbour and the
 * policeman take them from NpcLevelSpawner when they run, since either may be absent; others act
 * on an AI wired to an input. Value nodes work out their answer on each read, actions make their
 * calls and are done, and the awaited ones play short scenes whose delays are tied to the graph's
 * token.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Blocker;

namespace Gloamvale.Game.Quests.Nodes;

public sealed class GetNeighbourNode : CallableFunctionNode<BaseAI?>
{
    [Inject] private readonly NpcLevelSpawner _enemies = null!;

    protected override BaseAI? Invoke() => _enemies.Neighbor;
}

public sealed class GetPolicemanNode : CallableFunctionNode<BaseAI?>
{
    [Inject] private readonly NpcLevelSpawner _enemies = null!;

    protected override BaseAI? Invoke() => _enemies.Policeman;
}

public sealed class AIHasStateNode : CallableFunctionNode<EnemyState>
{
    public required Value<BaseAI?> AI { get; init; }

    /// <summary>
    /// A missing AI reads as None, just like one whose state is None, so the two can't be told
    /// apart here.
    /// </summary>
    protected override EnemyState Invoke() => AI.Read().OrNull()?.State ?? EnemyState.None;
}

/// <summary>The neighbour or the policeman is after the player, or has caught him.</summary>
public sealed class IsChasedNode : CallableFunctionNode<bool>
{
    [Inject] private readonly PlayerStateHolder _player = null!;
    /// <summary>
    /// Optional, so that the node also works where no spawner is bound; then only being caught
    /// counts.
    /// </summary>
    [Inject(Optional = true)] private readonly NpcLevelSpawner? _enemies = null;

    protected override bool Invoke() =>
        _player.HasState(PlayerState.IsCaught) || IsAfterHim(_enemies?.Neighbor) || IsAfterHim(_enemies?.Policeman);

    /// <summary>
    /// An inactive man doesn't count. ChasePlayer and Catch are enough alone, while Jumping counts
    /// only with IsChasing set.
    /// </summary>
    private static bool IsAfterHim(Man? man) => man is { Object.IsActive: true }
        and ({ State: EnemyState.ChasePlayer or EnemyState.Catch } or { State: EnemyState.Jumping, IsChasing: true });
}

/// <summary>The neighbour comes if he would for a loud noise.</summary>
public sealed class MoveNeighbourToNoise : ActionNode
{
    private const int Loud = 3;

    [Inject] private readonly NpcLevelSpawner _enemies = null!;

    public required Value<Vector3> NoisePosition { get; init; }

    protected override void Run(ref Flow flow) => _enemies.Neighbor?.StartWalkToNoise(NoisePosition.Read(), Loud);
}

/// <summary>An enemy who is chasing the player stays where he is.</summary>
public abstract class TeleportNode(Func<NpcLevelSpawner, Man?> choose) : ActionNode
{
    [Inject] private readonly NpcLevelSpawner _enemies = null!;

    public required Value<Vector3> Position { get; init; }

    /// <summary>Angles in degrees.</summary>
    public Value<Vector3> Rotation { get; init; } = Vector3.Zero;

    /// <summary>
    /// Does nothing when the choice gives null, as in a level without that enemy.
    /// </summary>
    protected override void Run(ref Flow flow) => choose(_enemies)?.Teleport(Position.Read(), Rotations.FromAngles(Rotation.Read()));
}

public sealed class TeleportNeighbourNode() : TeleportNode(enemies => enemies.Neighbor);

public sealed class TeleportPolicemanNode() : TeleportNode(enemies => enemies.Policeman);

/// <summary>The neighbour appears at once at the position and grabs at the target; after the delay he walks to it.</summary>
public sealed class TutorialNeighborCatchAnimationNode : AwaitedNode
{
    [Inject] private readonly NpcLevelSpawner _enemies = null!;

    public required Value<Vector3> Position { get; init; }

    public required Value<SceneObject> Target { get; init; }

    public Value<float> Delay { get; init; } = 0;

    protected override async Task RunAsync(Flow flow)
    {
        var (neighbor, target) = (_enemies.Neighbor ?? throw new GraphException("The level has no neighbour."), Target.Read());
        // The AI is enabled for the reset to None and then disabled, so that it doesn't steer him
        // while he stands and grabs. It is enabled again only just before he walks.
        neighbor.Object.IsActive = true;
        neighbor.DisableNeighborAI(false);
        neighbor.SetState<NoneState>(EnemyState.None);
        neighbor.DisableNeighborAI(true);
        neighbor.SetPositionAndRotation(Position.Read(), Rotations.Looking((target.Position - Position.Read()).Flat()));
        neighbor.Halt(AnimState.Catch);
        await Runtime.Scheduler.Delay(Delay.Read(), Graph.Token);
        neighbor.DisableNeighborAI(false);
        // The target's position is read again here, so he walks to where it is after the delay,
        // not to where he grabbed.
        neighbor.WalkToDestination(target.Position);
    }
}

/// <summary>Waits until a player whom the neighbour has caught looks him in the face, or is free again.</summary>
public sealed class SeeCatcherNode : AwaitedNode
{
    private const float GloatSeconds = 0.2f;
    /// <summary>
    /// In degrees and exclusive: 24 off the line of sight is still facing him, 25 is not.
    /// </summary>
    private const float FaceToFace = 25;

    [Inject] private readonly NpcLevelSpawner _enemies = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;

    protected override async Task RunAsync(Flow flow)
    {
        // Asks the spawner for the neighbour on each check, so the wait also ends when he is gone
        // or has left Catch. The short delay after it runs in either case.
        await Runtime.Scheduler.Until(() => _enemies.Neighbor is not { State: EnemyState.Catch } neighbor
            || IsFacing(neighbor), Graph.Token);
        await Runtime.Scheduler.Delay(GloatSeconds, Graph.Token);
    }

    private bool IsFacing(Neighbor neighbor)
    {
        var eye = _player.MainCameraContainer;
        return Rotations.Between(neighbor.RootSpewEffect.Position - eye.Position, eye.Forward) < FaceToFace;
    }
}

/// <summary>
/// For the tutorial: the neighbour puts the player whom he holds down at one place and goes back to
/// another. There is no offer to buy a second chance.
/// </summary>
public sealed class PutPlayerOutNode : AwaitedNode
{
    private const float FadeSeconds = 0.25f;

    [Inject] private readonly NpcLevelSpawner _enemies = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly IWindowHandler _windows = null!;

    public required Value<SceneObject> Place { get; init; }

    public required Value<SceneObject> Post { get; init; }

    protected override async Task RunAsync(Flow flow)
    {
        // Without a neighbour the player isn't moved either, and no fade is shown.
        if (_enemies.Neighbor is not { } neighbor)
            return;

        // Each fade is waited out before the next step, so that both are moved while the screen is
        // covered, and the window closes only after it has cleared.
        await Fade(ScreenBlocker.Type.FadeIn);
        neighbor.LetGo();
        neighbor.Teleport(Post.Read().Position, Post.Read().Rotation);
        _player.SetPositionAndRotation(Place.Read().Position, Place.Read().Rotation);
        await Fade(ScreenBlocker.Type.FadeOut);
        _windows.CloseWindow(WindowType.ScreenBlocker);
    }

    private async Task Fade(ScreenBlocker.Type type)
    {
        // Nothing is reported back from the window: the wait matches the fade because both use
        // FadeSeconds.
        _windows.OpenWindow(WindowType.ScreenBlocker, new ScreenBlocker.OpenData(type, null) { Duration = FadeSeconds });
        await Runtime.Scheduler.Delay(FadeSeconds, Graph.Token);
    }
}

public sealed class SetPatrolPointSetNode : ActionNode
{
    private IReadOnlyList<NpcSpawnData> _spawnData = [];

    public required Value<BaseAI?> Target { get; init; }

    /// <summary>From 1.</summary>
    public Value<int> Index { get; init; } = 1;

    /// <summary>
    /// The list is chosen once, at injection; a later change of isTutorialActive doesn't switch it.
    /// </summary>
    [Inject]
    public void Construct(NpcLevelSpawnData data, GlobalDataHolder global) =>
        _spawnData = global.Data.isTutorialActive ? data.TutorialNpcData : data.NormalNpcData;

    protected override void Run(ref Flow flow)
    {
        // A null target is skipped. Index 2 picks the second set, at position 1. An index below 1
        // or past the last set throws, and so does First when no entry has the enemy's name.
        if (Target.Read() is { } enemy)
            enemy.SetPatrolPoints(
                _spawnData.First(entry => entry.TemplateName == enemy.Name).PatrolPointSets[Index.Read() - 1].PatrolPoints);
    }
}

/// <summary>The flow goes on even if the enemy's state forbids a chase.</summary>
public sealed class StartChasePlayer : ActionNode
{
    public required Value<BaseAI?> Target { get; init; }

    /// <summary>
    /// An AI that isn't a Man is passed over like a missing one.
    /// </summary>
    protected override void Run(ref Flow flow) => (Target.Read() as Man)?.Chase();
}
