using System.Diagnostics;
using System.Net;
using System.Net.Http.Json;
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

    public string Attempt => $"A home asks from {Ranges} ranges of its addresses for transfer codes, without an account, as fast as it can";

    public async Task<Outcome> RunAsync()
    {
        using var server = await Victim.StartAsync();
        using var host = await server.SignInAsync(household: 1);
        var lobby = await host.HostAsync();
        using var http = new HttpClient { BaseAddress = host.Http.BaseAddress };
        var (written, watch) = (0, Stopwatch.StartNew());
        var flood = Task.WhenAll(Enumerable.Range(0, Askers).Select(async asker =>
        {
            for (var i = asker; watch.Elapsed.TotalSeconds < Seconds; i += Askers)
            {
                using var request = new HttpRequestMessage(HttpMethod.Post, "transfers")
                {
                    Headers = { { "X-Forwarded-For", Victim.AddressInHome(i % Ranges) } },
                    Content = JsonContent.Create(new NewTransfer("mine"), options: OnlineApi.Json),
                };
                using var answer = await http.SendAsync(request);
                if (answer.IsSuccessStatusCode)
                    Interlocked.Increment(ref written);
            }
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
        var (rate, usual) = (written / Seconds, times.Order().ElementAt(times.Count / 2));
        return new Outcome(
            rate < MostCodes && usual < MostMilliseconds, $"it gets {rate} a second, and a host's change of his lobby takes {usual:0} ms");
    }
}
