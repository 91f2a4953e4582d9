/*
 * Runs a flying drone that in each frame either stares at the player or flies on towards its
 * current patrol point. Staring without a break fills a timer, which starts the alarm routine, and
 * CalmDown ends that routine as soon as sight is lost, a stun begins or the drone is disabled. A
 * stun is a routine too and holds Update back through DroneState. The drone doesn't move until
 * Init has been called, and OnWake must have read the settings by then.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Display;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Damage;

namespace Gloamvale.Game.Ai;

public enum ProbeState
{
    Work = 0,
    Paralyze = 1,
}

public sealed class CargoDroneData
{
    public string? energyCellUid;
}

/// <param name="Body">Hovers above the root, which is on the floor, and looks along its +Z.</param>
/// <param name="Animator">Has the states <see cref="ProbeAI.CrashState"/> and <see cref="ProbeAI.ReloadState"/>.</param>
/// <param name="Lights">They shine in their tint, and so does a spot on the floor if one of them is that.</param>
public sealed record ProbeParts(
    NavAgent Agent, SceneObject Body, Animator Animator, IReadOnlyList<Drawable> Hull, IReadOnlyList<Drawable> Lights,
    ParticleEmitter Sparks, SceneObject? Trail = null);

/// <summary>Flies its round, stops to stare at the player, and after a while calls the neighbour. It catches nobody.</summary>
public class ProbeAI(ProbeParts parts)
    : View<CargoDroneData>, IInteractingEntity, IBulletDamageable, IWorldItemDamageable, IStunnable, IUpdate
{
    public const string CrashState = "DroneCrash";
    public const string ReloadState = "DroneReload";

    private const float Near = 2;
    private const float AlarmInterval = 2;
    private const float ReloadSeconds = 2;

    [Inject] private readonly IWindowHandler _windows = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly EventAggregator _events = null!;
    [Inject] private readonly DifficultyDataHolder _difficulty = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject(Optional = true)] private readonly INeighborCaller? _caller = null;

    private readonly Slowing _slowing = new();
    private readonly List<SceneObject> _movePoints = [];
    private FlyDroneSettings _settings;
    private Color _defaultColor;
    private int _currentMovePoint;
    /// <summary>
    /// Seconds of unbroken watching. CalmDown sets it back to 0.
    /// </summary>
    private float _watched;
    /// <summary>
    /// Holds the length of the last timed stun. The value here serves only if the first stun is of
    /// a kind that brings no time of its own.
    /// </summary>
    private float _stunTime = 15;
    private bool _isPatrolling;
    /// <summary>
    /// CalmDown leaves it set, so one drone calls the neighbour at most once.
    /// </summary>
    private bool _hasCalledNeighbor;
    private Routine? _alarm;
    private Routine? _chirps;
    private IClipHolder? _alarmSound;

    public ProbeState DroneState { get; private set; }

    /// <summary>Also during the two seconds in which it gets up again.</summary>
    public bool IsStunned { get; private set; }

    public bool IsReady { get; private set; }
    public bool IsAlarmed => _alarm is not null;
    public PatrolMode PatrolMode { get; set; } = PatrolMode.Random;
    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    public Component GetInfo() => this;

    /// <summary>
    /// May be called again: the old chirping is stopped first, or two routines would sound side by
    /// side.
    /// </summary>
    public void Init()
    {
        CalmDown();
        _isPatrolling = true;
        _chirps?.Stop();
        _chirps = Routines.Start(Chirp());
    }

    public void AddPatrolPoints(IEnumerable<SceneObject> points) => _movePoints.AddRange(points);

    public void SetPatrolPoints(IEnumerable<SceneObject> patrolPoints)
    {
        _movePoints.Clear();
        _movePoints.AddRange(patrolPoints);
        // The old index could lie beyond the end of the new list.
        _currentMovePoint = 0;
    }

    public void Update()
    {
        if (!_isPatrolling || DroneState == ProbeState.Paralyze)
            return;
        // Decided afresh in each frame, so a single frame without sight goes to Patrol and wipes
        // the time watched so far.
        if (CanSeePlayer())
            Watch();
        else
            Patrol();
    }

    public virtual void Stun(StunType stunType)
    {
        // Also refuses during the reload, which keeps two Paralyzed routines from running over
        // each other.
        if (IsStunned)
            return;
        // These three kinds skip the timing and the announcement, but still bring the drone down
        // for the time that _stunTime holds already.
        if (stunType is not (StunType.None or StunType.SlowDown or StunType.Catch))
        {
            _stunTime = stunType switch
            {
                StunType.Freeze => _settings.frozenTime,
                StunType.Shocked => _settings.shockedTime,
                StunType.Exploded => _difficulty.GetCurrentDifficultySettings.explosionDuration,
                _ => _settings.stunnedTime,
            };
            MachineStuns.Announce(stunType, _stunTime, Object, _windows, _audio);
        }

        Routines.Start(Paralyzed(stunType == StunType.Freeze));
    }

    /// <summary>
    /// Takes back what Paralyzed did to the agent, the animator and the collider, and makes the
    /// drone open to stuns again.
    /// </summary>
    public virtual void ReturnDroneToPatrollingState()
    {
        IsStunned = parts.Agent.IsStopped = parts.Animator.Enabled = false;
        Object.Require<Collider>().LetsThrough = default;
    }

    public void HandleBulletHit(BulletAttribute attributes)
    {
        _slowing.HandleBulletHit(attributes);
        // Slowing hears of every hit, while a stun follows only from bullets that carry one.
        if (attributes.StunOf() is not StunType.None and var stun)
            Stun(stun);
    }

    public void HandleBulletStop(BulletAttribute attributes) => _slowing.HandleBulletStop(attributes);

    public virtual void HandleWorldItemHit(WorldItem item) => Stun(StunType.Hit);

    protected override void OnWake()
    {
        base.OnWake();
        // The debuff is a percentage: 25 becomes a step of 0.25. The colour of the first light is
        // the one that CalmDown later gives to all of them, so there must be at least one light.
        var tuning = _difficulty.GetCurrentDifficultySettings;
        (_settings, _slowing.SpeedDebuffStep, _defaultColor) = (tuning.flyDroneSettings, tuning.speedDebuff / 100f, parts.Lights[0].Tint);
        (parts.Agent.Brakes, parts.Agent.TurnSpeed, parts.Animator.Enabled) = (false, 160, false);
        parts.Sparks.Stop();
        _currentMovePoint = Runtime.Random.Next(_movePoints.Count);
        IsReady = true;
    }

    protected override void OnDisable() => CalmDown();

    private bool CanSeePlayer()
    {
        var (eye, player) = (parts.Body.Position, _player.Object.Position + Vector3.UnitY * 0.7f);
        var way = player - eye;
        // The ray comes last, so it is cast only for a player within range and in front of the
        // body, less than 90 degrees to either side.
        return !_settings.isIgnorePlayer && !_player.IsGone && way.Length() < _settings.distanceToDetect
            && Rotations.Between(parts.Body.Forward, way) < 90 && Runtime.Physics.MeetsPlayer(eye, player, Sightlines.Opaque);
    }

    private void Watch()
    {
        // Speed 0 halts the drone but leaves its destination, so that Patrol can go on along the
        // same way.
        parts.Agent.Speed = 0;
        var way = _player.MainCamera.Object.Position - parts.Body.Position;
        // Covers a share of the remaining turn: 0.12 of it in a frame of 0.02 seconds. The clamp
        // lets a very long frame finish the turn and not overshoot it.
        parts.Body.Rotation = Quaternion.Slerp(parts.Body.Rotation, Rotations.Looking(way), Maths.Clamp01(Clock.Delta * 6));
        // The root turns along only when the player is close. Under 0.1 he is almost straight
        // above or below, and the flat direction gives no heading.
        if (way.Flat().Length() is > 0.1f and < Near)
            Object.Rotation = Quaternion.Slerp(Object.Rotation, Rotations.Looking(way.Flat()), Maths.Clamp01(Clock.Delta * 12));
        _watched += Clock.Delta;
        // IsAlarmed keeps a second alarm routine from starting while the first one runs.
        if (_watched < _settings.timeBeforeAlarm || IsAlarmed)
            return;

        _alarm = Routines.Start(RedSignal());
        if (_difficulty.GetCurrentDifficultyMode == DifficultyMode.Hard && !_hasCalledNeighbor)
        {
            // Set even if there is no caller to answer.
            _hasCalledNeighbor = true;
            _caller?.CallNeighbor();
        }
    }

    private void Patrol()
    {
        if (_watched > 0)
            CalmDown();
        // Needed in each frame, since Watch has set the speed to 0 and bullets change the
        // multiplier.
        parts.Agent.Speed = _slowing.SpeedMultiplier * _settings.flySpeed;
        parts.Body.LocalRotation = Quaternion.Slerp(parts.Body.LocalRotation, Quaternion.Identity, Maths.Clamp01(Clock.Delta * 3));
        if (_movePoints.Count == 0 || !parts.Agent.IsOnMesh)
            return;

        // A point behind a door that is shut counts as reached where the way ends.
        var point = _movePoints[_currentMovePoint].Position;
        // A new destination is only sent in this frame. Whether it has been reached is first asked
        // in a later one.
        if (parts.Agent.Destination != point)
            parts.Agent.GoTo(point);
        else if (Vector3.Distance(Object.Position, point) < Near || parts.Agent.HasArrived)
            SetCurrentMovePoint();
    }

    private void SetCurrentMovePoint()
    {
        var last = _movePoints.Count - 1;
        // With a single point there is nowhere else to go, and Next would be asked for a number
        // below 0.
        if (last == 0)
            return;
        // After the reversal the drone stands at index 0 of the turned list. From C in A, B, C the
        // list becomes C, B, A, and the step below leads to B.
        if (PatrolMode == PatrolMode.PingPong && _currentMovePoint == last)
        {
            _movePoints.Reverse();
            _currentMovePoint = 0;
        }

        // A random step goes from 1 to last, so the same point never comes twice running. With
        // four points, index 2 and step 3 give 5 % 4 = 1. The remainder also closes the loop in
        // the other modes.
        var step = PatrolMode == PatrolMode.Random ? 1 + Runtime.Random.Next(last) : 1;
        _currentMovePoint = (_currentMovePoint + step) % _movePoints.Count;
    }

    /// <summary>
    /// The sound is stopped by itself, because it would play on after its routine has ended.
    /// Clearing _alarm is what makes IsAlarmed false again. Calling this without an alarm does no
    /// harm.
    /// </summary>
    private void CalmDown()
    {
        _alarm?.Stop();
        _alarmSound?.Stop();
        (_alarm, _alarmSound, _watched) = (null, null, 0);
        parts.Lights.Show(_defaultColor);
    }

    private IEnumerator<Wait> RedSignal()
    {
        parts.Lights.Show(SignalLamp.Red);
        _alarmSound = _audio.PlaySound3DAtTransform("event:/General/DroneAlarm", Object);
        while (true)
        {
            _events.Publish<IAlertEvent, Vector3, bool>(Object.Position, true);
            yield return Wait.NextFrame;
            // At this level the neighbour hears the noise up to 100 along the way he would walk.
            // It is made again in each round, a frame after the alert.
            _player.SetNoise(NoiseLevel.Alarm);
            yield return Wait.Seconds(AlarmInterval);
        }
    }

    private IEnumerator<Wait> Chirp()
    {
        // CalmDown doesn't end this, so the drone also chirps during an alarm or a stun.
        while (true)
        {
            _audio.PlaySound3DAtTransform("event:/General/Drone", Object);
            yield return Wait.Seconds(Runtime.Random.Between(25, 60));
        }
    }

    private IEnumerator<Wait> Paralyzed(bool isFrozen)
    {
        // Has to happen here, because Update returns early during the paralysis and Patrol can't
        // call off the alarm.
        CalmDown();
        DroneState = ProbeState.Paralyze;
        IsStunned = true;
        parts.Agent.IsStopped = true;
        parts.Animator.Enabled = true;
        Object.Require<Collider>().LetsThrough = LayerMask.Of(Layers.Player);
        var ice = isFrozen ? new Ice(parts.Hull) : null;
        ice?.Freeze();
        // Only ice puts the lights and the trail out. After any other stun they stay on.
        ShowLights(!isFrozen);
        parts.Animator.Play(CrashState);
        parts.Sparks.Play();
        yield return Wait.Seconds(_stunTime);

        ice?.Thaw();
        ShowLights(true);
        // From here on Update runs again, so the drone can already stare and raise its alarm,
        // while the agent stays stopped and further stuns are refused until the reload is over.
        DroneState = ProbeState.Work;
        parts.Sparks.Stop();
        parts.Animator.Play(ReloadState);
        yield return Wait.Seconds(ReloadSeconds);
        ReturnDroneToPatrollingState();
    }

    private void ShowLights(bool isOn)
    {
        parts.Trail?.IsActive = isOn;
        foreach (var light in parts.Lights)
            light.Enabled = isOn;
    }
}
