/*
 * Play loops until the match has an outcome: it waits while the player cannot act, takes the
 * controls of a new player object, and otherwise runs one Act after another. Act chooses between
 * the catapult and a walk, Target picks the goal, Go walks there and breaks off to shoot, and
 * LookOut fills the time when there is no way. They are nested iterators whose yields are passed
 * up frame by frame. Plans are kept short so that the choice is soon made anew. The helpers that
 * TakeControls builds must exist before Act runs.
 */
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Mode;
using Gloamvale.Game.Battle.Pickups;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Player.Movement;
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Scripting.Battle;

/// <summary>
/// Plays a match by keys and mouse: he carries apples home, or guards his team's where there is no
/// other, serves the catapult, and shoots at every enemy in sight.
/// </summary>
internal sealed class BattlePlayer(Runtime runtime)
{
    private const float Near = 0.9f;
    private const float AtPoint = 0.3f;
    private const float BesideSomebody = 2;

    /// <summary>Enemies so near to the place where they come in are left alone.</summary>
    private const float LairRadius = 9;

    private const float OneStorey = 1.6f;
    private const float BesideCatapult = 3.6f;
    private const float MountDistance = 3.8f;
    private const float GuardedDistance = 12;
    private const float PickupDistance = 25;
    private const float PostDistance = 3.5f;
    private const float PostSpacing = 60;
    private const float NewPlanDistance = 2.5f;

    private readonly PvPSceneRefs _place = runtime.Need<PvPSceneRefs>();
    private readonly PvPLocalResult _result = runtime.Need<PvPLocalResult>();
    private readonly PvPModeController _mode = runtime.Need<PvPModeController>();
    /// <summary>
    /// Moves that did not arrive where they should. The next searches avoid them, until no way is
    /// left and all get another try.
    /// </summary>
    private readonly HashSet<Move> _failed = [];
    private NetPlayerState? _controlled;
    /// <summary>
    /// Null until TakeControls has run, which is why Play halts with a null check.
    /// </summary>
    private MatchControls _controls = null!;
    private Marksman _marksman = null!;
    private CatapultRider _rider = null!;
    private Terrain _terrain = null!;
    private WalkMap _map = null!;
    private Legs _legs = null!;

    private bool IsOver => _result.Outcome != PvPLocalOutcome.None;

    private NetPlayerState? Me => runtime.Network.Of<NetPlayerState>(runtime.Network.LocalId);

    /// <summary>
    /// Asked again in every frame of a walk, since the match may end or the player be disabled
    /// midway.
    /// </summary>
    private bool CanAct => !IsOver && runtime.Network.Only<PvPMatch>() is { IsRunning: true }
        && Me is { } me && !PlayerStates.IsDisabled(me.State);

    public IEnumerable Play()
    {
        while (!IsOver)
        {
            // While the line is broken the game reconnects by itself, and the player is a new object afterwards.
            if (!runtime.Network.IsListening && _mode.Phase is not (PvPModePhase.InMatch or PvPModePhase.Reconnecting))
                throw new ScriptException("the player is in no match");

            if (!CanAct)
            {
                _controls?.Halt();
                yield return null;
                continue;
            }

            // The helpers hold the player object they were made for, so a new one needs a whole
            // new set.
            if (_controlled != Me)
                TakeControls(Me!);
            foreach (var frame in Act(Me!))
                yield return frame;
        }

        _controls?.Halt();
    }

    private void TakeControls(NetPlayerState me)
    {
        _controlled = me;
        _controls = new MatchControls(me.Object.Require<NetPlayerController>());
        _marksman = new Marksman(runtime, _controls, me);
        _rider = new CatapultRider(runtime, _controls, _marksman, me, () => CanAct);
        _terrain = new Terrain(me.Object, PlayerMovementSettings.Ground, []);
        _map = new WalkMap(_terrain);
        _legs = new Legs(_controls, _terrain, runtime.Clock);
    }

