using System.Diagnostics;
using System.Net;
using System.Net.Http.Json;
using Gloamvale.Wire.Api;

namespace Gloamvale.Benchmarks.Attacks.Server;

internal sealed class CodesWithoutEnd : IAttack
{
    private const int Ranges = 256;
    private const int Askers = 2000;
    private const int Seconds = 8;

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

        var longest = 0L;
        while (!flood.IsCompleted)
        {
            var began = Stopwatch.GetTimestamp();
            var answer = await host.TryAsync(HttpMethod.Post, $"lobbies/{lobby}/heartbeat", new LobbyHeartbeat());
            longest = Math.Max(longest, answer == HttpStatusCode.NoContent ? (long)Stopwatch.GetElapsedTime(began).TotalMilliseconds : long.MaxValue);
        }
        await flood;
        return new Outcome(longest < 2500, $"it gets {written / Seconds} a second, and a heartbeat takes {longest} ms at most, of which it waits up to 1,000 for others");
    }
}
