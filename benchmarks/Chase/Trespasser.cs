/*
 * Drives the player through the level by simulated keys and mouse, one call of Act before each
 * frame. Act advances one errand at a time, an iterator that yields once per frame: an attack from
 * Armoury.Use, or the walk that Errand makes up. An enemy within reach interrupts the current
 * errand, as do a timeout and, for the careful temper, the start of a chase. Begin and Drop are
 * the way in and out of an errand, and Drop also releases the keys and clears the fleeing flag, so
 * whatever sets that flag must do it afterwards.
 */
using System.Collections;
using Gloamvale.Engine.Navigation;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Player;
using Gloamvale.Game.Weapons.Guns;
using Gloamvale.Game.Weapons.Melee;
using Gloamvale.Game.World.Glass;
using Gloamvale.Scripting.Conditions;
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Benchmarks.Chase;

/// <summary>
/// Careful alone counts as hunted and flees. Careless fetches no weapon in its errands, so it
/// attacks nothing unless a weapon is already in hand.
/// </summary>
public enum Temper
{
    /// <summary>Goes from place to place, dawdles at each, and never looks back.</summary>
    Careless,

    /// <summary>Runs away from every chase, and uses a shocker now and then.</summary>
    Careful,

    /// <summary>Goes everywhere in the town, crouches and jumps, breaks panes, and attacks every enemy with any weapon.</summary>
    Wild,
}

/// <summary>Plays Level 1 by keys and mouse.</summary>
public sealed class Trespasser(Scene scene, Temper temper, int seed)
{
    /// <summary>
    /// In seconds of game time; an errand that is older gives way to a new one, so a blocked walk
    /// can't last for the whole run.
    /// </summary>
    private const float ErrandSeconds = 30;

    private static readonly Key[] HandKeys = [Key.MouseLeft, Key.MouseRight, Key.E, Key.R, Key.Digit1, Key.Digit2];

    private readonly Random _random = new(seed);
    private readonly Pilot _pilot = Pilot.Of(scene.Runtime);
    private readonly Armoury _armoury = new(scene, Pilot.Of(scene.Runtime));
    private readonly PlayerControllerNew _player = scene.Container.Resolve<PlayerControllerNew>();
    private readonly List<BaseAI> _enemies = scene.GetAll<BaseAI>();
    private readonly Vector3[] _plot = Places(scene, "Pt_NeighborPatrol", "Pt_View_FrontYard", "Pt_View_BackYard", "Pt_View_EastYard");
    private readonly Vector3[] _town =
        Places(scene, "Pt_PolicePatrol_", "Pt_PoliceAmbush_", "Pt_ScorpionPatrol", "Pt_AlienCatNoise", "Pt_PaneNoise_", "Pt_View_Pool");
    /// <summary>
    /// Filled anew by each search in WorthAsRefuge; its length holds for the latest place only.
    /// </summary>
    private readonly NavPath _way = new();
    private IEnumerator? _errand;
    private double _errandEnd;
    private double _nextAttack;
    /// <summary>
    /// Also true during an attack: it keeps Act from replacing the running errand merely because
    /// the chase goes on.
    /// </summary>
    private bool _isFleeing;

    /// <summary>Raised when the trespasser has called an enemy to chase him.</summary>
    public event Action<BaseAI>? Called;

    private double Now => scene.Runtime.Clock.Time;

    private Neighbor Neighbor => _enemies.OfType<Neighbor>().First();

    private bool IsHunted => temper == Temper.Careful && (Neighbor.IsChasing || Neighbor.IsKnockedOut);

    /// <summary>Before each frame.</summary>
    public void Act()
    {
        // While something hinders play the errand is given up, not paused; a new one begins when
        // the hindrance is gone.
        if (ReadyCondition.Hindrance(scene.Runtime) is not null)
        {
            Drop();
            return;
        }

        // Looked for before anything else, so an attack breaks off a walk or a flight.
        if (Victim() is { } victim)
        {
            // Begin clears the fleeing flag through Drop, so the flag must be set after it.
            Begin(_armoury.Use(victim));
            (_nextAttack, _isFleeing) = (Now + (temper == Temper.Wild ? _random.Between(3, 20) : 45), true);
        }
        else if (_errand is null || Now > _errandEnd || (!_isFleeing && IsHunted))
        {
            Begin(Errand());
        }

        try
        {
            // Not null here: without an errand, one of the branches above has begun one.
            if (!_errand!.MoveNext())
                Drop();
        }
        catch (ScriptException)
        {
            // There is no way to the place, or somebody stood in it.
            Drop();
        }
    }

