/*
 * Stands between the HUD's view and the duel. Button events go out to the provider, the windows
 * and the facade, while events of the data come back as health, targets, threat and aim.
 * OnRoundBegun fills the gauges at the start of a round; after that, changes and the reported aim
 * keep them current. Open and OnClose must name the same handlers, or a closed HUD would go on
 * being called.
 */
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames.Catapult.Level;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Minigames.Catapult.Ui;

public interface IShootBtnEvent : IEvent<IShootBtnEvent>;

/// <summary>
/// Carries true for a press and false for a release.
/// </summary>
public interface IShieldBtnEvent : IEvent<IShieldBtnEvent, bool>;

public interface IPauseBtnEvent : IEvent<IPauseBtnEvent>;

public interface ILeaveBtnEvent : IEvent<ILeaveBtnEvent>;

public sealed class HudMiniGameCatapult(
    HudMiniGameCatapultView view, IWindowHandler windows, Provider provider, MiniGameCatapultFacade facade, SettingsHolder settings,
    IAudioSystem audio)
    : Controller<HudMiniGameCatapultView>(view, windows), IShootBtnEvent, IShieldBtnEvent, IPauseBtnEvent, ILeaveBtnEvent
{
    private int MaxPlayerHealth => provider.Config.playerConfig.health;

    public override void Open(object? openData)
    {
        provider.Initialized += OnRoundBegun;
        provider.PlayerData.FinishAimPositionChanged += OnAimMoved;
        provider.PlayerData.PlayerHealthChanged += OnHealthChanged;
        provider.EnemyData.DiedEnemy += ShowEnemies;
        settings.OnControlsOpacityChanged += ConcreteView.SetOpacity;
        ConcreteView.SetOpacity(settings.ControlsUIOpacityClamped);
        // If the first enemy is already active, the round began before this window opened and
        // Initialized has gone by, so the gauges are filled here.
        if (provider.EnemyData.Enemies is [{ IsActive: true }, ..])
            OnRoundBegun();
    }

    public override void OnClose()
    {
        provider.Initialized -= OnRoundBegun;
        provider.PlayerData.FinishAimPositionChanged -= OnAimMoved;
        provider.PlayerData.PlayerHealthChanged -= OnHealthChanged;
        provider.EnemyData.DiedEnemy -= ShowEnemies;
        settings.OnControlsOpacityChanged -= ConcreteView.SetOpacity;
    }

    void IEvent<IShootBtnEvent>.OnEvent() => provider.Shoot();

    void IEvent<IShieldBtnEvent, bool>.OnEvent(bool isPressed) => provider.EnablePlayerShield(isPressed);

    void IEvent<IPauseBtnEvent>.OnEvent() => WindowHandler.OpenWindow(WindowType.SettingsPopup);

    /// <summary>
    /// Ends with Close, which pays nothing: a prize is paid in answer to Win alone.
    /// </summary>
    void IEvent<ILeaveBtnEvent>.OnEvent() =>
        WindowHandler.AskToLeave(() => facade.StopMiniGame(EndGameReason.Close));

    private void OnRoundBegun()
    {
        audio.PlaySound(CatapultSounds.Start);
        // The round starts with the shield lowered in the data, so the view's flag has to follow.
        // Otherwise the next press would pass for a repeat and not be published.
        ConcreteView.ReleaseShield();
        ConcreteView.SetHealth(provider.PlayerData.PlayerHealth, MaxPlayerHealth);
        ShowEnemies();
    }

    private void OnHealthChanged(int health)
    {
        provider.PlayerData.Camera.ShowDamage(health, MaxPlayerHealth);
        ConcreteView.SetHealth(Math.Max(health, 0), MaxPlayerHealth);
    }

    /// <summary>
    /// Runs at the start of a round and after a death: with one of three enemies down it shows two
    /// standing of three.
    /// </summary>
    private void ShowEnemies() => ConcreteView.SetTargets(provider.EnemyData.Standing, provider.EnemyData.Enemies.Count);

    // The aim is reported in every frame of a round.
    private void OnAimMoved(Vector3 end)
    {
        // Stays null when no enemy threatens, which hides the warning. Threats of 0.7 and 0.4
        // leave 0.4, and the shield's state is passed along because it counts in what an enemy
        // reports.
        float? threat = null;
        foreach (var enemy in provider.EnemyData.Enemies)
        {
            // The stone that comes first.
            if (enemy.GetThreat(provider.PlayerData.PlayerShieldActive) is { } left && (threat is null || left < threat))
                threat = left;
        }

        ConcreteView.ShowThreat(threat);

        var player = provider.PlayerData;
        // The aim is a point in the world and has to be projected anew for each report, as the
        // camera may have turned since.
        ConcreteView.ShowAim(player.Camera.WorldToScreen(end).AsVector2(), player.IsAimOnEnemy, provider.CanShoot);
    }
}
