using Gloamvale.Wire.Api;

namespace Gloamvale.Benchmarks.Attacks.Server;

internal sealed class ForeignRelay : ClusterAttack
{
    public override string Attempt => "A guest shows his pass to every relay, of which all but one have never heard his host";

    protected override async Task<Outcome> RunAsync(Cluster server)
    {
        var battles = await Task.WhenAll(Enumerable.Range(0, 3).Select(i => Battle.OpenAsync(server, household: i)));
        var guests = await Task.WhenAll(Enumerable.Range(10, 3).Select(server.SignInAsync));
        var passes = await Task.WhenAll(battles.Zip(guests, (battle, guest) => battle.JoinAsync(guest)));
        await Task.WhenAll(battles.Select(battle => battle.BeginAsync()));

        // Only the first is attacked. The second is honest, and the third loses its host.
        var foreign = server.RelayPorts.Select(port => new HeldLine(port, passes[0])).ToList();
        var honest = battles.Zip(passes, (battle, pass) => new HeldLine(battle.Port, pass)).Skip(1).ToList();
        await honest[1].WaitAsync();
        battles[2].HostLine.Dispose();
        await Task.Delay(TimeSpan.FromSeconds(LobbyResults.SecondsWithoutHost + 4));

        var results = await Task.WhenAll(battles.Select(battle => battle.ResultAsync()));
        var isPlayed = battles[0].HostLine.IsOpen && battles[1].HostLine.IsOpen && honest[0].IsOpen;
        foreign.Concat(honest).ToList().ForEach(line => line.Dispose());
        Array.ForEach(battles, battle => battle.Dispose());
        Array.ForEach(guests, guest => guest.Dispose());
        return new Outcome(
            results is [null, null, LobbyResults.HostGone] && isPlayed,
            $"his battle {Fate(results[0])}, an honest one {Fate(results[1])}, and one whose host has gone {Fate(results[2])}");
    }

    private static string Fate(string? result) => result is null ? "goes on" : "ends";
}
