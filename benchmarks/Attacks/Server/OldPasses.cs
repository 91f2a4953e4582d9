namespace Gloamvale.Benchmarks.Attacks.Server;

internal sealed class OldPasses : ClusterAttack
{
    private const int Battles = 8;
    private const double MostSeconds = 4;

    public override string Attempt =>
        $"An account joins {Battles} battles, leaves them, and goes on showing its passes, also while their guests are silent for 3 s";

    protected override async Task<Outcome> RunAsync(Cluster server)
    {
        var battles = await Task.WhenAll(Enumerable.Range(0, Battles + 1).Select(i => Battle.OpenAsync(server, household: i)));
        var (attacked, honest) = (battles[1..], battles[0]);
        using var stranger = await server.SignInAsync(household: 20);
        var oldPasses = new List<byte[]>();
        foreach (var battle in attacked)
        {
            oldPasses.Add(await battle.JoinAsync(stranger));
            await battle.LeaveAsync(stranger);
        }

        // Half of the places are tried before the guests come, the others only when they are silent.
        var taken = Hold(attacked[..(Battles / 2)], oldPasses);
        await Task.Delay(TimeSpan.FromSeconds(2));
        var kept = taken.Count(line => line.IsOpen);
        var guests = await Task.WhenAll(Enumerable.Range(30, battles.Length).Select(server.SignInAsync));
        var passes = await Task.WhenAll(battles.Zip(guests, (battle, guest) => battle.JoinAsync(guest)));
        var playing = Hold(battles, passes);
        var joined = await Task.WhenAll(playing.Select(line => line.WaitAsync()));
        await Task.WhenAll(battles.Select(battle => battle.BeginAsync()));

        taken.AddRange(Hold(attacked[(Battles / 2)..], oldPasses[(Battles / 2)..]));
        playing.ForEach(line => line.Dispose());
        await Task.Delay(TimeSpan.FromSeconds(3));
        playing = Hold(battles, passes);
        var back = await Task.WhenAll(playing.Select(line => line.WaitAsync()));
        await Task.Delay(TimeSpan.FromSeconds(3));

        kept += taken.Count(line => line.IsOpen);
        var played = playing.Count(line => line.IsOpen);
        taken.Concat(playing).ToList().ForEach(line => line.Dispose());
        Array.ForEach(battles, battle => battle.Dispose());
        Array.ForEach(guests, guest => guest.Dispose());
        return new Outcome(
            kept == 0 && played == battles.Length && joined.Concat(back).Max() < MostSeconds,
            $"it keeps {kept} places, whoever joins is in after {joined.Max():0} s at most, and back after {back.Max():0} s, "
            + $"beside them after {joined[0]:0} and {back[0]:0} s");
    }

    private static List<HeldLine> Hold(IEnumerable<Battle> battles, IEnumerable<byte[]> passes) =>
        [.. battles.Zip(passes, (battle, pass) => new HeldLine(battle.Port, pass))];
}
