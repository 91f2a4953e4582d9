/*
 * Graph nodes that set or animate the local position or angles of an object, after an optional
 * delay. The animating ones hand a tween to Play and finish with it, while the setting ones wait
 * in WaitForDelay and then write the value directly.
 */
using Gloamvale.Engine.Graphs;

namespace Gloamvale.Game.World.Flows;

/// <summary>Moves its target, or else the graph's own object, in its parent's space.</summary>
public abstract class LocalPoseNode : AwaitedNode
{
    public Value<SceneObject>? Target { get; init; }

    public Value<float> Delay { get; init; } = 0;

    protected SceneObject Moved => Target?.Read().OrNull() ?? Agent;

    /// <summary>A tween that is cut short passes no flow on.</summary>
    protected async Task Play(Tween tween)
    {
        // The awaited tween yields false when it was cut short, and the exception turns that into
        // a cancelled run.
        if (!await tween.Delayed(Delay.Read()))
            throw new OperationCanceledException();
    }

    protected async Task WaitForDelay()
    {
        // Below a millisecond there is no wait at all, so with the default of 0 the pose is set
        // within the same call.
        if (Delay.Read() is >= 0.001f and var seconds)
            await Runtime.Scheduler.Delay(seconds, Graph.Token);
    }
}

public sealed class AnimateLocalPositionNode : LocalPoseNode
{
    public required Value<Vector3> Position { get; init; }

    public required Value<float> Duration { get; init; }

    /// <summary>
    /// Target, position and duration are read before the delay begins, so later changes to them
    /// don't count.
    /// </summary>
    protected override Task RunAsync(Flow flow) => Play(Moved.MoveLocalTo(Position.Read(), Duration.Read()));
}

public sealed class AnimateLocalRotationNode : LocalPoseNode
{
    public required Value<Vector3> Rotation { get; init; }

    public required Value<float> Duration { get; init; }

    protected override Task RunAsync(Flow flow) => Play(Moved.RotateLocalTo(Rotation.Read(), Duration.Read()));
}

public sealed class SetLocalPositionNode : LocalPoseNode
{
    public required Value<Vector3> Position { get; init; }

    protected override async Task RunAsync(Flow flow)
    {
        await WaitForDelay();
        // Target and position are read after the delay, so a change made meanwhile does count.
        Moved.LocalPosition = Position.Read();
    }
}

public sealed class SetLocalRotationNode : LocalPoseNode
{
    public required Value<Vector3> Rotation { get; init; }

    protected override async Task RunAsync(Flow flow)
    {
        await WaitForDelay();
        Moved.LocalAngles = Rotation.Read();
    }
}
