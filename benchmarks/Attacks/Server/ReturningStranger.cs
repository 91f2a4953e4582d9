using System.Net;
using Gloamvale.Wire.Api;

namespace Gloamvale.Benchmarks.Attacks.Server;

internal sealed class ReturningStranger : ClusterAttack
{
    private const int Times = 6;

    public override string Attempt =>
        $"An account joins a battle {Times} times without coming, and leaves each time before it counts as absent";

    protected override async Task<Outcome> RunAsync(Cluster server)
    {
        using var host = await server.SignInAsync(household: 1);
        using var stranger = await server.SignInAsync(household: 2);
        using var neighbour = await server.SignInAsync(household: 2);
        using var friend = await server.SignInAsync(household: 3);
        var lobby = await host.HostAsync();

        var strangers = await VisitAsync(stranger, isSeen: false);
        var friends = await VisitAsync(friend, isSeen: true);
        var neighbours = await VisitAsync(neighbour, isSeen: true);
        return new Outcome(
            (strangers, friends, neighbours) == (3, Times, Times),
            $"it is let in {strangers} times, a friend whom the host sees {friends}, and one at the same address {neighbours}");

        async Task<int> VisitAsync(Player player, bool isSeen)
        {
            var welcome = 0;
            for (var time = 0; time < Times; time++)
            {
                welcome += await player.JoinAsync(lobby) == HttpStatusCode.OK ? 1 : 0;
                await host.TryAsync(HttpMethod.Post, $"lobbies/{lobby}/heartbeat", new LobbyHeartbeat(isSeen ? [player.Id] : []));
                await player.TryAsync(HttpMethod.Delete, $"lobbies/{lobby}/members/me");
            }
            return welcome;
        }
    }
}
