using System.Diagnostics;
using System.Net;
using Gloamvale.Wire.Api;

namespace Gloamvale.Benchmarks.Attacks.Server;

internal sealed class LastPlaces : IAttack
{
    private const int Battles = 100;

    public string Attempt => $"One account takes the last place in {Battles} battles";

    public async Task<Outcome> RunAsync()
    {
        using var server = await Victim.StartAsync();
        var hosts = await Task.WhenAll(Enumerable.Range(0, Battles).Select(server.SignInAsync));
        var lobbies = await Task.WhenAll(hosts.Select(host => host.HostAsync()));
        using var attacker = await server.SignInAsync(Battles);
        var watch = Stopwatch.StartNew();
        foreach (var lobby in lobbies)
        {
            while (await attacker.JoinAsync(lobby) == HttpStatusCode.TooManyRequests)
                await Task.Delay(100);
        }

        var seconds = watch.Elapsed.TotalSeconds;
        await Task.Delay(TimeSpan.FromSeconds(1.1));
        var left = (await hosts[0].GetAsync<LobbyInfo[]>("lobbies?version=1&region=local")).Length;
        foreach (var host in hosts)
            host.Dispose();
        return new Outcome(left >= Battles - 1, $"after {seconds:0} s {left} of them still have a place for others");
    }
}
