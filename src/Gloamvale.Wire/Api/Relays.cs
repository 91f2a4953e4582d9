namespace Gloamvale.Wire.Api;

/// <summary>Where datagrams go. The host is a name or an address.</summary>
public sealed record RelayEndpoint(string ConnectionType, string Host, int Port)
{
    /// <summary>The only type so far.</summary>
    public const string Dtls = "dtls";
}

/// <summary>The probe answers <see cref="DatagramKind.Echo"/>.</summary>
public sealed record RelayRegion(string Id, RelayEndpoint Probe);

/// <summary>The host himself takes none of the connections. Without a region the server chooses.</summary>
public sealed record NewRelay(int MaxConnections, string? Region = null);

/// <summary>What a host gets.</summary>
public sealed record RelayAllocation(
    Guid AllocationId, string Region, RelayEndpoint[] Endpoints, string JoinCode, byte[] Pass, byte[] Secret);

/// <summary>What a player gets who joins; each time a new line.</summary>
public sealed record RelayLine(
    Guid AllocationId, string Region, RelayEndpoint[] Endpoints, ushort Line, byte[] Pass, byte[] Key, byte[] Proof);
