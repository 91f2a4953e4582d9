using Gloamvale.Wire.Api;

namespace Gloamvale.Benchmarks.Attacks.Server;

internal sealed class CrowdedList : IAttack
{
    private const int Battles = 100;

    public string Attempt =>
        $"A home announces {Battles} battles of made-up players, each from another range of its addresses, so that nobody finds newer ones";

    public async Task<Outcome> RunAsync()
    {
        // The server lets a home make that many accounts in an evening, here at once.
        using var server = await Victim.StartAsync("--newPlayers", $"{Battles}");
        var crowd = await Task.WhenAll(Enumerable.Range(0, Battles)
            .Select(i => Player.SignInAsync(server.Port, Victim.AddressInHome(i))));
        await Task.WhenAll(crowd.Select(player => player.HostAsync()));
        using var host = await server.SignInAsync(household: 2);
        var honest = await host.HostAsync();
        await Task.Delay(TimeSpan.FromSeconds(1.1));
        var list = await host.GetAsync<LobbyInfo[]>("lobbies?version=1&region=local");
        foreach (var player in crowd)
            player.Dispose();
        var isShown = list.Any(lobby => lobby.Id == honest);
        return new Outcome(isShown,
            $"{list.Length - (isShown ? 1 : 0)} of them are listed, and {(isShown ? "" : "not ")}the honest one that came last");
    }
}
