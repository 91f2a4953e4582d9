namespace Gloamvale.Wire.Api;

/// <summary>The probe is a "host:port" that answers <see cref="DatagramKind.Echo"/>.</summary>
public sealed record RelayRegion(string Id, string Probe);

/// <summary>The host himself takes none of the connections. Without a region the server chooses.</summary>
public sealed record NewRelay(int MaxConnections, string? Region = null);

/// <summary>What a host gets. The endpoint is a "host:port"; the host may be a name.</summary>
public sealed record RelayAllocation(Guid AllocationId, string Region, string Endpoint, string JoinCode, byte[] Pass, byte[] Secret);

/// <summary>What a player gets who joins; each time a new line.</summary>
public sealed record RelayLine(Guid AllocationId, string Region, string Endpoint, ushort Line, byte[] Pass, byte[] Key, byte[] Proof);
