/*
 * Checks the measuring of round trips between host and clients, and what the log learns of the
 * connection. The first test builds a small network whose host spawns a pinging object for each
 * player that connects. Pings are sent by hand and the simulated delay gives the time to expect.
 */
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Connection;
using Gloamvale.Game.Online.Logging;

namespace Gloamvale.Tests.Game.Battle;

public sealed class PvPPingTests
{
    [Fact]
    public void BothSidesMeasureTheWayThereAndBack()
    {
        using var net = new TestNetwork(players: 3, delay: 0.05f, joins: false, prepare: runtime =>
        {
            runtime.Project.Bind<PvPLog>();
            runtime.Content.AddNetworkTemplate("Player", root => root.Add<PvPPing>());
        });
        // Subscribed before the host starts, because its own connection has to spawn an object
        // too.
        net[0].Network.ClientConnected += id => net[0].Network.SpawnFor(
            id, net[0].Content.Require<Template>("Player").Instantiate(net[0].Scenes.Active.Container));
        net.Start(0);
        Own(0).SendPing();
        net.Run(0.2f);
        // Alone on the network, the host has nobody to ping and must not log a call.
        Assert.DoesNotContain(net.Test(0).Logged(LogKind.Info), line => line.Contains("rpc:"));

        net.Start(1);
        net.Start(2);
        net.Until(() => net[1].Network.Of<PvPPing>(1) is not null && net[2].Network.Of<PvPPing>(2) is not null);
        Assert.Equal(-1, Own(1).LastAppRttMs);
        Own(0).SendPing();
        Own(1).SendPing();
        // Player 1 does not own this object, so the call must do nothing; player 2's value stays
        // at -1 below.
        net[1].Network.Of<PvPPing>(2)!.SendPing();
        net.Run(0.4f);

        // Two ways of 0.05 seconds make 100 ms, and the rest of the range is room for whole
        // frames.
        Assert.InRange(Own(0).LastAppRttMs, 100, 200);
        Assert.InRange(Own(1).LastAppRttMs, 100, 200);
        Assert.Equal(-1, Own(2).LastAppRttMs);
        Assert.Equal(2, net.Test(0).Logged(LogKind.Info).Count(line => line.Contains("rpc: recv PongServerRpc from=")));

        PvPPing Own(int player) => net[player].Network.Of<PvPPing>((ulong)player)!;
    }

    [Fact]
    public void TheLogKnowsTheConnectionUntilItShutsDown()
    {
        using var net = new TestNetwork(players: 2, delay: 0.05f);
        var (host, client) = (new PvPNetworkLogContext(net[0].Network), new PvPNetworkLogContext(net[1].Network));
        net.Run(1);
        Assert.Equal((PvPRole.Host, PvPRole.Client), (host.Role, client.Role));
        Assert.InRange(client.Tick, host.Tick - 2, host.Tick + 2);
        Assert.InRange(host.RttMs, 90, 150);
        Assert.InRange(client.RttMs, 90, 150);

        net[0].Network.ShutDown();
        // The network still counts as listening here, so the context must not go by that alone.
        Assert.True(net[0].Network.IsListening);
        Assert.Equal((PvPRole.None, -1, -1), (host.Role, host.Tick, host.RttMs));
    }
}
