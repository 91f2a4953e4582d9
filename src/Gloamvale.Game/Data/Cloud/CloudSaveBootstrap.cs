using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Cloud;

public static class CloudSaveBootstrap
{
    /// <summary>Must run before any record is read. After a failure the game starts with the old saves and tries again next time.</summary>
    /// <returns>Whether the saves were replaced.</returns>
    public static bool ApplyStagedSnapshot(string dataFolder, Log log)
    {
        var isApplied = false;
        try
        {
            isApplied = SaveSnapshotStorage.ApplyStaged(dataFolder);
            if (isApplied)
                log.Info("SaveSnapshot: applied staged cloud snapshot");
            SaveSnapshotStorage.DeleteReplaced(dataFolder);
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            log.Error($"SaveSnapshot: a cloud restore could not be finished: {error.Message}");
        }

        return isApplied;
    }
}
