using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Minigames.Catapult.Level;

/// <summary>Answers a win or a loss with its popup: a win when the last catapult has been seen to burst. The duel ends when that has closed.</summary>
public sealed class MiniGameCatapultConcreteHandler(
    Provider provider, MiniGameCatapultFacade facade, IWindowHandler windows, QuestPropertyDataHolder properties, IAudioSystem audio,
    Random random, Scene scene) : IInitializable
{
    public const string CompletedProperty = "CompleteMiniGameCatapult";

    private Routine? _celebration;

    public void Initialize()
    {
        provider.Win += () => _celebration = scene.Routines.Start(Celebrate());
        provider.Disabled += () => _celebration?.Stop();
        provider.Lose += OnLose;
    }

    private IEnumerator<Wait> Celebrate()
    {
        audio.PlaySound(CatapultSounds.Win);
        yield return Wait.Seconds(ResultBanner.Seconds);
        windows.OpenWindow(WindowType.CommonWinPopup, new CommonWinPopupData(
            () => facade.StopMiniGame(EndGameReason.Win),
            RewardedState.MiniGameCatapultWin,
            random.Pick(provider.Config.rewards!),
            Again: facade.IsSeparated ? facade.Restart : null,
            Record: facade.IsSeparated ? null : () => properties.SetProperty(CompletedProperty, true)));
    }

    private void OnLose()
    {
        audio.PlaySound(CatapultSounds.Lose);
        windows.OpenWindow(WindowType.CommonLosePopup, new CommonLosePopupData(
            Closed: () => facade.StopMiniGame(EndGameReason.Lose), Retry: facade.Restart));
    }
}
