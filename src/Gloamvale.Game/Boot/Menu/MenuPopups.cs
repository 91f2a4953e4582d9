using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Boot.Menu;

/// <summary>
/// Lets windows open by themselves in the menu: always in the same order, each after a breath, and few in one visit. The rest waits for
/// the next. Before the tutorial is done there is none.
/// </summary>
public sealed class MenuPopups(IReadOnlyList<IMenuPopup> popups, GlobalDataHolder global, IWindowHandler windows, Scene scene)
{
    private const int MostInAVisit = 2;
    private const float Breath = 0.8f;

    private Scheduler Scheduler => scene.Runtime.Scheduler;

    public async Task Show()
    {
        if (global.Data.isTutorialActive)
            return;

        var left = MostInAVisit;
        foreach (var popup in popups.OrderBy(popup => popup.Order))
        {
            if (!await HasShown(popup))
                continue;

            // That a season has ended is told beside the rest.
            if (popup.Order != MenuPopupOrder.Season)
                left--;
            if (left == 0)
                return;
        }
    }

    private async Task UntilNothingIsShown()
    {
        do
        {
            await Scheduler.While(windows.IsSceneCovered, scene.Token);
            await Scheduler.Delay(Breath, TimeKind.Unscaled, scene.Token);
        }
        while (windows.IsSceneCovered());
    }

    private async Task<bool> HasShown(IMenuPopup popup)
    {
        try
        {
            await popup.Prepare(scene.Token);
            await UntilNothingIsShown();
            return await popup.Show(scene.Token);
        }
        catch (Exception exception) when (exception is not OperationCanceledException)
        {
            scene.Runtime.Log.Exception(exception, $"The menu's {popup.Order}");
            return false;
        }
    }
}
