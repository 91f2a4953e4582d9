using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Player;

// What bullets, traps and hazards do to the player.
public sealed partial class PlayerControllerNew : IBulletDamageable, ITrapDamageable
{
    private const float BulletEffectSeconds = 5;
    private const float RespiteSeconds = 3;
    private const float LookRoundSeconds = 5;
    private static readonly WindowType[] Pockets = [WindowType.ItemDescriptionView, WindowType.BackpackView, WindowType.ChestView];

    [Inject] private readonly AnalyticProvider _analytics = null!;
    private double _respiteEnds;
    private double _looksRoundUntil;

    /// <summary>He has left through a door to another level, and nothing in this one can hold him back.</summary>
    public bool IsGone { get; set; }

    /// <summary>He can't move, or could not a moment ago: nobody fires at him, and no shot freezes him.</summary>
    public bool IsSpared =>
        _state.HasAnyState(PlayerState.IsFrozen | PlayerState.IsCaught) || Clock.Time < _respiteEnds || IsLookingRound;

    /// <summary>He has just come back from a film or a reward, and doesn't know yet who is near: nobody goes for him.</summary>
    public bool IsLookingRound => IsGone || Clock.Time < _looksRoundUntil;

    /// <summary>No man may go after him, for where he is or for what he has just come from.</summary>
    public bool IsOutOfBounds => _state.HasState(PlayerState.IsPlayerInSafeZone) || IsLookingRound;

    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    public bool IsActivationInstantaneous => false;

    public void HandleBulletHit(BulletAttribute attributes)
    {
        if (attributes.HasFlag(BulletAttribute.Freeze) && !IsSpared)
        {
            StopAllEffects();
            FreezePlayer(BulletEffectSeconds);
        }

        _movement.Slowing.HandleBulletHit(attributes);
        if (attributes.HasFlag(BulletAttribute.Exploded))
            StunPlayer(BulletEffectSeconds);
    }

    public void HandleBulletStop(BulletAttribute attributes) => _movement.Slowing.HandleBulletStop(attributes);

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
        PutPocketsAway();
        _effects.Stun(seconds, StopPlayer, ReleaseUnlessCaught);
        _analytics.GetEvent<IEffectStunDesignAe>().Publish(SubEventId.MainGame, _currentLevelName, CharacterID);
    }

    public void ShockPlayer(float seconds)
    {
        PutPocketsAway();
        _effects.Shock(seconds, StopPlayer, ReleaseUnlessCaught);
        _analytics.GetEvent<IEffectEntityDesignAe>().Publish(SubEventId.MainGame, _currentLevelName, CharacterID, StunType.Shocked);
    }

    public void FreezePlayer(float seconds)
    {
        PutPocketsAway();
        _effects.Freeze(seconds, StopPlayer, Thaw);
        _analytics.GetEvent<IEffectEntityDesignAe>().Publish(SubEventId.MainGame, _currentLevelName, CharacterID, StunType.Freeze);
    }

    public void LookRound() => _looksRoundUntil = Clock.Time + LookRoundSeconds;

    /// <summary>Or they would hide who is coming, and stay open under the effect, where nothing can be clicked.</summary>
    private void PutPocketsAway()
    {
        foreach (var window in Pockets)
            _windows.CloseWindow(window);
    }

    private void Thaw()
    {
        GiveRespite();
        ReleaseUnlessCaught();
    }

    private void GiveRespite() => _respiteEnds = Clock.Time + RespiteSeconds;
}
