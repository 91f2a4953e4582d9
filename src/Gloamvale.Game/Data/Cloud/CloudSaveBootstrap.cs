using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Data.Cloud;

public static class CloudSaveBootstrap
{
    /// <summary>Must run before any record is read. After a failure the game starts with the old saves and tries again next time.</summary>
    /// <returns>Whether the saves were replaced.</returns>
    public static bool ApplyStagedSnapshot(string dataFolder, Log log)
    {
        try
        {
            var isApplied = SaveSwap.Finish(dataFolder);
            if (isApplied)
                log.Info("SaveSnapshot: applied staged cloud snapshot");
            return isApplied;
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            log.Error($"SaveSnapshot: a cloud restore could not be finished: {error.Message}");
            return false;
        }
    }
}
