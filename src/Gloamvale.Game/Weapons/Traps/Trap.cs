/*
 * Runs the common cycle of a trap, from detection through warning to activation. On each fixed
 * step FixedUpdate gathers victims into _near, turns the warning on or off, calls OnUpdate, and
 * starts Activate for the first victim that qualifies. Activate sets IsActive, which keeps the
 * trap from being ready until a throw, being taken in hands, disabling or a subclass clears it.
 * Subclasses choose the stun and hook into the start, the end and the harm done. SetWarning is
 * where the warning and its sound change, and where the timer restarts.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.Weapons.Traps;

/// <summary>
/// Lies in wait. An enemy sets it off at once, the player only after its warning. It looks for itself who is near, since a trigger
/// would not tell of those who are moved or switched off inside it.
/// </summary>
public abstract class Trap : Armament, IItemThrowHandler, IFixedUpdate
{
    public const float DetectionRadius = 1.4f;
    public const float DetectionMaxTimer = 1.5f;

    private const float TouchingDistance = 0.55f;
    private const float SoakedWithin = 0.2f;
    private static readonly LayerMask Victims = LayerMask.Of(Layers.Player, Layers.Enemy, Layers.Npc, Layers.Water);

    [Inject] private readonly DifficultyDataHolder _difficulty = null!;
    [Inject] private readonly ISceneController _scenes = null!;
    [Inject] private readonly TimeManager _time = null!;

    private readonly List<Collider> _near = [];
    private IClipHolder? _warning;
    /// <summary>
    /// Counts how long the warning has lasted, not how long any one victim has been near: one who
    /// comes late shares the time already run.
    /// </summary>
    private float _detectionTimer;
    private bool _isPlayerNear;

    public event Action? OnTrapTriggeredByPlayer;

    /// <summary>It has fired, and has not been set again.</summary>
    public bool IsActive { get; protected set; }

    public bool IsWarning { get; private set; }

    public string WarningSignal { get; init; } = "event:/InventoryItems/Traps/Beep";

    public string? ActivationSound { get; init; }

    public ParticleEmitter ActivationParticles { get; set; } = null!;

    public string ThrowTerm => "HUD_LAY_TRAP";

    public virtual bool IsTrapReady => !IsInHands && !IsActive;

    protected abstract StunType ParalyzeType { get; }

    protected virtual float StunTime => ParalyzeType switch
    {
        StunType.Freeze => Tuning.freezeDuration,
        StunType.Shocked => Tuning.shockedDuration,
        _ => Tuning.stunnedDuration,
    };

    protected virtual float ActivationTime => StunTime;

    private DifficultySettings Tuning => _difficulty.GetCurrentDifficultySettings;

    public void FixedUpdate()
    {
        LookForVictims();
        // The order matters: the warning depends on the fresh _near, and both NotePlayer and
        // OnUpdate read the IsWarning set here.
        SetWarning(_near.Count > 0 && IsTrapReady);
        NotePlayer(IsWarning && _near.Contains(PlayerController.MovementSettings.Collider));
        OnUpdate();
        if (!IsWarning)
            return;

        _detectionTimer += Clock.FixedStep;
        foreach (var collider in _near)
        {
            // LookForVictims has already dropped the colliders without an ITrapDamageable, so
            // Require finds one.
            var target = collider.Object.Require<ITrapDamageable>();
            if ((target.IsActivationInstantaneous || _detectionTimer > DetectionMaxTimer)
                && CanReachTarget(collider) && target.CanBeStunned(ParalyzeType, StunTime))
            {
                Routines.Start(Activate(target));
                return;
            }
        }
    }

    public override void OnTookInHands()
    {
        base.OnTookInHands();
        // Cuts off a running Activate, whose OnTrapActivationEnd then doesn't come, so Rearm has
        // to clear the state and the particles in its place.
        Routines.StopAll();
        Rearm();
    }

    public void OnItemThrown() => (Object.Rotation, IsActive) = (Quaternion.Identity, false);

    protected virtual void OnUpdate()
    {
    }

    protected virtual void OnWarningChange()
    {
    }

    protected abstract void OnTrapActivationStart();

    protected virtual void OnTrapActivationEnd()
    {
    }

    protected virtual void DamageTarget(ITrapDamageable target) => target.Stun(ParalyzeType, StunTime, silent: false);

    protected override void OnEnable()
    {
        _time.OnGamePause += PauseWarning;
        _time.OnGameResume += ResumeWarning;
    }

    protected override void OnDisable()
    {
        _time.OnGamePause -= PauseWarning;
        _time.OnGameResume -= ResumeWarning;
        Rearm();
    }

    private void Rearm()
    {
        IsActive = false;
        SetWarning(false);
        ActivationParticles.Stop(clear: true);
    }

    private void LookForVictims()
    {
        _near.Clear();
        if (!IsInHands && !IsActive)
            Runtime.Physics.Overlap(Volume.Sphere(Object.Position, DetectionRadius), Victims, _near, triggers: true);

        // Goes backwards, as RemoveAt shifts the later entries down.
        for (var i = _near.Count - 1; i >= 0; i--)
        {
            // A solid collider needs only an ITrapDamageable; a trigger must also pass IsSoakedBy.
            var isVictim = _near[i].Object.Get<ITrapDamageable>() is { } target && (!_near[i].IsTrigger || IsSoakedBy(_near[i], target));
            if (!isVictim)
                _near.RemoveAt(i);
        }
    }

    /// <summary>Water, which is a trigger, must be met, and is no reason for a warning: it freezes at once, or not at all.</summary>
    private bool IsSoakedBy(Collider water, ITrapDamageable target) =>
        Vector3.Distance(water.Bounds.ClosestPoint(Object.Position), Object.Position) < SoakedWithin
        && target.CanBeStunned(ParalyzeType, StunTime);

    private void PauseWarning() => _warning?.Pause();

    private void ResumeWarning() => _warning?.UnPause();

    private void SetWarning(bool isOn)
    {
        // FixedUpdate calls this on each step. Without the check the timer would return to 0 every
        // time, never reach its limit, and the sound would start anew.
        if (isOn == IsWarning)
            return;

        _warning?.Stop();
        (IsWarning, _detectionTimer, _warning) = (isOn, 0, isOn ? Audio.PlaySound3DAtTransform(WarningSignal, Object) : null);
        OnWarningChange();
    }

    private void NotePlayer(bool isNear)
    {
        // Reports only the arrival. The flag falls when the player leaves or the warning ends, so
        // the next approach counts again.
        if (isNear && !_isPlayerNear)
            Analytics.GetEvent<IChasePlayerDesignAe>().Publish(SubEventId.MainGame, _scenes.ActiveLevelName ?? "", ItemId);
        _isPlayerNear = isNear;
    }

    /// <summary>
    /// Triggers, and targets within 0.55, skip the wall check. For the others the line starts half
    /// a unit above the trap and runs to the middle of the target's bounds.
    /// </summary>
    private bool CanReachTarget(Collider target) =>
        target.IsTrigger || Vector3.Distance(target.Object.Position, Object.Position) <= TouchingDistance
        || !Runtime.Physics.IsWallBetween(Object.Position + Vector3.UnitY * 0.5f, target.Bounds.Center);

    private IEnumerator<Wait> Activate(ITrapDamageable target)
    {
        IsActive = true;
        // Ends the warning before OnTrapActivationStart, since overrides of OnWarningChange reset
        // a pose that the start hook may then set.
        SetWarning(false);
        ActivationParticles.Play();
        if (ActivationSound is not null)
            Audio.PlaySound3DAtPosition(ActivationSound, Object.Position);
        OnTrapActivationStart();
        DamageTarget(target);
        if (target is PlayerControllerNew)
        {
            Analytics.GetEvent<ICaughtEnemyDesignAe>().Publish(SubEventId.MainGame, _scenes.ActiveLevelName ?? "", ItemId);
            OnTrapTriggeredByPlayer?.Invoke();
        }

        yield return Wait.Seconds(ActivationTime);
        ActivationParticles.Stop();
        OnTrapActivationEnd();
    }
}
