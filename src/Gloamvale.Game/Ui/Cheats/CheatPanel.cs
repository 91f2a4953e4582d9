/*
 * Fills the developers' window with tabs and folds it on the view's button events. Opening starts
 * CreateTabs, which waits for loading to end and then asks the TabController for each tab that
 * suits the scene. OnEvent only shows or hides the window body, so the tabs outlive a fold.
 */
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Ui.Cheats.Tabs;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Cheats;

/// <summary>The developers' tool window. It stays open for its scene, and is only folded and unfolded.</summary>
public sealed class CheatPanel(
    CheatPanelView view, IWindowHandler windows, TabController tabs, ISceneController scenes, ILoader? loader = null)
    : Controller<CheatPanelView>(view, windows), IPanelBtnClick
{
    /// <summary>
    /// Button captions with the keys under which the tab views are fetched.
    /// </summary>
    private static readonly (string Text, string Key)[] Tabs =
    [
        ("DailyBonus", CheatDailyBonusTabView.Key),
        ("Items", nameof(CheatItemsTabView)),
        ("FPS", nameof(CheatFpsTabView)),
        ("Logs", nameof(CheatLogsTabView)),
        ("Skins", nameof(CheatSkinsTabView)),
        ("Wheel", nameof(CheatWheelTabView)),
        ("Settings", nameof(CheatSettingsTabView)),
        ("LoadScene", nameof(CheatLoadSceneTabView)),
        ("Quests", nameof(CheatQuestsTabView)),
    ];

    /// <summary>What they change exists only in the main menu.</summary>
    private static readonly string[] MenuTabs = [CheatDailyBonusTabView.Key, nameof(CheatWheelTabView)];

    public override void Open(object? openData) => CreateTabs().Forget(Runtime.Log);

    public void OnEvent(BtnType value)
    {
        switch (value)
        {
            case BtnType.Open:
                ConcreteView.ShowWindow();
                break;
            case BtnType.Close:
                ConcreteView.HideWindow();
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(value), value, null);
        }
    }

    private async Task CreateTabs()
    {
        // Without a loader the condition is true at once.
        await Runtime.Scheduler.Until(() => loader?.IsLoaded ?? true, Token);
        // The scene is checked after the wait. The main menu gets all nine tabs, other scenes the
        // seven that are not in MenuTabs.
        foreach (var (text, key) in Tabs.Where(tab => scenes.IsMainMenu() || !MenuTabs.Contains(tab.Key)))
            tabs.CreateTab(text, key, ConcreteView.TabButtonsRoot, ConcreteView.TabsRoot);
    }
}