    private IEnumerable Act(NetPlayerState me)
    {
        if (_rider.Free() is not { } catapult)
            return Go(Target(me), Near);
        // MountDistance is a little more than BesideCatapult, so on level ground a walk that stops
        // within 3.6 of the seat is near enough to mount at 3.8.
        return Vector3.Distance(_controls.Feet, catapult.Seat) < MountDistance
            ? _rider.Ride(catapult)
            : Go(() => catapult.Seat, BesideCatapult);
    }

    /// <summary>
    /// Returns a function instead of a point, so that Go can ask again where a moving goal is. The
    /// order of the checks is the order of importance: bring the apple home, recover the own one,
    /// find ammunition, fetch the enemies' apple, then guard or fight.
    /// </summary>
    private Func<Vector3> Target(NetPlayerState me)
    {
        var (network, enemies) = (runtime.Network, SpawnAssignment.Opposite(me.Base));
        var own = AppleNet.OfBase(network, me.Base);
        // A captured apple can be brought home if the own one is at its base, if there is none, or
        // if the rules do not ask for it. Otherwise the own apple is recovered first.
        var mayBringHome = own is null or { State: AppleState.AtBase } || network.Only<PvPMatch>() is { Config.RequireOwnAppleHome: false };
        if (mayBringHome && AppleNet.CarriedBy(network, me.Owner) is not null)
            return () => (_place.ApplePoint(me.Base) ?? _place.BaseTransform(me.Base)).Position;

        // One that is carried hangs too high to be walked to.
        if (own is { State: AppleState.Carried } && network.Of<NetPlayerState>(own.Carrier) is { } thief)
            return () => thief.IsSpawned ? thief.Object.Position : own.Object.Position;
        // Covers an own apple that lies about, and a carried one whose carrier cannot be found.
        if (own is { State: not AppleState.AtBase })
            return () => own.Object.Position;
        if (!_marksman.IsArmed && Ammunition() is { } found)
            return () => found;
        if (AppleNet.OfBase(network, enemies) is { } apple && apple.State != AppleState.Carried)
            return () => apple.Object.Position;

        // A siege's guard stays by the apple, and leaves it only for an enemy who comes near.
        var guarded = network.Only<PvPMatch>() is { ModeRules.OnlyRedConsole: true } ? own : null;
        // Distances to enemies are measured from the guard's post, or from the player himself if
        // he guards nothing.
        var post = guarded is null ? me.Object.Position : PostAt(guarded, me);
        var (lair, yard) = (_place.BaseTransform(enemies).Position, (_place.ApplePoint(enemies) ?? _place.BaseTransform(enemies)).Position);
        var enemy = _marksman.Enemies().Where(other => Vector3.Distance(other.Object.Position, lair) > LairRadius)
            .MinBy(other => Vector3.Distance(other.Object.Position, post));
        if (guarded is not null && (enemy is null || Vector3.Distance(enemy.Object.Position, post) > GuardedDistance))
            return () => post;
        // Looked up at each call: if the enemy despawns, the goal jumps to the yard, and a jump of
        // more than NewPlanDistance makes Go end.
        return () => enemy is { IsSpawned: true } ? enemy.Object.Position : yard;
    }

    /// <summary>The nearest apple on the ground that is there for everybody.</summary>
    private Vector3? Ammunition()
    {
        var near = runtime.Network.All<PvPItemPickup>().Where(item => item.Item == PvPItemId.Apple && item.Object.Position.Y < 1)
            .MinBy(item => Vector3.Distance(item.Object.Position, _controls.Feet));
        return near is not null && Vector3.Distance(near.Object.Position, _controls.Feet) < PickupDistance ? near.Object.Position : null;
    }

    /// <summary>On the enemies' side of the apple, each guard at a place of his own.</summary>
    private Vector3 PostAt(AppleNet apple, NetPlayerState me)
    {
        // Ranks the player among his team by owner id, which gives each mate a different number.
        var before = runtime.Network.All<NetPlayerState>().Count(mate => mate.Base == me.Base && mate.Owner < me.Owner);
        // Places alternate around the middle, with whole-number division: ranks 0, 1, 2 and 3 give
        // 0, -60, 60 and -120.
        var side = (before + 1) / 2 * (before % 2 == 0 ? PostSpacing : -PostSpacing);
        var way = (_place.BaseTransform(SpawnAssignment.Opposite(me.Base)).Position - apple.Object.Position).Flat().Normalized();
        return apple.Object.Position + Vector3.Transform(way * PostDistance, Rotations.FromAngles(0, side));
    }

