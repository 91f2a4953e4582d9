using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ai;

public readonly record struct CustomStunTime(StunType StunType, float Duration);

// What bullets, traps, bats and thrown things do to an enemy.
public abstract partial class BaseAI : IBulletDamageable, IWorldItemDamageable, ITrapDamageable, IBeatable, IRebornPopupSource
{
    private const float ReStunGuardSeconds = 0.7f;

    [Inject] private readonly IWindowHandler _windowHandler = null!;
    private readonly Slowing _slowing = new();
    private double _guardedUntil;
    private float _paralyzedTime;

    public event Action? OnRebornAvailabilityChange;

    public float StunnedTime { get; set; }

    public float ShockedTime { get; set; }

    public float FreezingTime { get; set; }

    public float ExplodedTime { get; set; }

    /// <summary>Kinds that last their own time, whatever the hit asks for.</summary>
    public IReadOnlyList<CustomStunTime> CustomStunTime { get; init; } = [];

    /// <summary>The kind of the stun or paralysis in force.</summary>
    public StunType StunType { get; private set; }

    /// <summary>False for a moment after a hit, so that one bouncing thing counts once.</summary>
    public bool ReadyForStun => Clock.Time >= _guardedUntil;

    /// <summary>How many slowing bullets stick to the enemy.</summary>
    public float DebuffCount => _slowing.DebuffCount;

    public bool IsKnockedOut => StateType is StateAiType.Stunned or StateAiType.Paralyzed;

    public bool IsRebornAvailable => !IsKnockedOut;

    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    public bool IsActivationInstantaneous => true;

    public float GetSpeedMultiplier() => _slowing.SpeedMultiplier;

    public abstract void HandleWorldItemHit(WorldItem item);

    public virtual void HandleBulletHit(BulletAttribute attributes)
    {
        // Counted even while the enemy can't be stunned, since the end of the bullet takes the count back.
        _slowing.HandleBulletHit(attributes);
        if (ReadyForStun && attributes.StunOf() is not StunType.None and var stun)
            TakeBullet(stun);
    }

    public void HandleBulletStop(BulletAttribute attributes) => _slowing.HandleBulletStop(attributes);

    public float GetDefaultParalyzedTime(StunType type) => type switch
    {
        StunType.None or StunType.SlowDown => 0,
        StunType.Freeze => FreezingTime,
        StunType.Shocked => ShockedTime,
        StunType.Exploded => ExplodedTime,
        _ => StunnedTime,
    };

    /// <summary>How long a stun of this kind lasts for this enemy.</summary>
    public virtual float GetStunSeconds(StunType type, float? asked) =>
        CustomStunTime.Where(custom => custom.StunType == type).Select(custom => (float?)custom.Duration).FirstOrDefault()
        ?? asked ?? GetDefaultParalyzedTime(type);

    /// <summary>A stun never replaces a longer one, however little is left of that. A time of 0 stands for the kind's usual time.</summary>
    public bool CanBeParalyzedFromSource(StunType type, float time) =>
        type == StunType.None || GetStunSeconds(type, time == 0 ? null : time) >= _paralyzedTime;

    public virtual bool CanBeStunned(StunType type, float seconds) => ReadyForStun && CanBeParalyzedFromSource(type, seconds);

    public void SetParalyzed(StunType type, float paralyzeTime, bool useParalyzeTime)
    {
        if (CanBeParalyzedFromSource(type, useParalyzeTime ? paralyzeTime : 0))
            SetStateByParalyzedType(type, useParalyzeTime ? paralyzeTime : null);
    }

    public void Stun(StunType type, float seconds, bool silent) => Stun(type, seconds, silent, useParalyzeTime: false);

    public void Beat(StunType stunType, float seconds) => Stun(stunType, seconds, silent: true, useParalyzeTime: true);

    public void Stun(StunType type, float seconds, bool silent, bool useParalyzeTime)
    {
        SetParalyzed(type, seconds, useParalyzeTime);
        if (!silent)
            TellStun(type, GetStunSeconds(type, useParalyzeTime ? seconds : null));
    }

    public virtual void SetStateByParalyzedType(StunType stunType, float? duration)
    {
        if (stunType is StunType.Freeze or StunType.Shocked)
            EnterParalysis(stunType, duration);
        else if (stunType is StunType.Hit or (>= StunType.Exploded and <= StunType.Minecraft))
            EnterStun(stunType, duration);
        else
            Log.Error("Unknown paralyzed type!");
    }

    /// <summary>For the state of the stun, as it begins and ends. Since the old one ends first, none can clear another's record.</summary>
    public void SetParalyzedInfo(StunType type, float time) => (StunType, _paralyzedTime) = (type, time);

    /// <summary>What the enemy does when a stun is over.</summary>
    public abstract void Recover();

    internal void TellStun(StunType type, float seconds)
    {
        var term = type switch
        {
            StunType.Freeze => "HIT_ENEMY_FROZEN_P1",
            StunType.Shocked => "HIT_ENEMY_STUN_P1",
            _ => "HIT_ENEMY_P1",
        };
        _windowHandler.OpenWindow(WindowType.PopupText, Runtime.Texts.Format(term, (int)seconds));
    }

    protected abstract void EnterParalysis(StunType type, float? duration);

    protected abstract void EnterStun(StunType type, float? duration);

    protected virtual void TakeBullet(StunType type)
    {
        StartReStunGuard();
        SetParalyzed(type, 0, useParalyzeTime: false);
    }

    protected void StartReStunGuard() => _guardedUntil = Clock.Time + ReStunGuardSeconds;
}
