/*
 * Lets quest graphs read and steer the player. The short action nodes write saved player data, set
 * a state, stop the player or animate the crouch button. PlayerLookAtNode is the long-running one:
 * it holds control back while body and camera turn, then gives it back. The raycaster node and the
 * carry animation node pass player events on as flows and take their handlers off again
 * themselves.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Hud;

namespace Gloamvale.Game.Quests.Nodes;

public sealed class SetPlayerSpawnPointNode : ActionNode
{
    [Inject] private readonly PlayerDataHolder _player = null!;

    public required Value<PlayerSpawnPointType> SpawnPoint { get; init; }

    protected override void Run(ref Flow flow) => _player.Data.rememberedSpawnPoint = SpawnPoint.Read();
}

/// <summary>The count only grows, unless it is to be replaced.</summary>
public sealed class SetPlayerAvailableLevels : ActionNode
{
    [Inject] private readonly PlayerDataHolder _player = null!;

    public required Value<int> LevelCount { get; init; }

    public Value<bool> ReplaceCount { get; init; } = false;

    /// <summary>
    /// The floor is the saved count, or 0 when replacing. With 3 saved and an input of 2, the
    /// result is Max(2, 3) = 3; with ReplaceCount it is Max(2, 0) = 2. A negative input therefore
    /// never lowers the count below 0.
    /// </summary>
    protected override void Run(ref Flow flow) =>
        _player.Data.availableLevelsCount = Math.Max(LevelCount.Read(), ReplaceCount.Read() ? 0 : _player.Data.availableLevelsCount);
}

public sealed class SetPlayerState : ActionNode
{
    [Inject] private readonly PlayerStateHolder _player = null!;

    public required Value<PlayerState> State { get; init; }

    public required Value<bool> Value { get; init; }

    protected override void Run(ref Flow flow) => _player.SetState(State.Read(), Value.Read());
}

public sealed class StopPlayerNode : ActionNode
{
    [Inject] private readonly PlayerControllerNew _player = null!;

    protected override void Run(ref Flow flow) => _player.StopPlayer();
}

public sealed class AnimateCrouchButtonNode : ActionNode
{
    [Inject] private readonly HudHandler _hud = null!;

    public required Value<bool> Value { get; init; }

    protected override void Run(ref Flow flow) => _hud.SitAnimate(Value.Read());
}

/// <summary>Turns the player's view to a target, and takes his control away meanwhile.</summary>
public sealed class PlayerLookAtNode : AwaitedNode
{
    [Inject] private readonly PlayerStateHolder _state = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;

    public required Value<SceneObject> Target { get; init; }

    public Value<float> SecondsPerDegree { get; init; } = 0.02f;

    protected override async Task RunAsync(Flow flow)
    {
        var (body, eye, token) = (_player.Object, _player.View.MainCamera, Graph.Token);
        // Measured from the camera and not from the body, so that the pitch is right for the
        // height of the eye.
        var look = Rotations.Looking(Target.Read().Position - eye.Position);
        // The time grows with the angle to cover, which keeps the turning speed even: 90 degrees
        // at the default 0.02 take 1.8 seconds.
        var (angles, seconds) = (Rotations.ToAngles(look), Rotations.Between(look, body.Rotation) * SecondsPerDegree.Read());
        // Remembered so that a block on control which was there before the turn is not lifted at
        // its end.
        var wasDisabled = _state.HasState(PlayerState.IsControlDisabled);
        _state.SetState(PlayerState.IsControlDisabled, true);
        // The look is split in two: the body takes only the yaw and stays upright, the camera
        // takes only the pitch. Both parts get the same duration, so they arrive together.
        var turn = Runtime.Tweens.Sequence(body)
            .Then(body.RotateTo(Rotations.FromAngles(0, angles.Y), seconds)).With(eye.RotateLocalTo(new Vector3(angles.X, 0, 0), seconds));
        // Ties the tween to the life of the graph: cancelling the token stops the turn. The
        // registration is dropped once the await is over.
        using (token.Register(turn.Stop))
            await turn;
        _player.View.RestoreLocalRotation();
        // Control comes back only if it was free before and the player is not caught now; a catch
        // during the turn keeps it disabled.
        _state.SetState(PlayerState.IsControlDisabled, wasDisabled || _state.HasState(PlayerState.IsCaught));
    }
}

public sealed class PlayerRaycasterNode : ListeningNode, IFlowSource
{
    [Inject] private readonly PlayerRaycaster _raycaster = null!;

    public FlowOutput OnTargetFound => FlowOut("On Target Found");

    public FlowOutput OnTargetLost => FlowOut("On Target Lost");

    /// <summary>
    /// Asks the raycaster at the moment of reading, so a node that reads it late gets the target of
    /// that time and not the one that raised the event.
    /// </summary>
    public Value<SceneObject?> FoundTarget => ValueOut(() => _raycaster.FoundTarget);

    FlowOutput IFlowSource.Out => OnTargetFound;

    /// <summary>
    /// Both handlers call their output with the flow that began the listening. They are local
    /// functions over that flow, so the returned action must remove these same two.
    /// </summary>
    protected override Action Listen(Flow flow)
    {
        _raycaster.OnTarget += Found;
        _raycaster.OffTarget += Lost;
        return () =>
        {
            _raycaster.OnTarget -= Found;
            _raycaster.OffTarget -= Lost;
        };

        void Found() => OnTargetFound.Call(flow);
        void Lost() => OnTargetLost.Call(flow);
    }
}

public sealed class CarryInteractAnimation : ActionNode
{
    [Inject] private readonly PlayerControllerNew _player = null!;

    public Value<TypeCarryAnimation> TypeCarryAnim { get; init; } = TypeCarryAnimation.Default;

    public FlowOutput MiddleAnimation => FlowOut();

    protected override void Run(ref Flow flow)
    {
        var events = _player.Settings.PlayerAnimationEventReceiver;
        // Subscribed before the animation is started, so that its middle cannot be missed. Run
        // itself does not wait for it.
        events.MidCarryInteractAnimEvent += OnMiddle;
        _player.Animation.OnCarryInteract(TypeCarryAnim.Read());

        void OnMiddle()
        {
            // Works once: without this, every later carry animation would call this output again.
            events.MidCarryInteractAnimEvent -= OnMiddle;
            MiddleAnimation.Call();
        }
    }
}
