using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.World.Damage;

namespace Gloamvale.Game.Player;

// What bullets, traps and hazards do to the player.
public sealed partial class PlayerControllerNew : IBulletDamageable, ITrapDamageable
{
    private const float BulletEffectSeconds = 5;

    [Inject] private readonly AnalyticProvider _analytics = null!;

    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    public bool IsActivationInstantaneous => false;

    public void HandleBulletHit(BulletAttribute attributes)
    {
        if (attributes.HasFlag(BulletAttribute.Freeze))
        {
            StopAllEffects();
            FreezePlayer(BulletEffectSeconds);
        }

        if (attributes.HasFlag(BulletAttribute.SlowDown))
            _movement.SpeedMultiplier -= _movement.SpeedDebuffStep;
        if (attributes.HasFlag(BulletAttribute.Exploded))
            StunPlayer(BulletEffectSeconds);
    }

    public void HandleBulletStop(BulletAttribute attributes)
    {
        if (attributes.HasFlag(BulletAttribute.SlowDown))
            _movement.SpeedMultiplier += _movement.SpeedDebuffStep;
    }

    public bool CanBeStunned(StunType type, float seconds) => HasControl;

    public void Stun(StunType type, float seconds, bool silent)
    {
        StopAllEffects();
        SetNoise(NoiseLevel.Alarm);
        if (type == StunType.Freeze)
            FreezePlayer(seconds);
        else if (type == StunType.Shocked)
            ShockPlayer(seconds);
        else if (type == StunType.Hit)
            StunPlayer(seconds);
    }

    public void StunPlayer(float seconds)
    {
        _effects.Stun(seconds, StopPlayer, ReleaseUnlessCaught);
        _analytics.GetEvent<IEffectStunDesignAe>().Publish(SubEventId.MainGame, _currentLevelName, CharacterID);
    }

    public void ShockPlayer(float seconds)
    {
        _effects.Shock(seconds, StopPlayer, ReleaseUnlessCaught);
        _analytics.GetEvent<IEffectEntityDesignAe>().Publish(SubEventId.MainGame, _currentLevelName, CharacterID, StunType.Shocked);
    }

    public void FreezePlayer(float seconds)
    {
        _effects.Freeze(seconds, StopPlayer, ReleaseUnlessCaught);
        _analytics.GetEvent<IEffectEntityDesignAe>().Publish(SubEventId.MainGame, _currentLevelName, CharacterID, StunType.Freeze);
    }
}
