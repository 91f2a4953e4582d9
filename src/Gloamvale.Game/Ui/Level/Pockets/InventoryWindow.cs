using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Level.Pockets;

/// <summary>Backpack and chest: the game stands still while one is open.</summary>
public abstract class InventoryWindow<TView>(TView view, InventoryView frame, InventoryServices services, TimeManager time)
    : InventoryUiController<TView>(view, services) where TView : ScenarioView, IInventoryView
{
    public override void Open(object? openData)
    {
        base.Open(openData);
        Services.Analytics.GetEvent<IOpenWindowDesignAe>().Publish(Type);
        Services.Audio.PlaySound(UiSounds.Show);
        time.PauseGame(this);
    }

    public override void OnClose()
    {
        base.OnClose();
        time.ResumeGame(this);
    }

    /// <summary>If an item is being carried it goes back to its cell first; the next press closes the window.</summary>
    public override void Back()
    {
        if (frame.Carrier.From is null)
            base.Back();
        else
            frame.Carrier.ResetDrag();
    }

    public void OnEvent(InventoryButtonType _)
    {
        var opening = Token;
        frame.AnimateClose(() =>
        {
            if (!opening.IsCancellationRequested)
                Close();
        });
    }
}
