/*
 * Sets up the level in the constructor, then lets Play drive it frame by frame. In each frame the
 * trespasser acts, the game takes a timed step, and the enemies and the player are checked against
 * rules that must hold. In between, the game calls OnEvent for a catch and Note for a change of an
 * enemy's state, which feed the counters and the histories used in messages. A broken rule or a
 * logged error goes through Require into Faults, and the first one ends the loop.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Level.Reborn;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Locks;
using Gloamvale.Scripting;
using Gloamvale.Scripting.Commands;
using Gloamvale.Scripting.Conditions;

namespace Gloamvale.Benchmarks.Chase;

/// <summary>Plays Level 1 without a window by a <see cref="Trespasser"/>, and notes whatever must never happen there.</summary>
public sealed class Evening : IEnemyCaughtEvent
{
    private const float LongestStand = 15;
    private const float LongestHold = 15;
    private const float FairChance = 10;
    private const float Near = 6;
    private const float InPlainSight = 10;
    private const float SecondsApart = 10;
    /// <summary>
    /// Five minutes of game time, counted in fixed steps.
    /// </summary>
    private const int FramesOfRound = (int)(5 * 60 / Clock.FixedStep);

    private readonly Runtime _runtime;
    private readonly Container _services;
    private readonly Trespasser _trespasser;
    /// <summary>
    /// Where each enemy was when he last counted as moving, and since when. Its keys are the
    /// enemies that Play watches.
    /// </summary>
    private readonly Dictionary<BaseAI, (Vector3 Place, double Since)> _stands;
    private readonly Dictionary<BaseAI, int> _framesSeenThrough = [];
    /// <summary>
    /// Each enemy's eye in the frame before; null at the start and during a jump, when there is no
    /// path to check for walls.
    /// </summary>
    private readonly Dictionary<BaseAI, Vector3?> _eyes;
    private readonly Neighbor _neighbor;
    private readonly List<Hit> _hits = [];
    private readonly Dictionary<BaseAI, Queue<string>> _pasts = [];
    private readonly bool _isWild;
    private readonly IReadOnlyList<NpcPatrolPointSet> _rounds;
    private double _lastFree;
    /// <summary>
    /// Negative infinity makes the time since then infinite, so the first catch is never one in a
    /// row, and likewise the first approach is a new meeting.
    /// </summary>
    private double _lastReborn = double.NegativeInfinity;
    private double _lastNear = double.NegativeInfinity;
    /// <summary>
    /// Set by OnEvent and cleared by WatchPlayer in the same round of the loop. In between it keeps
    /// Note from counting the catcher's own stun as a hit.
    /// </summary>
    private BaseAI? _catcher;

    public Evening(Runtime runtime, DifficultyMode mode, Temper temper, int seed)
    {
        (_runtime, _isWild) = (runtime, temper == Temper.Wild);
        // Attached before the level loads, so that errors in loading count too. The runtime field
        // must be set by then, since Require reads the clock.
        runtime.Log.Written += entry => Require(entry.Kind is not (LogKind.Error or LogKind.Exception), entry.Text + entry.Stack);
        runtime.Project.Resolve<GlobalDataHolder>().Data.isTutorialActive = false;
        runtime.Project.Resolve<DifficultyDataHolder>().SetDifficultyLevel(mode);
        NoStoryCommand.LeaveOutStory(runtime);
        runtime.Scenes.Load(Scenes.Level1);
        // A fault also ends the wait; otherwise a level that fails to load would be waited for
        // without end.
        while (Faults.Count == 0 && (ReadyCondition.Hindrance(runtime) is not null || !runtime.HasLevelBegun))
            runtime.Step(runtime.Scheduler.IsBusy ? 0 : Clock.FixedStep);

        var scene = runtime.Scenes.Active;
        _services = scene.Container;
        _services.Resolve<EventAggregator>().Subscribe<IEnemyCaughtEvent>(this);
        _stands = scene.GetAll<BaseAI>().ToDictionary(enemy => enemy, enemy => (enemy.Object.Position, Now));
        _eyes = _stands.Keys.ToDictionary(enemy => enemy, enemy => (Vector3?)null);
        foreach (var enemy in _stands.Keys)
        {
            // The queue must exist before Note is attached, as Note looks it up without a check.
            _pasts[enemy] = [];
            enemy.OnStateChanged += Note;
        }

        _neighbor = _stands.Keys.OfType<Neighbor>().First();

        // On Normal the main story changes the neighbour's rounds, which Play does in its place. The open gate changes them for good.
        _rounds = mode != DifficultyMode.Normal || _isWild ? [] : _services.Resolve<NpcLevelSpawnData>().NormalNpcData
            .First(entry => entry.TemplateName == nameof(Neighbor)).PatrolPointSets;
        // A chase interrupted by a jump stays one chase: the return from Jumping to ChasePlayer
        // isn't counted.
        _neighbor.OnStateChanged += (man, _) =>
            Chases += man is { State: EnemyState.ChasePlayer, PreviousEnemyState: not EnemyState.Jumping } ? 1 : 0;
        // The exact type is compared, so doors of derived classes keep their locks.
        scene.GetAll<DoorRegular>().FindAll(door => door.GetType() == typeof(DoorRegular)).ForEach(door => door.ForceUnlock());
        _trespasser = new Trespasser(scene, temper, seed);

        // An enemy who has been called gets a fresh allowance for standing still.
        _trespasser.Called += enemy => _stands[enemy] = (enemy.Object.Position, Now);
        _trespasser.Enter();
        // The time without control is counted from here, so that loading doesn't use it up.
        _lastFree = Now;
    }

    public List<string> Faults { get; } = [];

    public int Chases { get; private set; }

    public int Catches { get; private set; }

    /// <summary>Catches within <see cref="FairChance"/> seconds after a second chance.</summary>
    public int CatchesInARow { get; private set; }

    /// <summary>How often the neighbour came so near that the player had to hide or slip away, whether he noticed him or not.</summary>
    public int Meetings { get; private set; }

    /// <summary>Enemies whom the player's weapons have knocked out.</summary>
    public int Hits { get; private set; }

    /// <summary>The game's frames, without what the trespasser computes.</summary>
    public FrameCosts Costs { get; } = new();

    private double Now => _runtime.Clock.Time;

    private PlayerControllerNew Player => _services.Resolve<PlayerControllerNew>();

    public void Play(float minutes)
    {
        var frames = (int)(minutes * 60 / Clock.FixedStep);
        for (var frame = 0; frame < frames && Faults.Count == 0; frame++)
        {
            // The open gate lets the neighbour out into the town.
            if (frame == frames / 2 && _isWild)
                _services.Resolve<LevelModel>()["Pt_Lock_Gate"].Object.Require<LockBase>().Open();
            // With three sets, minute 0 takes the first, minute 5 the second, minute 10 the third
            // and minute 15 the first again.
            if (_rounds.Count > 0 && frame % FramesOfRound == 0)
                _neighbor.SetPatrolPoints(_rounds[frame / FramesOfRound % _rounds.Count].PatrolPoints);
            _trespasser.Act();
            Costs.Step(_runtime, isChase: _neighbor.State == EnemyState.ChasePlayer);
            // Watch may overwrite the values of _stands during this enumeration, but must not add
            // a key, which would make it throw.
            foreach (var enemy in _stands.Keys)
                Watch(enemy);
            WatchPlayer();
            CountMeetings();
        }
    }

    public void OnEvent(BaseAI catcher)
    {
        (_catcher, Catches) = (catcher, Catches + 1);
        // A catch 4 s after the second chance counts here, one after 12 s doesn't.
        CatchesInARow += Now - _lastReborn < FairChance ? 1 : 0;
        // The message reads _hits as IsFree has just left it, so no other call of IsFree may come
        // between. It lists colliders of other layers too, not only those that block.
        if (!IsFree(catcher.Eye, Player.Object.Position + Vector3.UnitY * 0.7f, glassCounts: true))
            Require(false, catcher, $"caught through {string.Join(", ", _hits.Select(hit => $"{hit.Collider} at {hit.Distance:F2} m"))}");
    }

    private void Note(BaseAI enemy, State state)
    {
        Hits += enemy.IsKnockedOut && enemy != _catcher && enemy.StunType != StunType.Catch ? 1 : 0;

        // An enemy who can get no nearer to a lasting noise stands there, as he should.
        if (enemy.PreviousEnemyState == EnemyState.MoveToPosition)
            _stands[enemy] = (enemy.Object.Position, Now);
        _pasts[enemy].Enqueue($"{state.StateType} at {Now:F1} s");
        // Keeps the last five states for the message of a fault.
        if (_pasts[enemy].Count > 5)
            _pasts[enemy].Dequeue();
    }

    private void Watch(BaseAI enemy)
    {
        var (place, isJumping) = (enemy.Object.Position, enemy.State == EnemyState.Jumping);
        // States and moods in which standing still is proper; they restart the timer in each
        // frame.
        var wantsToStand = enemy.IsKnockedOut || enemy.State is EnemyState.Catch or EnemyState.Interact
            || enemy.LastAnimationState is AnimState.Alert or AnimState.Angry || enemy.CurrentState is PolicemanVanAmbushState
            || enemy is ScorpionDrone { State: EnemyState.ChasePlayer } or ScorpionDrone { Suspicion.Value: > 0 };
        // The recorded place stays until the enemy is more than 0.3 m away from it. Slow walking
        // thus adds up to movement, while trembling on the spot for 15 s is a fault.
        if (wantsToStand || Vector3.Distance(place, _stands[enemy].Place) > 0.3f)
            _stands[enemy] = (place, Now);
        Require(Now - _stands[enemy].Since < LongestStand, enemy, "stands for good");
        Require(isJumping || _runtime.Navigation.Nearest(place, 0.75f) is not null, enemy, "has left the mesh");
        // Tests the line the eye has travelled since the last frame, so it must come before _eyes
        // is overwritten. In the first frame after a jump there is nothing to compare.
        if (!isJumping && _eyes[enemy] is { } before && WallBetween(before, enemy.Eye) is { } wall)
            Require(false, enemy, $"walks through {wall.Object.Name}");
        _eyes[enemy] = isJumping ? null : enemy.Eye;

        // The enemy looked a physics step ago, so a corner may have come between them for a few frames.
        // Enemies look at the player's body. His object is shown a step behind it.
        var seesThrough = enemy is Neighbor { Visibility: 1 } or Policeman { IsTargetInSight: true }
            && !IsFree(enemy.Eye, Player.RigidBody.Position + (enemy.Eye - place), glassCounts: false);
        // One frame with a clear view sets the count back to zero. Four frames in a row are
        // forgiven, the fifth is a fault.
        _framesSeenThrough[enemy] = seesThrough ? _framesSeenThrough.GetValueOrDefault(enemy) + 1 : 0;
        Require(_framesSeenThrough[enemy] < 5, enemy, "sees through something");
    }

    private void CountMeetings()
    {
        // Within 6 m he counts as near even behind a wall, from 6 to 10 m only with a free line of
        // sight, and beyond that or more than a man's height above or below not at all.
        var apart = _neighbor.PlayerPosition - _neighbor.Object.Position;
        if (_neighbor.IsKnockedOut || apart.Length() > InPlainSight || MathF.Abs(apart.Y) > Man.Height
            || (apart.Length() > Near && !IsFree(_neighbor.Eye, _neighbor.PlayerPosition + Vector3.UnitY, glassCounts: false)))
        {
            return;
        }

        Meetings += Now - _lastNear > SecondsApart ? 1 : 0;
        // Renewed in each near frame, so a minute spent close together is one meeting. The next
        // needs a gap of more than 10 s.
        _lastNear = Now;
    }

    private void WatchPlayer()
    {
        var windows = _services.Resolve<IWindowHandler>();
        if (!_services.Resolve<PlayerStateHolder>().HasState(PlayerState.IsControlDisabled))
            _lastFree = Now;
        // The time since control was last free is measured, so short losses don't add up.
        Require(Now - _lastFree < LongestHold, "the player is left without control");
        Require(Player.Object.Position.Y > -15, "the player was pushed out of the world");

        // A policeman's catch would begin the level anew.
        if (_catcher is Policeman)
            _catcher.Stun(StunType.Hit, 0, silent: true);
        // Cleared only after the stun above, so that Note, if called during it, still knows the
        // catcher and counts no hit.
        _catcher = null;
        if (windows.IsOpen(WindowType.PopupReborn))
        {
            // The apples are added before the button is pressed that spends them.
            _services.Resolve<IApplesHolder>().AddGoldenApples(100, ResourceItemType.Play, ItemId.StopNeighbour);
            _services.Resolve<PopupReborn>().OnEvent(BtnType.Apples);
            // From here the seconds run in which another catch counts as one in a row.
            _lastReborn = Now;
        }
    }

    // Doors are left out, as they let everybody through while they swing.
    private Collider? WallBetween(Vector3 from, Vector3 to) => from != to && _runtime.Physics.Raycast(
        new Ray(from, (to - from).Normalized()), Vector3.Distance(from, to), LayerMask.Of(Layers.Default, Layers.InteriorCull), out var hit)
        ? hit.Collider
        : null;

    /// <summary>
    /// Closed doors and walls block in either case; glass only when glassCounts is set, since
    /// enemies may see through a pane but not catch through it. Overwrites the shared _hits.
    /// </summary>
    private bool IsFree(Vector3 from, Vector3 to, bool glassCounts)
    {
        _runtime.Physics.RaycastAll(new Ray(from, (to - from).Normalized()), Vector3.Distance(from, to), LayerMask.All, _hits);
        return !_hits.Exists(hit => hit.Collider.Object.Layer is Layers.Default or Layers.InteriorCull or Layers.DoorProcessingInteracting
            || (glassCounts && hit.Collider.Object.Layer == Layers.Glass));
    }

    private void Require(bool holds, BaseAI enemy, string otherwise)
    {
        // The long message is only put together when the rule is broken, as this runs for each
        // enemy in each frame.
        if (!holds)
        {
            Require(false, $"{enemy.Name} {otherwise} at {enemy.Object.Position:F2}, bound for {enemy.NavAgent.Destination:F1}, "
                + $"with the player at {enemy.PlayerPosition:F1}, after {string.Join(", ", _pasts[enemy])}");
        }
    }

    private void Require(bool holds, string otherwise)
    {
        // Several faults can be noted in one frame, because Play looks at the list only before the
        // next.
        if (!holds)
            Faults.Add($"After {Now:F0} s: {otherwise}");
    }
}
