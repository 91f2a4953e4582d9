using Gloamvale.Engine.Storage;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Online.Account;
using Gloamvale.Game.Online.Connection;

namespace Gloamvale.Game.Online.Cloud;

/// <summary>A server that somebody runs keeps the saves. One that the game starts for itself would be no second copy.</summary>
public sealed class OnlineCloudInstaller : IInstaller
{
    public const string Setting = "CloudSave.Server";

    /// <summary>Only if the player says so: he may know the server just for its battles.</summary>
    public static bool IsWanted(StoredSettings settings) =>
        settings.GetString(ServiceAddresses.OnlineKey) != "" && settings.GetString(Setting).ToLowerInvariant() is "1" or "true";

    public void Install(Container container)
    {
        container.Bind<ICloudPlace, OnlineCloudPlace>();
        container.Bind<ICloudSession, OnlineCloudSession>();
        container.Bind<SaveKeyTransfer>();
        container.Bind<ICloudSaveBackend, OnlineCloudSaveBackend>();
    }
}

public sealed class OnlineCloudPlace(ServerAddress address) : ICloudPlace
{
    public string TextTerm => "CLOUD_SERVER_TEXT";

    public string Location => address.Name;

    public string HintTerm => "CLOUD_SERVER_HINT";

    public IReadOnlyList<object> HintValues => [OnlineKey.FileName, OnlineCloudInstaller.Setting, StoredSettings.FileName];
}
