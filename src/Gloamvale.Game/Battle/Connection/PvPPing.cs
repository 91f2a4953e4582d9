using Gloamvale.Engine.Network;
using Gloamvale.Game.Online.Logging;

namespace Gloamvale.Game.Battle.Connection;

/// <summary>
/// Sits on each player's object and measures how long a call takes there and back, frames included. The answer brings the sender's own
/// time back, so that the clocks needn't agree.
/// </summary>
public sealed class PvPPing : NetComponent
{
    [Inject] private readonly PvPLog _log = null!;

    /// <summary>In milliseconds; on the host that of the client that answered last. -1 before the first answer.</summary>
    public int LastAppRttMs { get; private set; } = -1;

    private double NowMs => Clock.RealTime * 1000;

    /// <summary>On the player's own object; elsewhere it does nothing.</summary>
    public void SendPing()
    {
        if (!IsOwner)
            return;

        if (!Network.IsHost)
        {
            _log.Info("rpc: send PingServerRpc");
            Call(PingServerRpc, NowMs);
        }
        else if (Network.Clients.Count > 1)
        {
            _log.Info("rpc: send PingClientRpc");
            foreach (var client in Network.Clients)
            {
                if (client != Network.LocalId)
                    CallTo(client, PingClientRpc, NowMs);
            }
        }
    }

    [HostCall]
    private void PingServerRpc(double sentAtMs)
    {
        _log.Info($"rpc: recv PingServerRpc from={Caller}");
        CallTo(Caller, PongClientRpc, sentAtMs);
    }

    [ClientCall]
    private void PingClientRpc(double sentAtMs)
    {
        _log.Info("rpc: recv PingClientRpc");
        Call(PongServerRpc, sentAtMs);
    }

    [HostCall(FromAnybody = true)]
    private void PongServerRpc(double sentAtMs) => Record($"PongServerRpc from={Caller}", sentAtMs);

    [ClientCall]
    private void PongClientRpc(double sentAtMs) => Record("PongClientRpc", sentAtMs);

    private void Record(string name, double sentAtMs)
    {
        LastAppRttMs = (int)Math.Round(NowMs - sentAtMs);
        _log.Info($"rpc: recv {name} app_rtt_ms={LastAppRttMs}");
    }
}
