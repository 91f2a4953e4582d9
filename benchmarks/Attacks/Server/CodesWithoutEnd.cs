using System.Diagnostics;
using System.Net;
using System.Net.Http.Json;
using System.Security.Cryptography;
using Gloamvale.Wire.Api;

namespace Gloamvale.Benchmarks.Attacks.Server;

internal sealed class CodesWithoutEnd : IAttack
{
    private const int Ranges = 256;

    /// <summary>Thousands would measure what so many connections cost, here also the one who sends them.</summary>
    private const int Askers = 64;

    private const int Seconds = 8;

    /// <summary>Forty, and three times as many at once in the beginning.</summary>
    private const int MostCodes = 60;

    private const int MostMilliseconds = 1000;

    private const int Neighbours = 24;

    public string Attempt =>
        $"Somebody asks from {Ranges} ranges of a home's addresses for transfer codes, and signs in by made-up secrets, "
        + $"as fast as he can, while {Neighbours} known players there come back";

    public async Task<Outcome> RunAsync()
    {
        using var server = await Victim.StartAsync("--newPlayers", $"{Neighbours}");
        using var host = await server.SignInAsync(household: 1);
        var lobby = await host.HostAsync();
        using var http = new HttpClient { BaseAddress = host.Http.BaseAddress };
        var neighbours = Enumerable.Range(0, Neighbours).Select(_ => NewSecret()).ToList();
        foreach (var neighbour in neighbours)
            await IsAnsweredAsync("sessions", neighbour, range: 0);
        var (written, watch) = (0, Stopwatch.StartNew());
        var flood = Task.WhenAll(Enumerable.Range(0, Askers).Select(async asker =>
        {
            for (var i = asker; watch.Elapsed.TotalSeconds < Seconds; i += Askers)
            {
                if (await IsAnsweredAsync("transfers", new NewTransfer("mine"), i % Ranges))
                    Interlocked.Increment(ref written);
                await IsAnsweredAsync("sessions", NewSecret(), range: 0);
            }
        }));
        var back = Task.WhenAll(neighbours.Select(async (neighbour, i) =>
        {
            await Task.Delay(i * 1000 * Seconds / Neighbours);
            return await IsAnsweredAsync("sessions", neighbour, range: 0);
        }));

        // A heartbeat waits for the same turn to write, but first for others of its second.
        var times = new List<double>();
        for (; !flood.IsCompleted; await Task.Delay(100))
        {
            var began = Stopwatch.GetTimestamp();
            if (await host.TryAsync(HttpMethod.Patch, $"lobbies/{lobby}", new LobbyChange()) == HttpStatusCode.OK)
                times.Add(Stopwatch.GetElapsedTime(began).TotalMilliseconds);
        }
        await flood;
        var welcome = (await back).Count(isWelcome => isWelcome);
        var (rate, usual) = (written / Seconds, times.Order().ElementAt(times.Count / 2));
        return new Outcome(
            rate < MostCodes && welcome == Neighbours && usual < MostMilliseconds,
            $"he gets {rate} codes a second, {welcome} players come in, and a host's change of his lobby takes {usual:0} ms");

        static DeviceSecret NewSecret() => new(RandomNumberGenerator.GetBytes(32));

        async Task<bool> IsAnsweredAsync(string path, object body, int range)
        {
            using var request = new HttpRequestMessage(HttpMethod.Post, path)
            {
                Headers = { { "X-Forwarded-For", Victim.AddressInHome(range) } },
                Content = JsonContent.Create(body, body.GetType(), options: OnlineApi.Json),
            };
            using var answer = await http.SendAsync(request);
            return answer.IsSuccessStatusCode;
        }
    }
}
