/*
 * Adds sight, stuns and slowing to the roaming creature, with numbers from the current difficulty.
 * The base class asks IsAfterPlayer whether to chase, and its behaviour tree leads to CatchPlayer
 * when the player is in reach. Hits go through Stun, which sets the end time and starts one
 * routine that calls StartStun, waits and calls EndStun. The two concrete kinds choose their
 * sounds and settings, and the robocat adds shocks and particles.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Minigames.Dendroid;
using Gloamvale.Game.Minigames.Robocat;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Blocker;

namespace Gloamvale.Game.Minigames.PatrollingUnits;

/// <summary>One that must see the player before it hunts him, and that weapons stun and slow.</summary>
public abstract class MinigamePatrollingUnitView(Puppet puppet)
    : RoamingUnitView(puppet), IRebornPopupSource, IStunnable, IBulletDamageable, IWorldItemDamageable
{
    /// <summary>Seconds for which it goes on chasing without seeing the player.</summary>
    private const float Memory = 3;

    [Inject] private readonly GameProgressCtrl _progress = null!;

    private readonly Slowing _slowing = new();
    /// <summary>
    /// Filled in OnPop, which must run before speeds, sight or stuns are used.
    /// </summary>
    private PatrollingMinigameUnitsConfig _config;
    /// <summary>
    /// A time on Clock, not a duration. SitOut compares against it in each frame, so moving it on
    /// lengthens a stun that is already running.
    /// </summary>
    private double _stunnedUntil;
    private double _forgetsAt;

    public event Action? OnRebornAvailabilityChange;

    public bool IsRebornAvailable => !IsStunned;

    public float SpeedMultiplier => _slowing.SpeedMultiplier;

    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    protected override float WalkSpeed => _config.walkSpeed * SpeedMultiplier;

    protected override float RunSpeed => _config.runSpeed * SpeedMultiplier;

    /// <summary>
    /// Slowing is handled apart from stunning: a bullet may do either or both, and HandleBulletStop
    /// passes only to the slowing.
    /// </summary>
    public virtual void HandleBulletHit(BulletAttribute attributes)
    {
        _slowing.HandleBulletHit(attributes);
        if (attributes.HasAttribute(BulletAttribute.Exploded))
            Stun(StunType.Hit);
        if (attributes.HasAttribute(BulletAttribute.Freeze))
            Stun(StunType.Freeze);
    }

    public void HandleBulletStop(BulletAttribute attributes) => _slowing.HandleBulletStop(attributes);

    public void HandleWorldItemHit(WorldItem item) => Stun(StunType.Hit);

    /// <summary>A further stun prolongs the first, which keeps its kind.</summary>
    public void Stun(StunType stunType)
    {
        // Set before the check, because a running SitOut needs the new end as much as a new one
        // does. With a stunnedTime of 4, hits at 10 and 12 end the stun at 16, not 18.
        _stunnedUntil = Clock.Time + _config.stunnedTime;
        if (!IsStunned)
            Routines.Start(SitOut(stunType));
    }

    public override void OnPop()
    {
        // Read again at each pop, so a changed difficulty counts from the next one. The debuff is
        // in percent: 25 becomes a step of 0.25.
        var settings = Difficulty.GetCurrentDifficultySettings;
        (_config, _slowing.SpeedDebuffStep) = (ConfigIn(settings), settings.speedDebuff / 100f);
        // A reused unit must not start with the slowing of its last life.
        _slowing.Clear();
        base.OnPop();
    }

    protected abstract PatrollingMinigameUnitsConfig ConfigIn(in DifficultySettings settings);

    protected override void OnDisable()
    {
        base.OnDisable();

        // The routine that would have ended it stops with the object.
        if (IsStunned && !IsDestroyed)
            EndStun();
    }

    protected override bool IsAfterPlayer()
    {
        var (way, distance) = (WayToPlayer, WayToPlayer.Length());
        // The angle spreads half to either side, so a viewAngle of 90 allows 45 left or right. A
        // unit that is already chasing needn't face the player.
        var isInView = IsChasing || Rotations.Between(Object.Forward, way.Flat()) <= _config.viewAngle / 2;
        // Within awarenessDistance the direction doesn't matter; beyond it the player must be in
        // view and within viewDistance. Both cases need a clear line of sight. A last sighting at
        // 20 keeps the chase up until 23.
        if ((distance <= _config.awarenessDistance || (isInView && distance <= _config.viewDistance)) && HasLineOfSight(Sightlines.Opaque))
            _forgetsAt = Clock.Time + Memory;
        return Clock.Time < _forgetsAt;
    }

    protected override void CatchPlayer()
    {
        // With showReborn the level goes on behind an offer, whose callback stuns this unit.
        // Without it the player is caught, and the level's restart is handed to the screen
        // blocker.
        if (_config.showReborn)
        {
            OfferReborn(new(OnTimeOutCanceledAdditional: () => Stun(StunType.Hit), Source: this));
            return;
        }

        Player.Catch();
        Windows.OpenWindow(WindowType.ScreenBlocker, new ScreenBlocker.OpenData(ScreenBlocker.Type.FadeIn, _progress.RestartCurrentLevel));
    }

    /// <summary>
    /// The agent is switched off before the body stops being kinematic, so that navigation and
    /// physics don't both move the unit. Kinds not named below still stun it, but without message,
    /// sound or puppet effect.
    /// </summary>
    protected virtual void StartStun(StunType type)
    {
        (IsStunned, NavAgent.Enabled, Body.IsKinematic) = (true, false, false);
        // Raised after IsStunned is set, so a listener that reads IsRebornAvailable gets false.
        OnRebornAvailabilityChange?.Invoke();
        if (type == StunType.Freeze)
        {
            Say("HIT_ENEMY_FROZEN_P1", _config.stunnedTime);
            Puppet.SetFrozen(true);
        }
        else if (type is StunType.Shocked or StunType.Hit or StunType.BrokenNeck or StunType.UnicornHit or StunType.ChickenHit
            or StunType.DuckHit or StunType.Minecraft)
        {
            Say(type == StunType.Shocked ? "HIT_ENEMY_STUN_P1" : "HIT_ENEMY_P1", _config.stunnedTime);
            Sound("event:/General/MechanicHitEffect");
            Puppet.SetStunned(true);
        }
    }

    /// <summary>
    /// Undoes StartStun in reverse: the body is kinematic again before the agent takes over. Both
    /// puppet effects are cleared, as the kind of stun isn't known here.
    /// </summary>
    protected virtual void EndStun()
    {
        (IsStunned, Body.IsKinematic, NavAgent.Enabled) = (false, true, true);
        Puppet.SetStunned(false);
        Puppet.SetFrozen(false);
    }

    private IEnumerator<Wait> SitOut(StunType type)
    {
        StartStun(type);
        while (Clock.Time < _stunnedUntil)
            yield return Wait.NextFrame;
        EndStun();
    }
}

public sealed class MinigamePatrollingDendroidView(Puppet puppet) : MinigamePatrollingUnitView(puppet)
{
    protected override string SoundStep => DendroidSounds.Step;

    protected override string SoundAttack => DendroidSounds.Attack;

    protected override string SoundStun => DendroidSounds.Hit;

    protected override PatrollingMinigameUnitsConfig ConfigIn(in DifficultySettings settings) => settings.patrollingDendroidSettings;
}

/// <summary>Being of tin, it also minds shocks.</summary>
public sealed class MinigamePatrollingRobocatView(Puppet puppet, ParticleEmitter stunParticles)
    : MinigamePatrollingUnitView(puppet), ITrapDamageable
{
    public bool IsActivationInstantaneous => true;

    protected override string SoundStep => RobocatSounds.Step;

    protected override string SoundAttack => RobocatSounds.Damage;

    protected override string SoundStun => RobocatSounds.Shock;

    protected override string SoundIdle => RobocatSounds.Meow;

    public bool CanBeStunned(StunType type, float seconds) => type == StunType.Shocked;

    /// <summary>
    /// The length comes from stunnedTime in the settings, so seconds and silent have no effect.
    /// </summary>
    public void Stun(StunType type, float seconds, bool silent) => Stun(type);

    public override void HandleBulletHit(BulletAttribute attributes)
    {
        // Asked for before the base looks at explosions and freezing, so that a bullet with
        // several attributes asks for the shock first.
        if (attributes.HasAttribute(BulletAttribute.Shock))
            Stun(StunType.Shocked);
        base.HandleBulletHit(attributes);
    }

    protected override PatrollingMinigameUnitsConfig ConfigIn(in DifficultySettings settings) => settings.patrollingRobocatSettings;

    protected override void StartStun(StunType type)
    {
        base.StartStun(type);
        if (type is StunType.Shocked or StunType.Hit)
            stunParticles.Play();
    }

    protected override void EndStun()
    {
        base.EndStun();
        // Called after any stun, also one that played no particles.
        stunParticles.Stop();
    }
}