    private IEnumerable Go(Func<Vector3> target, float reach)
    {
        _map.Refresh();
        var goal = target();
        // Somebody within 0.9 of the goal blocks it, so a reach of 0.9 grows to 2 and he stops
        // beside them.
        reach = IsTaken(goal) ? Math.Max(reach, BesideSomebody) : reach;
        var way = _map.PlaceNear(_controls.Feet) is { } start ? _map.WayTo(new Goal(goal, IsNear), start, avoided: _failed) : null;
        if (way is null or [])
        {
            // There already, or nowhere: a few steps show something new.
            _failed.Clear();
            foreach (var frame in LookOut(goal))
                yield return frame;
            yield break;
        }

        for (var next = 0; next < way.Count; next++)
        {
            var first = next;
            // CutShort may pick a later move to head for, and the loop goes on from there.
            next = _legs.CutShort(way, first);
            foreach (var frame in _legs.Go(way[next].To.Feet, way[next].Gait))
            {
                // The way was planned to where the goal stood at first. Once it has moved more
                // than 2.5 from there, a new plan is due.
                if (!CanAct || Vector3.Distance(target(), goal) > NewPlanDistance)
                    yield break;

                if (_marksman.Spot() is { } enemy)
                {
                    foreach (var shot in _marksman.Shoot(enemy))
                        yield return shot;
                    // The rest of the way is dropped after shooting, and Act chooses again from
                    // where he stands then.
                    yield break;
                }

                yield return frame;
            }

            if (_legs.IsAt(way[next].To.Feet))
                continue;

            // The leg began with this move, so it gets the blame even if a later one was headed
            // for.
            _failed.Add(way[first]);
            yield break;
        }

        // Near means on the same storey and with no wall between: with a reach of 0.9, a place 0.5
        // aside and 1 higher counts, but one 2 higher does not.
        bool IsNear(Vector3 feet) =>
            (feet - goal).Flat().Length() < reach && MathF.Abs(feet.Y - goal.Y) < OneStorey && !IsWallBetween(feet, goal);
    }

    /// <summary>Goes on to the very point, and looks from there to where the next enemy will come from.</summary>
    private IEnumerable LookOut(Vector3 from)
    {
        // Ends after 15 frames at most, so that Play soon gets to plan again.
        for (var frame = 0; frame < 15 && CanAct; frame++)
        {
            if (_marksman.Spot() is { } enemy)
            {
                foreach (var shot in _marksman.Shoot(enemy))
                    yield return shot;
                yield break;
            }

            var way = from - _controls.Feet;
            // He walks straight on without the map here, so only where the point is on his storey,
            // behind no wall and free of other players.
            if (way.Flat().Length() > AtPoint && MathF.Abs(way.Y) < OneStorey && !IsWallBetween(_controls.Feet, from) && !IsTaken(from))
            {
                _controls.Head(way);
            }
            else
            {
                _controls.Halt();
                if (_marksman.Enemies().MinBy(other => Vector3.Distance(other.Object.Position, _controls.Feet)) is { } next)
                    _controls.Look(Marksman.Chest(next) - _controls.Eye);
            }
            yield return null;
        }
    }

    /// <summary>Another player stands there, which makes the place unreachable.</summary>
    private bool IsTaken(Vector3 place) =>
        runtime.Network.All<NetPlayerState>().Any(other => other != Me && Vector3.Distance(other.Object.Position, place) < Near);

    /// <summary>
    /// Both ends are raised from the feet to hip height, as a line between the feet would run along
    /// the floor.
    /// </summary>
    private bool IsWallBetween(Vector3 feet, Vector3 there) =>
        runtime.Physics.IsWallBetween(feet + Vector3.UnitY * ArenaWays.Hips, there + Vector3.UnitY * ArenaWays.Hips);
}
