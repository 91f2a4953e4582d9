using Gloamvale.Wire;

namespace Gloamvale.Benchmarks.Attacks.Server;

internal sealed class OverheardPass : ClusterAttack
{
    public override string Attempt =>
        "Somebody on a player's network overhears his pass, and shows it while he is silent for 3 s: a host's, and a guest's";

    protected override async Task<Outcome> RunAsync(Cluster server)
    {
        using var battle = await Battle.OpenAsync(server, household: 1);
        using var guest = await server.SignInAsync(household: 2);
        using var guestLine = new HeldLine(battle.Port, await battle.JoinAsync(guest));
        HeldLine[] players = [battle.HostLine, guestLine];
        await Task.WhenAll(players.Select(line => line.WaitAsync()));

        Array.ForEach(players, line => line.IsSilent = true);
        var thieves = Array.ConvertAll(players, line =>
            new HeldLine(battle.Port, cookie => [.. line.Shown[..^ShownPass.CookieLength], .. cookie]));
        await Task.Delay(TimeSpan.FromSeconds(3));
        var taken = thieves.Count(line => line.IsOpen);
        Array.ForEach(players, line => line.IsSilent = false);
        await Task.Delay(TimeSpan.FromSeconds(3));

        var back = players.Count(line => line.IsOpen);
        Array.ForEach(thieves, line => line.Dispose());
        return new Outcome((taken, back) == (0, 2), $"{taken} of the 2 lines are taken, and {back} players come back");
    }
}
