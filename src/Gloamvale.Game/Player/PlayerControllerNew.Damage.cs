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
    private static readonly WindowType[] Pockets = [WindowType.ItemDescriptionView, WindowType.BackpackView, WindowType.ChestView];

    [Inject] private readonly AnalyticProvider _analytics = null!;

    /// <summary>The player has left through a door to another level, and nothing in this one can hold him back.</summary>
    public bool IsGone { get; set; }

    /// <summary>The player is frozen or held, and isn't fired at.</summary>
    public bool IsOvercome => _state.HasAnyState(PlayerState.IsFrozen | PlayerState.IsCaught);

    /// <summary>Enemies may not follow the player where he is.</summary>
    public bool IsOutOfBounds => IsGone || _state.HasState(PlayerState.IsPlayerInSafeZone);

    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    public bool IsActivationInstantaneous => false;

    /// <summary>
    /// The frame that pauses the game still has physics steps. An effect that began in one would lock the window that has opened.
    /// </summary>
    private bool IsGamePaused => Clock.TimeScale == 0;

    public void HandleBulletHit(BulletAttribute attributes)
    {
        _movement.Slowing.HandleBulletHit(attributes);

        // One that was fired just before the catch would cost the player his second chance.
        if (IsGamePaused || _state.HasState(PlayerState.IsCaught))
            return;

        if (attributes.HasFlag(BulletAttribute.Freeze))
        {
            StopAllEffects();
            FreezePlayer(BulletEffectSeconds);
        }

        if (attributes.HasFlag(BulletAttribute.Exploded))
            StunPlayer(BulletEffectSeconds);
    }

    public void HandleBulletStop(BulletAttribute attributes) => _movement.Slowing.HandleBulletStop(attributes);

    public bool CanBeStunned(StunType type, float seconds) => HasControl && !IsGamePaused;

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
        _effects.Freeze(seconds, StopPlayer, ReleaseUnlessCaught);
        _analytics.GetEvent<IEffectEntityDesignAe>().Publish(SubEventId.MainGame, _currentLevelName, CharacterID, StunType.Freeze);
    }

    /// <summary>An open pocket pauses the game, so that the effect, which blocks the way out of the pocket, would never end.</summary>
    private void PutPocketsAway()
    {
        foreach (var window in Pockets)
            _windows.CloseWindow(window);
    }
}
