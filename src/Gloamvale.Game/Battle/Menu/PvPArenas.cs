using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Online.Logging;

namespace Gloamvale.Game.Battle.Menu;

/// <summary>Fetches what the arenas lack, while the player looks for a battle.</summary>
public sealed class PvPArenas(PvPLog log, IContentDelivery? delivery = null)
{
    public event Action? Progressed;

    /// <summary>False when something is still missing at the end.</summary>
    public Task<bool> Ready { get; private set; } = Task.FromResult(true);

    /// <summary>From 0 to 1; null while nothing is being fetched.</summary>
    public float? Progress { get; private set; }

    /// <summary>Joins a download that is already running.</summary>
    public void Fetch()
    {
        if (Ready.IsCompleted)
            Ready = FetchMissing();
    }

    private async Task<bool> FetchMissing()
    {
        if (delivery is null)
            return true;

        try
        {
            if (!await delivery.NeedsDownloadAsync(Scenes.PvPScenes))
                return true;

            log.Info("battle screen: downloading the arenas");
            Report(0);
            var isThere = await delivery.EnsurePacksForAsync(Scenes.PvPScenes, progress => Report(progress));
            log.Info($"battle screen: arenas {(isThere ? "downloaded" : "not downloaded")}");
            return isThere;
        }
        catch (Exception error)
        {
            log.Warn($"battle screen: arenas not downloaded {error.GetType().Name}: {error.Message}");
            return false;
        }
        finally
        {
            Report(null);
        }
    }

    private void Report(float? progress)
    {
        Progress = progress;
        Progressed?.Invoke();
    }
}
