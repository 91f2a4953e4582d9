using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Minigames.Catapult.Level;

/// <summary>Answers a win or a loss with its popup: a win when the last catapult has been seen to burst. The duel ends when that has closed.</summary>
public sealed class MiniGameCatapultConcreteHandler(
    Provider provider, MiniGameCatapultFacade facade, IWindowHandler windows, MinigamePrizes prizes, IAudioSystem audio, Scene scene)
    : IInitializable
{
    private ProductPayout[] _prize = [];
    private Routine? _celebration;

    public bool IsCelebrating => _celebration is { IsRunning: true };

    public void Initialize()
    {
        provider.Win += OnWin;
        provider.Disabled += () => _celebration?.Stop();
        provider.Lose += OnLose;
    }

    /// <summary>Leaves the game. After a victory this only skips the celebration.</summary>
    public void Leave()
    {
        if (!IsCelebrating)
        {
            facade.StopMiniGame(EndGameReason.Close);
            return;
        }

        _celebration!.Stop();
        ShowPrize();
    }

    private void OnWin()
    {
        _prize = prizes.Pay(RewardedState.MiniGameCatapultWin, provider.Config.rewards!);
        audio.PlaySound(CatapultSounds.Win);
        _celebration = scene.Routines.Start(Celebrate());
    }

    private IEnumerator<Wait> Celebrate()
    {
        yield return Wait.Seconds(ResultBanner.Seconds);
        ShowPrize();
    }

    private void ShowPrize() => windows.OpenWindow(WindowType.CommonWinPopup, new CommonWinPopupData(
        () => facade.StopMiniGame(EndGameReason.Win),
        RewardedState.MiniGameCatapultWin,
        _prize));

    private void OnLose()
    {
        audio.PlaySound(CatapultSounds.Lose);
        windows.OpenWindow(WindowType.CommonLosePopup, new CommonLosePopupData(Closed: () => facade.StopMiniGame(EndGameReason.Lose)));
    }
}
