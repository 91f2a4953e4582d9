/*
 * Runs the menu's centre bar: picks the tagline, keeps the play button clear of the PvP entry
 * panel and answers a press on it. Open reads the panel's state once and then follows it through
 * the window handler's events, until OnClose lets go of them. A press arrives in OnEvent, which
 * leads either to the difficulty window or straight into a new story.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Menu;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Menu.Starting;

namespace Gloamvale.Game.Ui.Menu.Bars;

/// <summary>The title and "Play". An experiment may lead a new player straight into the tutorial.</summary>
public sealed class MainMenuCenterBar(
    MainMenuCenterBarView view, IWindowHandler windows, AnalyticProvider analytics, IConfigHolder configs, GlobalDataHolder global,
    StoryStart story, QuestStatusHolder quests)
    : MenuBar<MainMenuCenterBarView>(view, windows), IPlayBtnClick
{
    public override void Open(object? openData)
    {
        ConcreteView.Tagline.Term = quests.IsStoryOver ? "MENU_TAGLINE_HOME" : "MENU_TAGLINE";
        // The events tell only of later changes, so a panel that is already open has to be asked
        // about here.
        ConcreteView.MakeRoom(WindowHandler.IsOpen(WindowType.PvPEntryPanel));
        WindowHandler.OpenWindowEvent += OnWindowOpened;
        WindowHandler.CloseWindowEvent += OnWindowClosed;
    }

    public override void OnClose()
    {
        WindowHandler.OpenWindowEvent -= OnWindowOpened;
        WindowHandler.CloseWindowEvent -= OnWindowClosed;
    }

    public void OnEvent()
    {
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.Play);
        // The straight way needs an active tutorial and both flags true. A null AbConfig fails the
        // pattern as well, so it leads to the difficulty window.
        if (!global.Data.isTutorialActive || configs.AbConfig is not { correctParseMarker: true, tutorialHotStart: true })
        {
            WindowHandler.OpenWindow(WindowType.Difficulty);
            return;
        }

        analytics.GetEvent<IOpenWindowWithValueDesignAe>().Publish(WindowType.LoadingWindow, story.OpeningMode.ToString());
        story.NewGame(story.OpeningMode);
    }

    private void OnWindowOpened(WindowType type)
    {
        if (type == WindowType.PvPEntryPanel)
            ConcreteView.MakeRoom(isBesideBattle: true);
    }

    private void OnWindowClosed(WindowType type)
    {
        if (type == WindowType.PvPEntryPanel)
            ConcreteView.MakeRoom(isBesideBattle: false);
    }
}
