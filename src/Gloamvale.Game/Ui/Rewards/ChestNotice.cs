using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Rewards;

/// <summary>Says where to look for a present that fitted no pocket, as soon as the player has seen the present itself.</summary>
public sealed class ChestNotice(IInventoryProvider inventory, IWindowHandler windows, Scene scene) : IPurchaseEvent,
    IInitializable, IDisposable
{
    private bool _isDue;

    public void Initialize() => inventory.PayoutInventoryFullEvent += OnInventoryFull;

    public void Dispose() => inventory.PayoutInventoryFullEvent -= OnInventoryFull;

    /// <summary>A purchase says itself where it lies.</summary>
    public void OnEvent(ProductConcrete product) => _isDue = false;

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
        if (!_isDue)
            return;

        await scene.Runtime.Scheduler.While(
            () => windows.IsOpen(WindowType.RewardPanel)
            || windows.IsOpen(WindowType.SimpleRewardPanel) || windows.IsOpen(WindowType.PopupText),
            scene.Token);
        _isDue = false;
        windows.OpenWindow(WindowType.PopupText, scene.Runtime.Texts.Get("POP_TEXT_SENT_TO_CHEST"));
    }
}
