/*
 * Measures how many requests a group of servers answers and how many datagrams their relays pass
 * on. Run first puts the same series of loads on one node and on three, unless only the relay is
 * asked for, and then raises the number of players on a single relay step by step. RateAsync
 * drives the requests and RelayLoad the datagrams. Both kinds of load can set the shared failure
 * flag, through a server error or too many lost datagrams, and Run turns that flag into its
 * result.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using Gloamvale.Benchmarks.Attacks.Server;
using Gloamvale.Wire.Api;

namespace Gloamvale.Benchmarks.Server;

/// <summary>
/// <c>POSTGRES_OPTIONS="-c fsync=on -c max_connections=100" tests/with-postgres dotnet run -c Release --project benchmarks server</c>:
/// how many requests one node and three nodes can answer, with everything on this machine, and then how many players a relay's thread can
/// serve with a core to itself. <c>server relay</c> measures only the latter, and needs no PostgreSQL.
/// </summary>
public sealed class ServerBenchmark : IBenchmark
{
    private const int Players = 1200;
    private const int Askers = 120;
    private const int Lobbies = 100;
    private const int SaveBytes = 50_000;
    private const int RelayPlayers = 4800;
    private const int MostRelayPlayers = 7200;
    /// <summary>
    /// One datagram in a thousand.
    /// </summary>
    private const double LossAllowed = 0.001;

    private static readonly TimeSpan Time = TimeSpan.FromSeconds(12);

    private bool _hasFailed;

    public string Name => "server";

    public bool IsRoutine => false;

    public bool Run(string[] arguments)
    {
        if (arguments is not ["relay"])
        {
            if (Environment.GetEnvironmentVariable("TEST_POSTGRES") is not { } database)
            {
                Console.WriteLine("It needs tests/with-postgres.");
                return false;
            }
            MeasureNodes(database);
        }
        MeasureRelayAsync().GetAwaiter().GetResult();
        return !_hasFailed;
    }

    private void MeasureNodes(string database)
    {
        // The first call is waited for before the second begins, so the two set-ups never compete
        // for the machine.
        var (one, three) =
            (MeasureAsync(database, nodes: 1).GetAwaiter().GetResult(), MeasureAsync(database, nodes: 3).GetAwaiter().GetResult());
        Console.WriteLine("| | one node | three nodes |\n|---|---|---|");
        // Rows are paired by position, which works because both runs add their results in the same
        // order.
        foreach (var (at, of) in one.Zip(three))
            Console.WriteLine($"| {at.What} | {at.Result} | {of.Result} |");
    }

    /// <summary>A relay may lose nothing with up to <see cref="RelayPlayers"/> players. Further ones show where it begins to.</summary>
    private async Task MeasureRelayAsync()
    {
        using var server = await Victim.StartAsync("--newPlayers", "1000000");
        server.SetRelayApart();
        var players = new Player[MostRelayPlayers];
        // Enough players for the largest run sign in once, and the smaller runs use the first part
        // of their matches.
        await Parallel.ForAsync(0, players.Length, async (i, _) => players[i] = await server.SignInAsync(household: i));
        using var load = await RelayLoad.StartAsync(players);
        // The load keeps its own sockets and passes, so the players' clients aren't needed once it
        // has started.
        Array.ForEach(players, player => player.Dispose());

        Console.WriteLine("\n| players of a relay's thread | datagrams a second | of its core | lost |\n|---|---|---|---|");
        // The steps go from 2400 to 7200 players by 600, and the five up to 4800 decide about
        // failure. All are multiples of eight, so no match is left incomplete.
        for (var playing = RelayPlayers / 2; playing <= MostRelayPlayers; playing += RelayPlayers / 8)
        {
            var relayed = load.Run(playing, TimeSpan.FromSeconds(6), [server]);
            Console.WriteLine($"| {playing:N0} | {relayed.Rate:N0} | {relayed.Filled:P0} | {relayed.Lost:P1} |");
            _hasFailed |= playing <= RelayPlayers && relayed.Lost > LossAllowed;
        }
    }

    private async Task<List<(string What, string Result)>> MeasureAsync(string postgres, int nodes)
    {
        // All nodes of a run get these same settings, and so share one database.
        var settings = new[] { "--newPlayers", "1000000", "--database", await Cluster.MakeDatabaseAsync(postgres) };
        var servers = await Task.WhenAll(Enumerable.Range(0, nodes).Select(_ => Victim.StartAsync(settings)));
        var players = new ConcurrentBag<Player>();
        // Players are dealt to the nodes in turn: three nodes get 400 each.
        await Parallel.ForAsync(0, Players, async (i, _) => players.Add(await servers[i % nodes].SignInAsync(household: i)));
        Player[] all = [.. players];

        // The hash gives a player the same secret at each request, while the random bytes make a
        // new one every time. That is what separates the first row from the second.
        List<(string, string)> results =
        [
            ("sign-ins", await RateAsync(servers, all, player =>
                player.TryAsync(HttpMethod.Post, "sessions", new DeviceSecret(SHA256.HashData(Encoding.UTF8.GetBytes(player.Id)))))),
            ("new players", await RateAsync(servers, all, player =>
                player.TryAsync(HttpMethod.Post, "sessions", new DeviceSecret(RandomNumberGenerator.GetBytes(32))))),
        ];
        var lobbies = await Task.WhenAll(all.Take(Lobbies).Select(host => host.HostAsync(maxPlayers: 16)));
        results.Add(($"lists of {Lobbies} battles",
            await RateAsync(servers, all, player => player.TryAsync(HttpMethod.Get, "lobbies?version=1&region=local"))));
        // The askers share this counter, so joins go round the lobbies evenly, whoever sends them.
        // The first 100 players are left out below, as they are the hosts.
        var next = 0;
        results.Add(("joins", await RateAsync(servers, all[Lobbies..], player =>
            player.JoinAsync(lobbies[Interlocked.Increment(ref next) % Lobbies]))));
        results.Add(($"saves of {SaveBytes / 1000} KB", await RateAsync(servers, all, player =>
            player.TryAsync(HttpMethod.Put, "saves/progress", new ByteArrayContent(RandomNumberGenerator.GetBytes(SaveBytes))))));

        using (var load = await RelayLoad.StartAsync(all))
        {
            var relayed = load.Run(Players, Time, servers);
            _hasFailed |= relayed.Lost > LossAllowed;
            // Cores times 1000 are milliseconds of work in a second: half a core at 100,000
            // datagrams a second gives 0.005 ms each.
            results.Add(("relayed datagrams", $"{relayed.Rate:N0} a second for {Players:N0} players, {relayed.Lost:P1} lost; "
                + $"{relayed.Filled * 1000 / relayed.Rate:F3} ms of a core each"));
        }

        Array.ForEach(all, player => player.Dispose());
        Array.ForEach(servers, server => server.Dispose());
        return results;
    }

    /// <summary>
    /// Each of the <see cref="Askers"/> sends the next request as soon as the last one is answered, for so many players in turn that none
    /// of them asks too often.
    /// </summary>
    private async Task<string> RateAsync(Victim[] servers, Player[] players, Func<Player, Task<HttpStatusCode>> ask)
    {
        var times = new ConcurrentBag<double>();
        var (watch, worked) = (Stopwatch.StartNew(), servers.Sum(server => server.WorkedSeconds));
        // 1200 players make 120 groups of ten. The 1100 who join make groups of nine, and
        // therefore 123 askers. No player is in two groups, so none has two requests open at once.
        await Task.WhenAll(players.Chunk(players.Length / Askers).Select(async mine =>
        {
            for (var i = 0; watch.Elapsed < Time; i++)
            {
                var began = Stopwatch.GetTimestamp();
                var answer = await ask(mine[i % mine.Length]);
                // Only successes are timed and counted. A refusal such as 404 is left out without
                // failing the benchmark, but a server error fails it.
                if ((int)answer < 300)
                    times.Add(Stopwatch.GetElapsedTime(began).TotalMilliseconds);
                _hasFailed |= (int)answer >= 500;
            }
        }));
        // The work covers all requests but is divided among the successful ones: 24 seconds for
        // 12,000 answers give 2.00 ms each.
        worked = servers.Sum(server => server.WorkedSeconds) - worked;
        var sorted = times.Order().ToArray();
        // The rate uses the time that really passed, as the last requests may end after the limit.
        return $"{sorted.Length / watch.Elapsed.TotalSeconds:N0} a second, 95 % within {sorted[sorted.Length * 95 / 100]:0} ms; "
            + $"{worked * 1000 / sorted.Length:F2} ms of a core each";
    }
}
