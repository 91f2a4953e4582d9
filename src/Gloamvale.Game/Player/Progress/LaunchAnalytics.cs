using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Player.Progress;

/// <summary>Counts this launch at once, since the cloud save asks for the count, and reports it as soon as somebody listens.</summary>
public sealed class LaunchAnalytics(Runtime runtime, AnalyticProvider analytics, GlobalDataHolder global, TimeProvider time)
    : IInitializable
{
    private long _spawnTime;

    private AnalyticHandlers<ILaunchGameDesignAe> Launch => analytics.GetEvent<ILaunchGameDesignAe>();

    public void Initialize() => Report(isFirst: ++global.Data.gameLaunchCount == 1).Forget(runtime.Log);

    /// <summary>The player has appeared in a level.</summary>
    public void SetTimeSpawn() => _spawnTime = time.GetTimestamp();

    public TimeSpan GetElapsedTimeFromSpawn() => time.GetElapsedTime(_spawnTime);

    private async Task Report(bool isFirst)
    {
        // The start scene registers no sources.
        await runtime.Scheduler.Until(() => Launch.Handlers.Length > 0);
        Launch.Publish(SubEventId.Game, SubEventId.All);
        if (isFirst)
            Launch.Publish(SubEventId.Game, SubEventId.First);
    }
}
