/*
 * Initialize subscribes to the provider's results; a win or a loss then plays its sound and opens
 * its popup. The event itself stops nothing: facade.StopMiniGame is handed to the popup as a
 * callback, so the end waits for the popup.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Minigames.Catapult.Level;

/// <summary>Answers a win or a loss with its popup. The duel ends when that has closed.</summary>
public sealed class MiniGameCatapultConcreteHandler(
    Provider provider, MiniGameCatapultFacade facade, IWindowHandler windows, MinigamePrizes prizes, IAudioSystem audio) : IInitializable
{
    public void Initialize()
    {
        provider.Win += OnWin;
        provider.Lose += OnLose;
    }

    private void OnWin()
    {
        // Paid first, because the popup is handed the prize that Pay returns. The rewards can't be
        // null here: PlayerDataHolder refuses a config without them.
        var prize = prizes.Pay(RewardedState.MiniGameCatapultWin, provider.Config.rewards!);
        audio.PlaySound(CatapultSounds.Win);
        windows.OpenWindow(WindowType.CommonWinPopup, new CommonWinPopupData(
            () => facade.StopMiniGame(EndGameReason.Win), RewardedState.MiniGameCatapultWin, prize));
    }

    private void OnLose()
    {
        audio.PlaySound(CatapultSounds.Lose);
        windows.OpenWindow(WindowType.CommonLosePopup, new CommonLosePopupData(Closed: () => facade.StopMiniGame(EndGameReason.Lose)));
    }
}
