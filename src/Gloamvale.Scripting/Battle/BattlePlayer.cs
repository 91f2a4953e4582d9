using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Player.Movement;
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Scripting.Battle;

/// <summary>Plays a match by keys and mouse: carries apples home, and shoots at every enemy that he sees on the way.</summary>
internal sealed class BattlePlayer(Runtime runtime)
{
    private const float ShotRange = 18;
    private const float ShotPause = 1.5f;
    private const float Near = 0.9f;
    private const float GuardedDistance = 20;
    private const float NewPlanDistance = 2.5f;

    private readonly PvPSceneRefs _place = runtime.Need<PvPSceneRefs>();
    private readonly PvPLocalResult _result = runtime.Need<PvPLocalResult>();
    private readonly HashSet<Move> _failed = [];
    private MatchControls _controls = null!;
    private Terrain _terrain = null!;
    private WalkMap _map = null!;
    private Legs _legs = null!;
    private double _nextShot;
    private int _pocket;

    private bool IsOver => _result.Outcome != PvPLocalOutcome.None;

    private NetPlayerState? Me => runtime.Network.Of<NetPlayerState>(runtime.Network.LocalId);

    private bool CanAct => !IsOver && runtime.Network.Only<PvPMatch>() is { IsRunning: true }
        && Me is { } me && !PlayerStates.IsDisabled(me.State);

    public IEnumerable Play()
    {
        while (!IsOver)
        {
            if (!runtime.Network.IsListening)
                throw new ScriptException("the player is in no match");

            if (!CanAct)
            {
                _controls?.Halt();
                yield return null;
                continue;
            }

            if (_controls is null)
                TakeControls(Me!);
            foreach (var frame in Go(Target(Me!)))
                yield return frame;
        }

        _controls?.Halt();
    }

    private void TakeControls(NetPlayerState me)
    {
        _controls = new MatchControls(me.Object.Require<NetPlayerController>());
        _terrain = new Terrain(me.Object, PlayerMovementSettings.Ground, []);
        _map = new WalkMap(_terrain);
        _legs = new Legs(_controls, _terrain, runtime.Clock);
    }

    private Func<Vector3> Target(NetPlayerState me)
    {
        var (network, enemies) = (runtime.Network, SpawnAssignment.Opposite(me.Base));
        var own = AppleNet.OfBase(network, me.Base);
        var mayBringHome = own is null or { State: AppleState.AtBase } || network.Only<PvPMatch>() is { Config.RequireOwnAppleHome: false };
        if (mayBringHome && AppleNet.CarriedBy(network, me.Owner) is not null)
            return () => (_place.ApplePoint(me.Base) ?? _place.BaseTransform(me.Base)).Position;

        // One that is carried hangs too high to be walked to.
        if (own is { State: AppleState.Carried } && network.Of<NetPlayerState>(own.Carrier) is { } thief)
            return () => thief.IsSpawned ? thief.Object.Position : own.Object.Position;
        if (own is { State: not AppleState.AtBase })
            return () => own.Object.Position;
        if (AppleNet.OfBase(network, enemies) is { } apple && apple.State != AppleState.Carried)
            return () => apple.Object.Position;

        // With nothing to steal he guards what he has, and leaves it only for a thief who comes near.
        var guarded = network.Only<PvPMatch>() is { ModeRules.OnlyRedConsole: true } ? own : null;
        var post = (guarded?.Object ?? me.Object).Position;
        var enemy = Enemies(me).MinBy(other => Vector3.Distance(other.Object.Position, post));
        if (guarded is not null && (enemy is null || Vector3.Distance(enemy.Object.Position, post) > GuardedDistance))
            return () => post;
        return () => enemy is { IsSpawned: true } ? enemy.Object.Position : _place.BaseTransform(enemies).Position;
    }

    private IEnumerable<NetPlayerState> Enemies(NetPlayerState me) =>
        runtime.Network.All<NetPlayerState>().Where(other => other.Base != me.Base && other.State == PlayerNetState.Normal);

    private IEnumerable Go(Func<Vector3> target)
    {
        _map.Refresh();
        var goal = target();
        var way = _map.PlaceNear(_controls.Feet) is { } start ? _map.WayTo(new Goal(goal, IsNear), start, avoided: _failed) : null;
        if (way is null or [])
        {
            // There already, or nowhere: a few steps show something new.
            _failed.Clear();
            foreach (var frame in Steps(goal))
                yield return frame;
            yield break;
        }

        for (var next = 0; next < way.Count; next++)
        {
            var first = next;
            next = _legs.CutShort(way, first);
            foreach (var frame in _legs.Go(way[next].To.Feet, way[next].Gait))
            {
                if (!CanAct || Vector3.Distance(target(), goal) > NewPlanDistance)
                    yield break;

                if (runtime.Clock.Time >= _nextShot && SeenEnemy() is { } enemy)
                {
                    foreach (var shot in Shoot(enemy))
                        yield return shot;
                    yield break;
                }

                yield return frame;
            }

            if (_legs.IsAt(way[next].To.Feet))
                continue;

            _failed.Add(way[first]);
            yield break;
        }

        bool IsNear(Vector3 feet) => (feet - goal).Flat().Length() < Near && MathF.Abs(feet.Y - goal.Y) < 1.6f;
    }

    private IEnumerable Steps(Vector3 towards)
    {
        for (var frame = 0; frame < 15 && CanAct; frame++)
        {
            _controls.Head(towards - _controls.Feet);
            yield return null;
        }
    }

    private NetPlayerState? SeenEnemy() => Enemies(Me!).FirstOrDefault(enemy =>
        Vector3.Distance(Chest(enemy), _controls.Eye) < ShotRange && !runtime.Physics.IsWallBetween(_controls.Eye, Chest(enemy)));

    private IEnumerable Shoot(NetPlayerState enemy)
    {
        _nextShot = runtime.Clock.Time + ShotPause;
        _controls.Halt();
        if (Me!.Ammo == 0)
        {
            _pocket = (_pocket + 1) % 4;
            foreach (var frame in runtime.FramesOfPress(Key.Digit1 + _pocket))
                yield return frame;
        }

        for (var frame = 0; frame < 5; frame++)
        {
            if (!CanAct)
                yield break;

            _controls.Look(Chest(enemy) - _controls.Eye);
            yield return null;
        }

        foreach (var frame in runtime.FramesOfPress(Key.MouseLeft))
            yield return frame;
    }

    private static Vector3 Chest(NetPlayerState player) => player.Object.Position + Vector3.UnitY;
}
