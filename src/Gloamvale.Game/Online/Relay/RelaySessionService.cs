using System.Net;
using Gloamvale.Game.Online.Account;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Wire;
using Gloamvale.Wire.Api;

namespace Gloamvale.Game.Online.Relay;

/// <summary>Gets a relay for a match, or finds the one that a host has got. One operation at a time.</summary>
public sealed class RelaySessionService(PvPServicesBootstrap services, OnlineAccount account, Scheduler scheduler, PvPLog log)
    : IRelaySession
{
    public const string ConnectionType = "dtls";

    private const string Relays = "relays";

    /// <summary>Of the last match that was hosted or joined.</summary>
    public string? JoinCode { get; private set; }

    /// <inheritdoc cref="JoinCode"/>
    public string? Region { get; private set; }

    /// <summary>What the network needs to reach the match.</summary>
    public RelayAccess? Access { get; private set; }

    /// <param name="region">Null: the server chooses.</param>
    /// <returns>The join code.</returns>
    public async Task<string> HostAsync(int maxPlayers, string? region = null)
    {
        if (maxPlayers < 2)
            throw new ArgumentOutOfRangeException(nameof(maxPlayers), "a match needs at least 2 players");

        await services.EnsureSignedInAsync();
        log.Info($"relay: create allocation maxConnections={maxPlayers - 1} region={region ?? "auto"}");
        var allocation = (await account.Send(new(HttpMethod.Post, Relays, new NewRelay(maxPlayers - 1, region)))).Read<RelayAllocation>();
        var endpoint = PvPRelayEndpoints.Select(allocation.Endpoints, ConnectionType);
        Access = new RelayAccess(await Find(endpoint), Line: 0, allocation.Pass, allocation.Secret, Proof: []);
        (JoinCode, Region) = (allocation.JoinCode, allocation.Region);
        log.Info(
            $"relay: hosting allocation={allocation.AllocationId} region={Region} "
            + $"endpoint={endpoint.Host}:{endpoint.Port} type={ConnectionType} code={PvPJoinCode.Shortened(JoinCode)}");
        return JoinCode;
    }

    public async Task JoinAsync(string joinCode)
    {
        if (!PvPJoinCode.TryNormalize(joinCode, out var code))
            throw new ArgumentException($"invalid join code '{joinCode}'", nameof(joinCode));

        await services.EnsureSignedInAsync();
        log.Info($"relay: join code={PvPJoinCode.Shortened(code)}");
        var line = (await account.Send(new(HttpMethod.Post, $"{Relays}/{code}/lines"))).Read<RelayLine>();
        var endpoint = PvPRelayEndpoints.Select(line.Endpoints, ConnectionType);
        Access = new RelayAccess(await Find(endpoint), line.Line, line.Pass, line.Key, line.Proof);
        (JoinCode, Region) = (code, line.Region);
        log.Info(
            $"relay: joined allocation={line.AllocationId} region={Region} endpoint={endpoint.Host}:{endpoint.Port} type={ConnectionType}");
    }

    private async Task<IPEndPoint> Find(RelayEndpoint endpoint) =>
        new((await scheduler.Outside(Dns.GetHostAddressesAsync(endpoint.Host)))[0], endpoint.Port);
}

/// <summary>A relay may be reached in several ways, of which later games may know more.</summary>
public static class PvPRelayEndpoints
{
    public static RelayEndpoint Select(IEnumerable<RelayEndpoint?>? endpoints, string connectionType) =>
        endpoints?.FirstOrDefault(endpoint => connectionType.Equals(endpoint?.ConnectionType, StringComparison.OrdinalIgnoreCase))
        ?? throw new InvalidOperationException($"Relay returned no '{connectionType}' endpoint");
}
