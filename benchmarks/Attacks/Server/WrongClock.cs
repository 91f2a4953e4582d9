using System.Net;
using Gloamvale.Server;
using Gloamvale.Wire.Api;
using Microsoft.Extensions.Logging.Abstractions;

namespace Gloamvale.Benchmarks.Attacks.Server;

/// <summary>Nobody attacks here: a dead battery or a second operating system has set the server's clock wrong.</summary>
internal sealed class WrongClock : IAttack
{
    private const int Hosts = 10;

    public string Attempt =>
        $"A server's clock is put back by two hours while a match takes players, and on by one while {Hosts} hosts wait";

    public async Task<Outcome> RunAsync()
    {
        var folder = Directory.CreateTempSubdirectory("gloamvale-attack-");
        var clock = new Clock { Slip = TimeSpan.FromHours(2) };
        var settings = new ServerSettings { Port = 0, Data = folder.FullName, Proxies = "127.0.0.1" };
        await using var server = await ServerNode.StartAsync(settings, clock, NullLoggerProvider.Instance);
        var players = await Task.WhenAll(Enumerable.Range(1, Hosts).Select(household => Player.SignInAsync(server.Port, household)));
        var match = await players[0].SendAsync<RelayAllocation>("relays", new NewRelay(15));
        await Task.Delay(TimeSpan.FromSeconds(7));
        await players[1].SendAsync<RelayLine>($"relays/{match.JoinCode}/lines");

        clock.Slip = default;
        var joined = await players[2].TryAsync(HttpMethod.Post, $"relays/{match.JoinCode}/lines");

        var lobbies = await Task.WhenAll(players.Select(player => player.HostAsync()));
        clock.Slip = TimeSpan.FromHours(1);
        var left = (await Task.WhenAll(players.Zip(lobbies).Select((host, index) => WaitAsync(host.First, host.Second, index))))
            .Count(isThere => isThere);
        Array.ForEach(players, player => player.Dispose());
        await server.DisposeAsync();
        folder.Delete(recursive: true);
        return new Outcome(joined == HttpStatusCode.OK
            && left == Hosts, $"the next player gets {(int)joined}, and {left} of the battles are still there");
    }

    /// <summary>Keeps a lobby open by a heartbeat every 15 seconds, as the game does, but each host at another moment.</summary>
    private static async Task<bool> WaitAsync(Player host, string lobby, int index)
    {
        var isThere = true;
        await Task.Delay(TimeSpan.FromSeconds(1.5 * index));
        for (var beat = 0; beat < 3; beat++, await Task.Delay(TimeSpan.FromSeconds(15)))
            isThere &= await host.TryAsync(HttpMethod.Post, $"lobbies/{lobby}/heartbeat", new LobbyHeartbeat()) == HttpStatusCode.NoContent;
        return isThere;
    }

    private sealed class Clock : TimeProvider
    {
        public TimeSpan Slip { get; set; }

        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Slip;
    }
}
