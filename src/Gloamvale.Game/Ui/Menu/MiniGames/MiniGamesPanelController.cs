/*
 * Runs the mini-games window: it takes the button events that the view raises, reports Play and
 * Back, and then starts the chosen game or closes the window. Starting means writing the chosen
 * type into the session and then loading the level.
 */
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
    IAudioSystem audio) : Controller<MiniGamesPanelView>(view, windows), IBtnClick
{
    /// <summary>
    /// With a card selected here, Play can rely on SelectedCard not being null.
    /// </summary>
    public override void Open(object? openData) => ConcreteView.SelectCard(ConcreteView.Cards[0], instant: true);

    public void OnEvent(ButtonType button)
    {
        // The view has already changed the selection itself, so there is nothing left to do or
        // report.
        if (button == ButtonType.CardSelected)
            return;

        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, button == ButtonType.Play ? ButtonId.Play : ButtonId.Close);
        if (button == ButtonType.Play)
            Play();
        else
            Close();
    }

    private void Play()
    {
        audio.StopMusic();
        // Set before the level is loaded, as the level's loader goes by it.
        session.Data.miniGameType = ConcreteView.SelectedCard!.MiniGameType;
        progress.ContinueLevel(Scenes.Level1);
    }
}
