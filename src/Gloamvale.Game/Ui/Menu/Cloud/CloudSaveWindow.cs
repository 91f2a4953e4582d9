/*
 * Runs the window that shows where the cloud copy is kept and can delete it. Open fills the view
 * and follows the controller's status, which Refresh passes on to the view's buttons until OnClose
 * unsubscribes. Deleting first asks through CloudSaveDeleteDialog, and only a yes starts
 * DeleteAsync, which reports the outcome in a popup.
 */
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Menu.Cloud;

public enum BtnType
{
    Close = 0,
    Receive = 1,
    Send = 2,
    Delete = 3,
}

public interface IBtnClick : IEvent<IBtnClick, BtnType>;

/// <summary>Says where the cloud copy is kept, and deletes it.</summary>
public sealed class CloudSaveWindow(
    CloudSaveWindowView view,
    IWindowHandler windows,
    CloudSyncController cloud,
    ICloudPlace place,
    AnalyticProvider analytics)
    : Controller<CloudSaveWindowView>(view, windows), IBtnClick
{
    public override void Open(object? openData)
    {
        analytics.GetEvent<IOpenWindowDesignAe>().Publish(Type);
        ConcreteView.ShowPlace(place);
        ConcreteView.ResetTransfer(CloudSaveStatusText.TransferEnabled);
        cloud.TransferCodeReceived += ConcreteView.ShowCode;
        cloud.StatusChanged += Refresh;
        // StatusChanged tells only of later changes, so the buttons need their first state here.
        Refresh();
    }

    public override void OnClose()
    {
        cloud.TransferCodeReceived -= ConcreteView.ShowCode;
        cloud.StatusChanged -= Refresh;
    }

    /// <summary>
    /// Takes the path of the close button, so analytics hears of it too.
    /// </summary>
    public override void Back() => OnEvent(BtnType.Close);

    public void OnEvent(BtnType button)
    {
        switch (button)
        {
            case BtnType.Close:
                analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.Close);
                Close();
                break;
            case BtnType.Delete when cloud.CanDeleteCloudData:
                CloudSaveDeleteDialog.Ask(WindowHandler, () => DeleteAsync().Forget(Runtime.Log));
                break;
        }
    }

    private void Refresh() => ConcreteView.SetButtons(cloud.CanTransfer, cloud.CanDeleteCloudData);

    private async Task DeleteAsync()
    {
        // Both are read before the wait, as the window may have been closed by the time the
        // deletion ends.
        var (opening, texts) = (Token, Runtime.Texts);
        var deleted = await cloud.DeleteCloudDataAsync();
        // Closes only the opening that asked for the deletion. After a failure the window stays,
        // and the result is shown in either case.
        if (deleted && !opening.IsCancellationRequested)
            Close();
        CloudSaveDeleteDialog.ShowResult(WindowHandler, texts, deleted);
    }
}
