using Gloamvale.Game.Core;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;
using Gloamvale.Scripting.Conditions;

namespace Gloamvale.Scripting.Piloting;

/// <summary>
/// Plays a level's player by keys and mouse alone. Each action returns its frames, as a command of a script does, and fails with a
/// <see cref="ScriptException"/>.
/// </summary>
public sealed class Pilot
{
    private const int MostMishaps = 12;
    private const int MostPlans = 100;
    private const float LongestHindrance = 30;
    private const float OpeningDistance = 0.9f;

    /// <summary>If the story takes over this near the goal, the walk hasn't failed.</summary>
    private const float AsGoodAsThere = 2;

    private static readonly object ShortFrame = Clock.FixedStep;

    private readonly Scene _scene;
    private readonly Legs _legs;

    public Pilot(Scene scene, IReadOnlyList<IWayOpener> openers)
    {
        var player = scene.Runtime.Need<PlayerControllerNew>();
        _scene = scene;
        Controls = new StoryControls(player, scene.Container.Resolve<IPlayerStateReader>());
        Terrain = new Terrain(player.Object, player.MovementSettings.GroundLayer, openers);
        Map = new WalkMap(Terrain);
        _legs = new Legs(Controls, Terrain, Runtime.Clock);
    }

    public Runtime Runtime => _scene.Runtime;

    public StoryControls Controls { get; }

    public Terrain Terrain { get; }

    public WalkMap Map { get; }

    private bool IsHindered => _scene.Token.IsCancellationRequested || ReadyCondition.Hindrance(Runtime) is not null;

    /// <summary>The pilot of the active scene, which keeps what it has found out about the scene.</summary>
    public static Pilot Of(Runtime runtime)
    {
        var scene = runtime.Scenes.Active;
        if (!scene.Container.Has<Pilot>())
            scene.Container.BindInstance(new Pilot(scene, GameScripts.All<IWayOpener>()));
        return scene.Container.Resolve<Pilot>();
    }

    public IEnumerable GoTo(Vector3 feet) => GoTo(() => Goal.At(feet, Runtime.Physics));

    /// <inheritdoc cref="Goal.Of"/>
    public IEnumerable GoTo(SceneObject target) => GoTo(() => Goal.Of(target, Terrain));

    /// <param name="goalNow">Asked before every plan, since the goal may move.</param>
    /// <param name="comfort">Below 1 the way climbs and drops more readily.</param>
    public IEnumerable GoTo(Func<Goal> goalNow, float comfort = 1)
    {
        try
        {
            foreach (var _ in Travel(new Trip(goalNow, comfort)))
                yield return ShortFrame;
        }
        finally
        {
            Controls.Halt();
        }

        yield return ShortFrame;
    }

    public IEnumerable Face(Vector3 point) => Face(() => point);

    /// <summary>Aims at a part of it within reach, else at one in sight, else at its middle.</summary>
    public IEnumerable Face(SceneObject target) => Face(() => Goal.AimPoints(target)
        .MinBy(aim => Goal.Sight(Controls.Eye, aim, target) switch { <= Const.PlayerRaycastLength => 0, not null => 1, null => 2 }));

    /// <summary>Goes to it, faces it and presses the key for using things.</summary>
    public IEnumerable Use(SceneObject target) => GoTo(target).Then(() => Face(target)).Then(() => Runtime.FramesOfPress(Key.E));

    private IEnumerable Face(Func<Vector3> point)
    {
        // So he has come to a halt, and follows what still moves.
        const int Frames = 12;

        foreach (var frame in UntilFree())
            yield return frame;
        for (var frame = 0; frame < Frames; frame++)
        {
            Controls.Look(point() - Controls.Eye);
            yield return ShortFrame;
        }

        if (!IsHindered && Controls.Look(point() - Controls.Eye) is > 3 and var miss)
            throw new ScriptException($"the player can't turn that far, and looks {miss:F0}° past it");
    }

    private IEnumerable UntilFree() => Runtime.FramesUntil(
        new ScriptCondition(
            () => _scene.Token.IsCancellationRequested ? throw new ScriptException("the level has ended")
                : Controls.IsCaught ? throw new ScriptException("the player is caught")
                : !IsHindered,
            () => ReadyCondition.Hindrance(Runtime)!),
        LongestHindrance);

