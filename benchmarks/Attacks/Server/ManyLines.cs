using Gloamvale.Wire.Api;

namespace Gloamvale.Benchmarks.Attacks.Server;

internal sealed class ManyLines : IAttack
{
    private const int Lines = 12;
    private const int Matches = 60;
    private const int Seconds = 3;

    public string Attempt => $"A player joins one match by {Lines} lines, and hosts {Matches} others by old passes";

    public async Task<Outcome> RunAsync()
    {
        using var server = await Victim.StartAsync();
        using var host = await server.SignInAsync(household: 1);
        using var attacker = await server.SignInAsync(household: 2);
        var match = await host.SendAsync<RelayAllocation>("relays", new NewRelay(15));

        // A node gives no lines in its first seconds, and later only a few a second.
        await Task.Delay(TimeSpan.FromSeconds(3.5));
        List<byte[]> guests = [], hosts = [];
        while (guests.Count < Lines)
            guests.Add((await attacker.SendAsync<RelayLine>($"relays/{match.JoinCode}/lines", pause: 1000)).Pass);
        while (hosts.Count < Matches)
            hosts.Add((await attacker.SendAsync<RelayAllocation>("relays", new NewRelay(15))).Pass);

        var open = new List<int>();
        foreach (var passes in (List<byte[]>[])[guests, hosts])
        {
            var lines = passes.ConvertAll(pass => new HeldLine(match.Endpoints[0].Port, pass));
            await Task.Delay(TimeSpan.FromSeconds(Seconds));
            open.Add(lines.Count(line => line.IsOpen));
            lines.ForEach(line => line.Dispose());
        }
        return new Outcome(open is [1, 1], $"{open[0]} of the lines and {open[1]} of the others stay open");
    }
}
