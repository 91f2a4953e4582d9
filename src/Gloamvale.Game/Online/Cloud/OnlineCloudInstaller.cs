using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Online.Account;
using Gloamvale.Game.Online.Connection;

namespace Gloamvale.Game.Online.Cloud;

/// <summary>A server that somebody runs keeps the saves. One that the game starts for itself would be no second copy.</summary>
public sealed class OnlineCloudInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<ICloudPlace, OnlineCloudPlace>();
        container.Bind<ICloudSession, OnlineCloudSession>();
        container.Bind<SaveKeyTransfer>();
        container.BindFunction<ICloudSaveBackend>(services => services.Resolve<OnlineCloudSaveBackend>());
    }
}

public sealed class OnlineCloudPlace(ServerAddress address) : ICloudPlace
{
    public string TextTerm => "CLOUD_SERVER_TEXT";

    public string Location => address.Name;

    public string HintTerm => "CLOUD_SERVER_HINT";

    public IReadOnlyList<object> HintValues => [OnlineKey.FileName, ServerSaves.Setting, StoredSettings.FileName];
}
