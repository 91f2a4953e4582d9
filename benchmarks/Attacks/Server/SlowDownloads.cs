using System.Net;

namespace Gloamvale.Benchmarks.Attacks.Server;

internal sealed class SlowDownloads : IAttack
{
    private const int Downloads = 60;
    private const double MostMegabytes = 300;

    public string Attempt => $"{Downloads} accounts of as many households fetch saves of 1 MB, and hardly read them";

    public async Task<Outcome> RunAsync()
    {
        using var server = await Victim.StartAsync();
        var attackers = await Task.WhenAll(Enumerable.Range(0, Downloads).Select(server.SignInAsync));
        foreach (var attacker in attackers)
            await attacker.TryAsync(HttpMethod.Put, "saves/progress", new ByteArrayContent(new byte[1 << 20]));
        var before = server.Megabytes;
        var answers = await Task.WhenAll(
            attackers.Select(attacker => attacker.Http.GetAsync("saves/progress", HttpCompletionOption.ResponseHeadersRead)));
        var most = 0.0;
        for (var i = 0; i < 50; i++, await Task.Delay(100))
            most = Math.Max(most, server.Megabytes);
        var served = answers.Count(answer => answer.StatusCode == HttpStatusCode.OK);
        foreach (var answer in answers)
            answer.Dispose();
        foreach (var attacker in attackers)
            attacker.Dispose();
        return new Outcome(served == Downloads
            && most < MostMegabytes, $"{served} are served, and the server grows from {before:0} to {most:0} MB");
    }
}
