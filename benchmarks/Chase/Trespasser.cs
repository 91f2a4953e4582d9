using System.Collections;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.Perception;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Player;
using Gloamvale.Game.World.Damage;
using Gloamvale.Game.World.Glass;
using Gloamvale.Scripting.Conditions;
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Benchmarks.Chase;

public enum Temper
{
    /// <summary>Goes from place to place, dawdles at each, and never looks back.</summary>
    Careless,

    /// <summary>Runs as soon as he is hunted, and has something to throw now and then.</summary>
    Careful,

    /// <summary>Is everywhere in the town, hides, breaks panes, and hits whom he sees with whatever there is.</summary>
    Wild,
}

/// <summary>Plays Level 1 by keys and mouse. His hits are handed to the enemies as weapons would hand them.</summary>
public sealed class Trespasser(Scene scene, Temper temper, int seed)
{
    private const float ErrandSeconds = 30;

    private static readonly StunType[] Stuns =
        [StunType.Freeze, StunType.Shocked, StunType.Hit, StunType.Exploded, StunType.BrokenNeck, StunType.Minecraft];

    private readonly Random _random = new(seed);
    private readonly Pilot _pilot = Pilot.Of(scene.Runtime);
    private readonly PlayerControllerNew _player = scene.Container.Resolve<PlayerControllerNew>();
    private readonly List<BaseAI> _enemies = scene.GetAll<BaseAI>();
    private readonly Vector3[] _plot = Places(scene, "Pt_NeighborPatrol_", "Pt_View_FrontYard", "Pt_View_BackYard", "Pt_View_EastYard");
    private readonly Vector3[] _town =
        Places(scene, "Pt_PolicePatrol_", "Pt_ScorpionPatrol", "Pt_AlienCatNoise", "Pt_PaneNoise_", "Pt_View_Pool");
    private IEnumerator? _errand;
    private double _errandEnd;
    private double _nextHit;
    private bool _isFleeing;

    private double Now => scene.Runtime.Clock.Time;

    private Neighbor Neighbor => _enemies.OfType<Neighbor>().First();

    /// <summary>Before each frame.</summary>
    public void Act()
    {
        if (ReadyCondition.Hindrance(scene.Runtime) is not null)
        {
            Drop();
            return;
        }

        if (temper != Temper.Careless && Now >= _nextHit)
            Hit();
        if (Now > _errandEnd || (temper == Temper.Careful && !_isFleeing && Neighbor.IsChasing))
            Drop();
        if (_errand is null)
            (_errand, _errandEnd) = (Errand().GetEnumerator(), Now + ErrandSeconds);

        try
        {
            if (!_errand.MoveNext())
                Drop();
        }
        catch (ScriptException)
        {
            // No way there, or somebody stood in it.
            Drop();
        }
    }

    public void Enter() => Put(_plot.MaxBy(place => Neighbor.DistanceTo(place)));

    private static Vector3[] Places(Scene scene, params string[] prefixes) =>
        [.. prefixes.SelectMany(scene.Container.Resolve<LevelModel>().All).Select(node => node.Object.Position)];

    private IEnumerable Errand()
    {
        _isFleeing = temper == Temper.Careful && Neighbor.IsChasing;
        if (temper == Temper.Wild)
            Prank();

        var here = _player.Object.Position;
        var near = (temper == Temper.Wild ? [.. _plot, .. _town] : _plot).Where(place =>
            Vector3.Distance(place, here) is > 1 and < 30).ToList();
        var goal = _isFleeing ? near.MaxBy(place => 2 * Neighbor.DistanceTo(place) - 1.5f * Vector3.Distance(place, here))
            : temper == Temper.Careful ? _random.Pick([.. near.OrderByDescending(Neighbor.DistanceTo).Take(near.Count / 2 + 1)])
            : _random.Pick(near);
        yield return null;
        foreach (var frame in _pilot.GoTo(goal))
            yield return frame;

        if (temper == Temper.Wild && _random.Next(3) == 0)
            _pilot.Controls.Tap(_random.Next(2) == 0 ? Key.C : Key.Space);
        for (var end = Now + (_isFleeing ? 0 : _random.Between(2, 6)); Now < end;)
            yield return null;
    }

    private void Prank()
    {
        if (_random.Next(4) == 0)
            Put(_random.Pick(_random.Next(2) == 0 ? _plot : _town));
        if (_random.Next(8) == 0)
            _random.Pick(scene.GetAll<BrokenGlass>()).HandleBulletHit(BulletAttribute.BreakWindows);
        if (_random.Next(12) == 0)
            _enemies.OfType<Policeman>().First().Chase();
    }

    private void Hit()
    {
        var reach = temper == Temper.Wild ? 8 : 3;
        var victim = _enemies.Find(enemy =>
            enemy.DistanceToPlayer < reach && (temper == Temper.Wild || enemy.State == EnemyState.ChasePlayer)
            && scene.Runtime.Physics.MeetsPlayer(enemy.Eye, enemy.PlayerPosition + Vector3.UnitY * 0.8f, Sightlines.Solid));
        if (victim is null)
            return;

        _nextHit = Now + (temper == Temper.Wild ? _random.Between(0.5f, 25) : 45);
        if (temper == Temper.Careful || _random.Next(3) == 0)
            victim.HandleWorldItemHit(null!);
        else
            victim.Stun(_random.Pick(Stuns), 0, silent: true);
    }

    private void Put(Vector3 place) => ((IPlaceable)_player).Place(place, yaw: 0, pitch: 0);

    private void Drop()
    {
        _pilot.Controls.Halt();
        (_errand, _isFleeing) = (null, false);
    }
}