    public void Enter() => Put(_plot.MaxBy(place => Neighbor.DistanceTo(place)));

    private static Vector3[] Places(Scene scene, params string[] prefixes) =>
        [.. prefixes.SelectMany(scene.Container.Resolve<LevelModel>().All).Select(node => node.Object.Position)];

    /// <summary>
    /// An iterator's body runs at the first MoveNext, thus after the Drop in Begin, and the flag
    /// set here survives.
    /// </summary>
    private IEnumerable Errand()
    {
        _isFleeing = IsHunted;
        if (temper == Temper.Wild)
            Prank();
        if (temper == Temper.Wild || (temper == Temper.Careful && !_isFleeing && _armoury.Held is not Gun { ReadyToShoot: true }))
        {
            foreach (var frame in _armoury.Take(temper == Temper.Wild ? _random.Pick(Armoury.Everything) : ItemType.Shocker))
                yield return frame;
        }

        var here = _player.Object.Position;
        var near = (temper == Temper.Wild ? [.. _plot, .. _town] : _plot).Where(place =>
            Vector3.Distance(place, here) is > 1 and < 30).ToList();
        // The careful one picks among the places farthest from the neighbour: of 5 near places,
        // one of the best 5 / 2 + 1 = 3.
        var goal = _isFleeing ? near.MaxBy(WorthAsRefuge)
            : temper == Temper.Careful ? _random.Pick([.. near.OrderByDescending(Neighbor.DistanceTo).Take(near.Count / 2 + 1)])
            : _random.Pick(near);
        yield return null;
        foreach (var frame in _pilot.GoTo(goal))
            yield return frame;

        if (temper == Temper.Wild && _random.Next(3) == 0)
            _pilot.Controls.Tap(_random.Next(2) == 0 ? Key.C : Key.Space);
        // In flight the wait is 0 seconds, so the errand ends at once and the next frame chooses a
        // new refuge.
        for (var end = Now + (_isFleeing ? 0 : _random.Between(2, 6)); Now < end;)
            yield return null;
    }

    // The neighbour's way to the place, less the trespasser's own: the best refuge is far from the one and near to the other.
    private float WorthAsRefuge(Vector3 place) =>
        scene.Runtime.Navigation.FindPath(_player.Object.Position, place, _way) == PathStatus.Complete
            ? Neighbor.CalcPathLength(place) - 0.9f * _way.Length
            : float.MinValue;

    /// <summary>
    /// Each prank is drawn by itself, so one errand can begin with none or several: a jump to
    /// another place in 1 of 4, a broken pane in 1 of 8, a called policeman in 1 of 12.
    /// </summary>
    private void Prank()
    {
        if (_random.Next(4) == 0)
            Put(_random.Pick(_random.Next(2) == 0 ? _plot : _town));
        if (_random.Next(8) == 0)
            _random.Pick(scene.GetAll<BrokenGlass>()).HandleBulletHit(BulletAttribute.BreakWindows);
        if (_random.Next(12) == 0)
        {
            var policeman = _enemies.OfType<Policeman>().First();
            policeman.Chase();
            Called?.Invoke(policeman);
        }
    }

    // A careful player only shoots at a pursuer who is close behind him.
    private BaseAI? Victim() => Now < _nextAttack || _armoury.Held is null ? null : _enemies.Find(enemy =>
        enemy.DistanceToPlayer < (_armoury.Held is MeleeWeapon ? 2.5f : 9)
        && (temper == Temper.Wild || enemy is { State: EnemyState.ChasePlayer, DistanceToPlayer: < 4 })
        && scene.Runtime.Physics.MeetsPlayer(enemy.Eye, enemy.PlayerPosition + Vector3.UnitY * 0.8f, Sightlines.Solid));

    private void Begin(IEnumerable errand)
    {
        Drop();
        (_errand, _errandEnd) = (errand.GetEnumerator(), Now + ErrandSeconds);
    }

    private void Put(Vector3 place) => ((IPlaceable)_player).Place(place, yaw: 0, pitch: 0);

    /// <summary>
    /// Releases the keys that an abandoned errand may have left down; otherwise they would stay
    /// pressed into the next one.
    /// </summary>
    private void Drop()
    {
        _pilot.Controls.Halt();
        foreach (var key in HandKeys)
            scene.Runtime.Input.FeedKey(key, isDown: false);
        (_errand, _isFleeing) = (null, false);
    }
}
