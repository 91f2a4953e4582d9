using System.Threading.RateLimiting;

namespace Gloamvale.Server;

/// <summary>
/// So many may do something at the same time, of each site and altogether. The others wait: what is refused instead, one player could keep
/// from everybody else at his address.
/// </summary>
public sealed class Turns : IDisposable
{
    private readonly PartitionedRateLimiter<string?> _places =
        PartitionedRateLimiter.CreateChained(AtOnce(4, Household.SiteOf), AtOnce(100, _ => ""));

    /// <returns>It ends the turn when it is disposed of.</returns>
    public ValueTask<RateLimitLease> WaitAsync(string? household, CancellationToken end) =>
        _places.AcquireAsync(household, cancellationToken: end);

    public void Dispose() => _places.Dispose();

    internal static PartitionedRateLimiter<string?> AtOnce(int places, Func<string?, string?> who, int waiting = int.MaxValue) =>
        PartitionedRateLimiter.Create<string?, string>(household => RateLimitPartition.GetConcurrencyLimiter(
            who(household) ?? "", _ => new() { PermitLimit = places, QueueLimit = waiting }));
}
