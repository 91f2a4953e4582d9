/*
 * Queues the unveiling of skins behind other windows. BoxesWaiting starts ShowAll, which waits for
 * a free stage and then draws and shows skins until none is left. In the main menu, LoadSkinBoxes
 * also moves boxes from the inventory into the skins controller's count. _isShowing keeps it to
 * one running loop, and _hasEnded stops new windows once the scene is being left.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Skins.Boxes;

/// <summary>Shows the waiting boxes of the player, one at a time. The menu also takes up what was left over or found in a level.</summary>
public sealed class SkinBoxLoader(
    SkinsController skins, IInventoryProvider inventory, IWindowHandler windows, ProcessController start, ISceneController scenes,
    Scene scene) : IInitializable, IDisposable
{
    /// <summary>
    /// While any of these is open or asked for, no skin is shown. The loader's own windows are
    /// among them, which is how Show notices that the player has finished.
    /// </summary>
    private static readonly WindowType[] InTheWay =
    [
        WindowType.Preloader, WindowType.LoadingWindow, WindowType.OpeningSkinBoxPanel, WindowType.SkinOhNoPanel,
        WindowType.EquippedSkinView, WindowType.QuestRewardWindow, WindowType.RewardPanel, WindowType.SimpleRewardPanel, WindowType.VexelTV,
        WindowType.DailyBonusPopup, WindowType.AlertPopup,
    ];

    private bool _isShowing;
    private bool _hasEnded;

    private Scheduler Scheduler => scene.Runtime.Scheduler;

    public void Initialize()
    {
        skins.BoxesWaiting += OnBoxesWaiting;

        // What is opened while the scene is being left would come up in the next one, which may have no stage.
        scenes.LoadSceneEvent += Dispose;
        if (scenes.IsMainMenu())
            LoadSkinBoxes().Forget(scene.Runtime.Log);
    }

    public void Dispose()
    {
        // Can run twice, on leaving the scene and on disposal. Removing a handler that is already
        // gone does nothing.
        skins.BoxesWaiting -= OnBoxesWaiting;
        scenes.LoadSceneEvent -= Dispose;
        _hasEnded = true;
    }

    private bool IsStageFree() => !_hasEnded && start.IsProcessed && !Array.Exists(InTheWay, windows.IsOpenOrAskedFor);

    private async Task LoadSkinBoxes()
    {
        // The inventory has to be ready too, or the count below would miss boxes found in a level.
        await Scheduler.Until(() => IsStageFree() && inventory.IsInit, scene.Token);
        if (inventory.GetInventoryItemsCount(ItemType.SkinBox) is > 0 and var found)
        {
            // The boxes move from one place to the other, so the next visit to the menu doesn't
            // count them again.
            skins.AddSkinBoxCount(NpcType.Neighbor, found);
            inventory.RemoveItems(ItemType.SkinBox, ItemAttribute.None);
        }
        skins.TryOpenRemainingSkinboxes();
    }

    private async Task Show(Skin skin)
    {
        // A skin known to be spare skips the unveiling and goes straight to the duplicate window.
        var panel = skins.IsSpare(skin) ? WindowType.SkinOhNoPanel : WindowType.OpeningSkinBoxPanel;
        windows.OpenWindow(panel, skin);
        await Scheduler.Until(() => windows.IsOpen(panel), scene.Token);
        // Also waits for what follows from the panel. After "Equip", for instance, the
        // confirmation is in the list too, so the next skin comes only once that is closed.
        await Scheduler.Until(IsStageFree, scene.Token);
    }

    /// <summary>What belongs to the window before goes first.</summary>
    private async Task UntilNothingElseFollows()
    {
        do
        {
            await Scheduler.Until(IsStageFree, scene.Token);
            // A window that closes may open another just after. One frame is left for that, and if
            // the stage is taken again the wait starts over.
            await Scheduler.NextFrame(scene.Token);
        }
        while (!IsStageFree());
    }

    private void OnBoxesWaiting()
    {
        // Boxes that arrive during a run need no second one, because the loop asks for the next
        // skin after each window.
        if (!_isShowing)
            ShowAll().Forget(scene.Runtime.Log);
    }

    private async Task ShowAll()
    {
        // Set before the first await, so an event raised in the same frame finds it already true.
        _isShowing = true;
        try
        {
            await Scheduler.NextFrame(scene.Token);
            await UntilNothingElseFollows();
            while (skins.NextSkinFromBox() is { } skin)
                await Show(skin);
        }
        finally
        {
            // Reset on failure and cancellation as well, or no later box would ever be shown.
            _isShowing = false;
        }
    }
}
