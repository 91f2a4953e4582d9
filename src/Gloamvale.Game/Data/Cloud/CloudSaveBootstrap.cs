using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Cloud;

public static class CloudSaveBootstrap
{
    /// <summary>Must run before any record is read. After a failure the game starts with the old saves and tries again next time.</summary>
    public static void ApplyStagedSnapshot(string dataFolder, Log log)
    {
        try
        {
            if (SaveSnapshotStorage.ApplyStaged(dataFolder))
                log.Info("SaveSnapshot: applied staged cloud snapshot");
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            log.Error($"SaveSnapshot: the staged cloud snapshot could not be applied: {error.Message}");
        }
    }
}
