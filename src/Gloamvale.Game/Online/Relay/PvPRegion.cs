using Gloamvale.Game.Online.Account;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Wire;
using Gloamvale.Wire.Api;

namespace Gloamvale.Game.Online.Relay;

/// <summary>Finds the region whose relay answers first, by timing it.</summary>
public sealed class PvPRegion(PvPServicesBootstrap services, OnlineAccount account, Scheduler scheduler, PvPLog log)
{
    /// <summary>What was found last, without waiting.</summary>
    public string? Found { get; private set; }

    /// <summary>Null when no region has answered.</summary>
    public async Task<string?> NearestAsync()
    {
        await services.EnsureSignedInAsync();
        var regions = (await account.Send(new(HttpMethod.Get, "regions"))).Read<RelayRegion[]>();
        var times = await scheduler.Outside(Task.WhenAll(regions.Select(region => EchoProbe.MeasureAsync(region.Probe))));
        var answered = regions.Zip(times).Where(pair => pair.Second is not null).OrderBy(pair => pair.Second).ToList();
        if (answered is not [var (nearest, latency), ..])
        {
            log.Info("region: qos returned nothing");
            return null;
        }

        log.Info($"region: nearest={nearest.Id} latency={latency!.Value.TotalMilliseconds:0}ms candidates={answered.Count}");
        return Found = nearest.Id;
    }
}
