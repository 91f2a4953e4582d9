/*
 * Takes the player from a catch to one of two outcomes. RebornStart holds him; then Reborn frees
 * him, or Reload opens the fade and hands it RestartLevel as its callback. Once the player is
 * gone, RebornStart and Reload do nothing.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Blocker;

namespace Gloamvale.Game.Player.Spawning;

/// <summary>What follows a catch: the player is held, and then either released or the level starts again behind a fade.</summary>
public sealed class RebornHandler(IWindowHandler windows, IAdvertisementHandler ads, GameProgressCtrl progress, PlayerControllerNew player)
    : IPublisher<IRebornPlayerEvent>
{
    public event Action? OnPlayerLoose;

    public EventAggregator? EventAggregator { get; set; }

    public void RebornStart()
    {
        if (player.IsGone)
            return;

        if (windows.IsOpen(WindowType.ScreenBlocker))
            windows.CloseWindow(WindowType.ScreenBlocker);
        player.Catch();
    }

    public void Reborn()
    {
        // This comes before UnCatch, so the player is still held at this point.
        this.Event1();
        ResetRewardedState();
        player.UnCatch();
    }

    public void Reload()
    {
        if (!player.IsGone)
            windows.OpenWindow(WindowType.ScreenBlocker, new ScreenBlocker.OpenData(ScreenBlocker.Type.FadeIn, RestartLevel));
    }

    public void RestartLevel()
    {
        // Listeners run before the restart is asked for, so they still find the level they lost.
        OnPlayerLoose?.Invoke();
        progress.RestartCurrentLevel();
    }

    public void ResetRewardedState() => ads.RewardedState = RewardedState.Hint;
}
