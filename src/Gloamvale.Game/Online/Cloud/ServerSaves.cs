using Gloamvale.Engine.Storage;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Online.Account;

namespace Gloamvale.Game.Online.Cloud;

/// <summary>
/// Whether the server that somebody runs for battles may keep the saves, too. A player whose saves are there without his consent is asked.
/// </summary>
public sealed class ServerSaves(
    StoredSettings settings, ICloudSyncStateStore states, PvPServicesBootstrap services, OnlineAccount account, OnlineCloudSaveBackend server,
    IHoldersRegistry holders, Log log)
{
    public const string Setting = "CloudSave.Server";

    public bool AreWanted => Answer(settings) == true;

    /// <summary>The player has to be asked. Until then the saves there are neither read nor replaced.</summary>
    public bool AreUndecided => Answer(settings) is null && WereKept(settings);

    /// <summary>The player has said no, and saves of this device may still lie there.</summary>
    public bool AreLeftBehind => Answer(settings) == false && WereKept(settings);

    /// <summary>Whether the server takes the place of the folder.</summary>
    public static bool TakeTheFoldersPlace(StoredSettings settings) => HasServer(settings) && (Answer(settings) ?? WereKept(settings));

    public void Decide(bool areWanted)
    {
        settings.SetInt(Setting, areWanted ? 1 : 0);
        settings.Flush();
    }

    /// <summary>
    /// Deletes what this device has put there last. Anything else may be another device's only copy, and is only sealed. When the server
    /// can't be reached, the next start makes up for it.
    /// </summary>
    public async Task LeaveAsync()
    {
        try
        {
            await CleanUpAsync();
        }
        catch (Exception error)
        {
            log.Warning($"CloudSave: the server may still have saves of this device: {error.Message}");
        }
    }

    private static bool HasServer(StoredSettings settings) => settings.GetString(ServiceAddresses.OnlineKey) != "";

    private static bool WereKept(StoredSettings settings) => HasServer(settings) && AccountsIn(settings).Length > 0;

    private static string[] AccountsIn(StoredSettings settings) =>
        [.. PlayerPrefsCloudSyncStateStore.AccountsIn(settings).Where(account => !CloudFolder.IsAccount(account))];

    // People write this by hand.
    private static bool? Answer(StoredSettings settings) => settings.GetString(Setting).ToLowerInvariant() switch
    {
        "" => PlayerPrefsCloudSyncStateStore.IsOptedOutIn(settings) ? false : null,
        "1" or "true" => true,
        _ => false,
    };

    private async Task CleanUpAsync()
    {
        await services.EnsureSignedInAsync();
        var there = await server.LoadMetaAsync();
        var isOurs = there?.snapshotHash == states.Load(account.PlayerId).lastSyncedHash && !holders.Troubles.HasLostRecord;
        if (there is not null && isOurs)
            await server.DeleteAllAsync();
        log.Info($"CloudSave: the server keeps no saves of this device any more (deleted: {isOurs})");
        Array.ForEach(AccountsIn(settings), states.Delete);
    }
}
