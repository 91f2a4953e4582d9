using Gloamvale.Game.Inventory;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Rewards;

/// <summary>Says where to look for what the player got and had no pocket for, as soon as he has seen the thing itself.</summary>
public sealed class ChestNotice(IInventoryProvider inventory, IWindowHandler windows, Scene scene) : IInitializable, IDisposable
{
    private bool _isDue;

    public void Initialize() => inventory.PayoutInventoryFullEvent += OnInventoryFull;

    public void Dispose() => inventory.PayoutInventoryFullEvent -= OnInventoryFull;

    /// <summary>It comes once for every thing, and the notice once for all of them.</summary>
    private void OnInventoryFull()
    {
        if (_isDue)
            return;

        _isDue = true;
        ShowLater().Forget(scene.Runtime.Log);
    }

    private async Task ShowLater()
    {
        await scene.Runtime.Scheduler.NextFrame(scene.Token);
        await scene.Runtime.Scheduler.While(
            () => windows.IsOpen(WindowType.RewardPanel) || windows.IsOpen(WindowType.SimpleRewardPanel) || windows.IsOpen(WindowType.PopupText),
            scene.Token);
        _isDue = false;
        windows.OpenWindow(WindowType.PopupText, scene.Runtime.Texts.Get("POP_TEXT_SENT_TO_CHEST"));
    }
}
