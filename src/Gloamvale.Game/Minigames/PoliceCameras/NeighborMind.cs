/*
 * Builds the behaviour tree that drives the neighbour during a camera run. The neighbour's handler
 * writes the room's glyphs, patrol points, hit point and wait to the blackboard under the names
 * below, then restarts the tree. The tree moves him and sets his state, and UntilFree holds a
 * branch until that state is None again. The private tasks at the end choose a spot before a glyph
 * and turn him.
 */
using Gloamvale.Engine.Behaviour;
using Gloamvale.Engine.Graphs;

namespace Gloamvale.Game.Minigames.PoliceCameras;

/// <summary>
/// The neighbour strolls and stands before glyphs until his patience ends, and then smashes the camera. A shock starts him over.
/// </summary>
internal static class NeighborMind
{
    public const string Glyphs = "Glyphs";
    public const string PatrolPoints = "PatrolPoints";
    public const string CameraHitPoint = "CameraHitPoint";
    public const string CameraHitWaitTime = "CameraHitWaitTime";
    public const string IsShocked = "IsShocked";

    // The speeds at which his feet don't slide in the clips.
    private const float WalkSpeed = 1.5f;
    private const float RunSpeed = 4.5f;

    public static BehaviourTree Of(PoliceCamerasNeighbor neighbor) => new("PoliceCamerasNeighbor", tree =>
    {
        var patrolPoints = tree.Variable<IReadOnlyList<SceneObject>>(PatrolPoints, []);
        var hitPoint = tree.Variable(CameraHitPoint, neighbor.Object);
        // Blocking and patrolling share this variable, since they take turns and each writes it
        // before moving.
        var movePoint = tree.Variable("MovePoint", neighbor.Object);

        var patrol = new SequenceTask(
            new DoTask(() => movePoint.Write(neighbor.Runtime.Random.Pick(patrolPoints.Read()))),
            Be(NeighborState.Patrol), new MoveToTask { Target = movePoint, Speed = WalkSpeed }, Be(NeighborState.Idle), new UntilFree());
        var block = new SequenceTask(
            new GetRandomGlyphBlockPoint(tree.Variable<IReadOnlyList<PoliceCamerasGlyphView>>(Glyphs, []), movePoint),
            Be(NeighborState.Run), new MoveToTask { Target = movePoint, Speed = RunSpeed },
            Be(NeighborState.BlockGlyph), new RotateLerp(movePoint), new WaitTask(4));
        // Each round tries one glyph and then one patrol point. The waits are fallbacks: without
        // them a room with no glyph left would fail the sequence before the patrol.
        var pastime = new RepeatTask(new SequenceTask(new SelectorTask(block, new WaitTask(0)), new SelectorTask(patrol, new WaitTask(1))));

        // The shocked branch is tried first. The other is one full round: the pastime repeats
        // without an end of its own, so the parallel task must end with its first child, the wait,
        // before he runs to the camera.
        return new RepeatTask(new SelectorTask(
            new WhileTask(tree.Variable(IsShocked, false), new UntilFree()),
            new SequenceTask(
                Be(NeighborState.None),
                new ParallelTask(new WaitTask(tree.Variable(CameraHitWaitTime, 0f)), pastime) { EndsWithFirst = true },
                Be(NeighborState.RunToCamera), new MoveToTask { Target = hitPoint, Speed = RunSpeed },
                Be(NeighborState.HitCamera), new RotateLerp(hitPoint), new UntilFree())));

        DoTask Be(NeighborState state) => new(() => neighbor.SetState(state), $"{state}");
    });

    /// <summary>
    /// The tree only watches here: None has to be set from outside this task, or the branch goes on
    /// waiting.
    /// </summary>
    private sealed class UntilFree : ActionTask<PoliceCamerasNeighbor>
    {
        protected override Status OnUpdate(float seconds) => Agent.State == NeighborState.None ? Status.Success : Status.Running;
    }

    private sealed class GetRandomGlyphBlockPoint(Value<IReadOnlyList<PoliceCamerasGlyphView>> glyphs, Variable<SceneObject> movePoint)
        : ActionTask<SceneObject>
    {
        protected override Status OnUpdate(float seconds)
        {
            // Glyphs that were collected meanwhile are gone.
            var blockable = glyphs.Read().Where(glyph => glyph is { IsLive: true, BlockPositions.Count: > 0 }).ToList();
            // Failure hands over to the fallback wait, and the round goes on with the patrol.
            if (blockable.Count == 0)
                return Status.Failure;

            var random = Agent.Runtime.Random;
            // The glyph is drawn first and then its position, so glyphs are equally likely however
            // many positions they have. With one position on A and three on B, A's comes up half
            // the time.
            movePoint.Write(random.Pick(random.Pick(blockable).BlockPositions));
            return Status.Success;
        }
    }

    private sealed class RotateLerp(Value<SceneObject> movePoint, float speed = 8) : ActionTask<SceneObject>
    {
        protected override Status OnUpdate(float seconds)
        {
            var wanted = movePoint.Read().Rotation;
            // A partial lerp only nears its goal, so a small remaining angle has to count as done.
            if (Rotations.Between(Agent.Rotation, wanted) <= 1)
                return Status.Success;

            // At speed 8 a step of 0.02 seconds covers 16% of what is left. From 0.125 seconds on,
            // the clamp makes it the whole turn instead of overshooting.
            Agent.Rotation = Quaternion.Lerp(Agent.Rotation, wanted, Maths.Clamp01(seconds * speed));
            return Status.Running;
        }
    }
}
