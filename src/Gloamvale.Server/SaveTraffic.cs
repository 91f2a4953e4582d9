using System.Threading.RateLimiting;

namespace Gloamvale.Server;

/// <summary>
/// How many saves travel at the same time; the others wait for their turn. Each has a time for its way that games on slow lines don't need,
/// so nobody keeps a place by being slow.
/// </summary>
public sealed class SaveTraffic : IDisposable
{
    /// <summary>Games give up sooner.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(90);

    private readonly PartitionedRateLimiter<Caller> _places = PartitionedRateLimiter.CreateChained(
        AtOnce(caller => caller.PlayerId, places: 1, queue: 4), AtOnce(caller => caller.Home, places: 4, queue: 100),
        AtOnce(caller => caller.Site, places: 16, queue: 400), AtOnce(_ => "", places: 100, queue: 1000));

    /// <param name="caller">Whose save it is.</param>
    /// <param name="http">Its connection is broken off when the time is over.</param>
    /// <param name="transfer">Gets a token that ends then.</param>
    public async Task<IResult> PassAsync(Caller caller, HttpContext http, Func<CancellationToken, Task<IResult>> transfer)
    {
        using var place = await _places.AcquireAsync(caller, cancellationToken: http.RequestAborted);
        if (!place.IsAcquired)
            return Results.StatusCode(StatusCodes.Status429TooManyRequests);
        using var end = CancellationTokenSource.CreateLinkedTokenSource(http.RequestAborted);
        end.CancelAfter(Patience);
        try
        {
            return await transfer(end.Token);
        }
        catch (OperationCanceledException) when (end.IsCancellationRequested)
        {
            http.Abort();
            return Results.Empty;
        }
    }

    public void Dispose() => _places.Dispose();

    private static PartitionedRateLimiter<Caller> AtOnce(Func<Caller, string?> who, int places, int queue) =>
        PartitionedRateLimiter.Create<Caller, string>(caller => who(caller) is { } key
            ? RateLimitPartition.GetConcurrencyLimiter(key, _ => new ConcurrencyLimiterOptions { PermitLimit = places, QueueLimit = queue })
            : RateLimitPartition.GetNoLimiter(""));
}
