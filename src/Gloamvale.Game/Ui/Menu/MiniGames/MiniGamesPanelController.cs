using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Menu.MiniGames;

public enum ButtonType
{
    Play = 0,
    Back = 1,
    CardSelected = 2,
}

public interface IBtnClick : IEvent<IBtnClick, ButtonType>;

/// <summary>Loads the first level for one mini-game, which its loader then runs in place of the story.</summary>
public sealed class MiniGamesPanelController(
    MiniGamesPanelView view, IWindowHandler windows, AnalyticProvider analytics, GameProgressCtrl progress, SessionDataHolder session,
    IAudioSystem audio, Core.Config.IConfigHolder configs) : Controller<MiniGamesPanelView>(view, windows), IBtnClick
{
    public override void Open(object? openData)
    {
        ConcreteView.SelectCard(ConcreteView.Cards[0], instant: true);
        ShowPrize();
    }

    public void OnEvent(ButtonType button)
    {
        if (button == ButtonType.CardSelected)
        {
            ShowPrize();
            return;
        }

        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, button == ButtonType.Play ? ButtonId.Play : ButtonId.Close);
        if (button == ButtonType.Play)
            Play();
        else
            Close();
    }

    /// <summary>The duel has a record of its own.</summary>
    private void ShowPrize()
    {
        configs.Get(out MinigamesConfig usual);
        configs.Get(out MiniGameCatapultConfig duel);
        var prizes = ConcreteView.SelectedCard!.MiniGameType == MiniGameType.Catapult ? duel.rewards : usual.rewards;
        ConcreteView.ShowPrize(prizes is [_, ..] ? prizes.Min(prize => prize.Where(payout => payout.id == PayoutId.GoldenApple).Sum(payout => payout.count)) : 0);
    }

    private void Play()
    {
        audio.StopMusic();
        session.Data.miniGameType = ConcreteView.SelectedCard!.MiniGameType;
        progress.ContinueLevel(Scenes.Level1);
    }
}
