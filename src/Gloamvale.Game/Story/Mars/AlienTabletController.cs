using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Story.Mars;

/// <param name="AlienTabletGO">Hangs between the player's hands, and is read along its +z.</param>
public sealed record AlienTabletData(SceneObject AlienTabletGO);

/// <summary>Raises the tablet, pauses the game while it is up, and puts it away when its window closes.</summary>
public sealed class AlienTabletController(
    AlienTabletData data, Scene scene, IWindowHandler windows, IAudioSystem audio, PlayerControllerNew player, PlayerStateHolder state,
    TimeManager time, HudHandler hud, HelpArrowMediator help)
{
    private const float GestureSeconds = 1.2f;

    private bool _isRaised;

    /// <summary>A request has been dealt with: the tablet is up, or will not come.</summary>
    public event Action<bool>? OnAlienTabletActivated;

    private Scheduler Scheduler => scene.Runtime.Scheduler;

    public async Task ShowTablet()
    {
        await Scheduler.While(() => state.HasState(PlayerState.IsDroppingItem), scene.Token);
        if (state.HasState(PlayerState.CanTakeOtherItem))
        {
            // Hands that are interrupted never answer, so their answer is not waited for for ever.
            var (areFree, patience) = (false, scene.Runtime.Clock.Time + 2 * GestureSeconds);
            player.HideItemInHandsAsync(() => areFree = true);
            await Scheduler.Until(() => areFree || scene.Runtime.Clock.Time > patience, scene.Token);
            if (areFree && !state.HasState(PlayerState.IsControlDisabled))
                await Raise();
        }
        OnAlienTabletActivated?.Invoke(true);
    }

    public void HideTablet()
    {
        time.ResumeGame(this);
        if (_isRaised && !scene.Token.IsCancellationRequested)
            Lower().Forget(scene.Runtime.Log);
    }

    private async Task Raise()
    {
        _isRaised = true;
        player.TakeTablet();
        audio.PlaySound("event:/Level3/TakeTablet");
        Show(true);
        windows.OpenWindow(WindowType.AlienTablet, data);
        await Scheduler.Delay(GestureSeconds, scene.Token);
        if (!_isRaised)
            return;

        if (windows.IsOpen(WindowType.AlienTablet) && !state.HasState(PlayerState.IsControlDisabled))
        {
            time.PauseGame(this);
            return;
        }
        windows.CloseWindow(WindowType.AlienTablet);
        HideTablet();
    }

    private async Task Lower()
    {
        _isRaised = false;
        player.HideTablet();
        await Scheduler.Delay(GestureSeconds, scene.Token);
        Show(false);
    }

    private void Show(bool isShown)
    {
        data.AlienTabletGO.IsActive = isShown;
        help.Arrow.SetVisible(!isShown);

        // A film that has begun meanwhile has put the player away, and brings the HUD back itself.
        if (player.Object.IsActive)
            hud.SetHudActive(!isShown);
    }
}
