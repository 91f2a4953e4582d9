using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Menu.Cloud;

/// <summary>A game that closes waits some seconds for its last upload. A word on the screen says why.</summary>
public sealed class CloudSaveFarewell(CloudSyncController cloud, Runtime runtime) : IInitializable, IDisposable
{
    public void Initialize() => runtime.Farewell += Show;

    public void Dispose() => runtime.Farewell -= Show;

    private void Show()
    {
        if (cloud.Status is not (CloudSyncStatus.Idle or CloudSyncStatus.Busy))
            return;

        var canvas = runtime.Survivors.AddChild(nameof(CloudSaveFarewell)).Add(new Canvas { Order = short.MaxValue });
        canvas.AddHudPlate().At(Anchor.Bottom, 0, -60).AddHudText("CLOUD_FAREWELL");
    }
}
