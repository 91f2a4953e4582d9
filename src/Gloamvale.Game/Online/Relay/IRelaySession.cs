using Gloamvale.Wire;

namespace Gloamvale.Game.Online.Relay;

/// <summary>Finds the way to a match: a host gets a new relay, everybody else the one behind the host's join code.</summary>
public interface IRelaySession
{
    string? JoinCode { get; }

    string? Region { get; }

    /// <summary>For the network, once one of the two has succeeded.</summary>
    RelayAccess? Access { get; }

    /// <returns>The join code.</returns>
    Task<string> HostAsync(int maxPlayers, string? region = null);

    Task JoinAsync(string joinCode);
}
