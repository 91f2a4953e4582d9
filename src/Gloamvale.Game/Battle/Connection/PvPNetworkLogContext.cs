using Gloamvale.Engine.Network;
using Gloamvale.Game.Online.Logging;

namespace Gloamvale.Game.Battle.Connection;

/// <summary>What the running match's connection adds to every line of its log.</summary>
public sealed class PvPNetworkLogContext(NetworkWorld network) : IPvPLogContext
{
    public bool IsListening => network is { IsListening: true, IsShuttingDown: false };

    public int Tick => IsListening ? network.Tick : -1;

    public PvPRole Role => !IsListening ? PvPRole.None : network.IsHost ? PvPRole.Host : PvPRole.Client;

    /// <summary>To the host, or from there to the first of the others.</summary>
    public int RttMs
    {
        get
        {
            if (!IsListening)
                return -1;
            if (!network.IsHost)
                return network.RoundTripMs(NetworkWorld.HostId);

            foreach (var client in network.Clients)
            {
                if (client != NetworkWorld.HostId)
                    return network.RoundTripMs(client);
            }

            return -1;
        }
    }
}
