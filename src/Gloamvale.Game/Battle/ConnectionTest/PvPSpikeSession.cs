/*
 * Fills in PvPRelaySession for two players who are admitted by their number alone. On the host,
 * each client that connects gets a marker, the host's own included, and that marker carries the
 * ping which Ping sends.
 */
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Connection;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Online.Relay;

namespace Gloamvale.Game.Battle.ConnectionTest;

/// <summary>Brings two games together without any rules.</summary>
public sealed class PvPSpikeSession(Runtime runtime, Scene scene, IRelaySession relay, PvPLog log)
    : PvPRelaySession("spike", runtime, scene, relay, log)
{
    private readonly Runtime _runtime = runtime;
    private readonly PvPLog _log = log;

    protected override int MaxPlayers => 2;

    public void Ping()
    {
        if (OwnPing is { } ping)
            ping.SendPing();
        else
            _log.Warn("spike: ping skipped, no local player");
    }

    protected override string MatchIdFor(string joinCode) => PvPMatchIds.ForSpike(joinCode);

    protected override string? Approve(JoinRequest request)
    {
        // Those already in, without the one who asks: with 0 or 1 there is room, with 2 the answer
        // is "full".
        var connected = Network.Clients.Count;
        var isApproved = PvPSpikeApprovalRules.CanJoin(connected, MaxPlayers);
        _log.Info($"approval: client={request.Client} payload_bytes={request.Data.Length} connected={connected} approved={isApproved}");
        return isApproved ? null : "full";
    }

    protected override void OnClientConnected(ulong client)
    {
        base.OnClientConnected(client);
        // The new client is already counted, so the host gets slot 1 - 1 = 0 and the guest 2 - 1 =
        // 1.
        if (Network.IsHost)
            SpikePlayer.SpawnOnHost(_runtime, client, slot: Network.Clients.Count - 1);
    }
}