    private IEnumerable Travel(Trip trip)
    {
        for (var plans = 0; plans < MostPlans && trip.Failed.Count < MostMishaps; plans++)
        {
            foreach (var frame in UntilFree().Then(UntilLanded).Then(Wriggle))
                yield return frame;

            Map.Refresh();
            var goal = trip.GoalNow();
            var start = Map.PlaceNear(Controls.Feet) ?? throw new ScriptException($"the player is wedged in at {Controls.Feet:F2}");
            var way = WayTo(goal) ?? (goal.AtAStretch is { } further ? WayTo(goal = further) : null) ?? throw NoWay(goal, start, trip);
            var isLast = way.Count == 0;
            foreach (var frame in isLast ? Arrive(goal, start) : Follow(way, trip))
            {
                yield return frame;
                if (!IsHindered)
                    continue;

                Controls.Halt();
                isLast = !Controls.IsCaught && (goal.IsMetAt(trip.LastFeet) || Vector3.Distance(trip.LastFeet, goal.Point) < AsGoodAsThere);
                break;
            }

            if (isLast)
                yield break;

            List<Move>? WayTo(Goal end) => Map.WayTo(end, start, trip.Comfort, trip.Failed);
        }

        throw new ScriptException($"the player gets no further than {Controls.Feet:F2}{trip.FirstFailure}");
    }

    /// <summary>Out of a nook that is too tight for the map.</summary>
    private IEnumerable Wriggle()
    {
        Map.Refresh();
        for (var turn = 0; turn < 16 && Map.PlaceNear(Controls.Feet) is null; turn++)
        {
            if (turn >= 8)
                Controls.Tap(Key.Space);
            for (var frame = 0; frame < 25; frame++)
            {
                Controls.Head(Vector3.Transform(Vector3.UnitZ, Rotations.FromAngles(0, turn * 135)));
                yield return null;
            }

            foreach (var frame in UntilLanded())
                yield return frame;
        }
    }

    private IEnumerable UntilLanded()
    {
        Controls.Halt();
        for (var end = Runtime.Clock.RealTime + 3; !Controls.IsGrounded && Runtime.Clock.RealTime < end;)
            yield return null;
    }

    /// <summary>Ends early when a new plan is needed: after a move that failed, or an obstacle that was opened.</summary>
    private IEnumerable Follow(List<Move> way, Trip trip)
    {
        for (var next = 0; next < way.Count; next++)
        {
            var first = next;
            var move = way[next = _legs.CutShort(way, first)];

            // The map knows a move only from its own start.
            var approach = first == next && (first == 0 || move.Gait == Gait.Jump) ? move.From.Feet : Controls.Feet;
            var posture = Controls.IsSitting ? Gait.Crouch : Gait.Walk;
            foreach (var frame in _legs.Go(approach, posture).Then(() => _legs.Go(move.To.Feet, move.Gait)))
            {
                trip.LastFeet = Controls.Feet;
                var height = move.Gait == Gait.Crouch ? Terrain.CrouchedHeight : PlayerTemplate.Height;
                if (Terrain.ObstacleBetween(Controls.Feet, move.To.Feet, height, OpeningDistance) is var (obstacle, opener))
                {
                    Controls.Halt();
                    foreach (var opening in opener.Open(obstacle, this))
                        yield return opening;
                    yield break;
                }

                yield return frame;
            }

            if (!_legs.IsAt(move.To.Feet))
            {
                trip.Failed.Add(way.GetRange(first, next - first + 1).MinBy(part => Vector3.Distance(part.From.Feet, Controls.Feet))!);
                yield break;
            }
        }
    }

    private IEnumerable Arrive(Goal goal, Place place)
    {
        var gait = Controls.IsSitting ? Gait.Crouch : Gait.Walk;
        var end = goal.IsExact && _legs.CanGoStraightTo(goal.Point) ? goal.Point : place.Feet;
        foreach (var frame in _legs.Go(end, gait))
            yield return frame;

        // Refused where there is no room for it.
        if (Controls.IsSitting)
            Controls.Tap(Key.C);
    }

    private ScriptException NoWay(Goal goal, Place start, Trip trip)
    {
        var nearest = Map.Spread(start).Select(step => step.Place.Feet).MinBy(feet => Vector3.DistanceSquared(feet, goal.Point));
        return new ScriptException($"no way leads from {start.Feet:F1} to {goal.Point:F1}, only to {nearest:F1}{trip.FirstFailure}");
    }

    private sealed record Trip(Func<Goal> GoalNow, float Comfort)
    {
        public HashSet<Move> Failed { get; } = [];

        /// <summary>Where the player was when he last had control.</summary>
        public Vector3 LastFeet { get; set; }

        public string FirstFailure => Failed.Count == 0 ? "" : $"; he got stuck in {Failed.First()}";
    }
}
