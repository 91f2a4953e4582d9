using System.Data.Common;

namespace Gloamvale.Server;

/// <summary>
/// Something done again and again. A failure, such as a database that is away for a moment, is logged, and the next round tries again.
/// </summary>
public abstract class PeriodicService(TimeSpan pause, ILogger log) : BackgroundService
{
    protected abstract Task RunOnceAsync(CancellationToken stop);

    protected override async Task ExecuteAsync(CancellationToken stop)
    {
        while (!stop.IsCancellationRequested)
        {
            try
            {
                // Also before the first, so that the start has the computer to itself.
                await Task.Delay(pause, stop);
                await RunOnceAsync(stop);
            }
            catch (Exception failure) when (stop.IsCancellationRequested || failure is DbException)
            {
                // This is the end, or the log has its line already.
            }
            catch (Exception failure)
            {
                log.LogError(failure, "{Service} has failed, and goes on.", GetType().Name);
            }
        }
    }
}
