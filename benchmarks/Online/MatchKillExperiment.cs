using Gloamvale.Benchmarks.Saves;
using Gloamvale.Server;

namespace Gloamvale.Benchmarks.Online;

/// <summary>
/// Two players meet in one match after another, and their games are killed at any moment. After each start, the player must have what the
/// results have shown, and no match may be paid or counted twice. The player who is left alone must reach the menu without an error.
/// </summary>
public sealed class MatchKillExperiment : IBenchmark
{
    /// <summary>Lines of the log from all parts of a match. Kills are counted from one of them, so that each part gets some.</summary>
    private static readonly string[] Moments =
    [
        "battle screen: open", "battle screen: entering", "mode: in the arena", "->Countdown", "->Playing", "->Finished", "->Finished",
        "reward: ", "mode: results", "scene: leave to menu",
    ];

    private int _killsLeft;
    private int _faults;

    public string Name => "kill-matches";

    public bool IsRoutine => false;

    public bool Run(string[] arguments)
    {
        var wanted = _killsLeft = arguments is [var count] ? int.Parse(count) : 100;
        var root = Directory.CreateTempSubdirectory("gloamvale-matches-");
        var server = ServerNode.StartAsync(new ServerSettings { Port = 0, Data = Path.Combine(root.FullName, "server") }).Result;
        var players = Array.ConvertAll([MatchVictim.Host, MatchVictim.Guest], role =>
            Task.Run(() => Live(Path.Combine(root.FullName, role), server.Port, role)));
        Task.WaitAll(players);
        server.DisposeAsync().AsTask().Wait();
        Console.WriteLine($"{wanted} kills, {players.Sum(player => player.Result.Matches)} results counted, {_faults} faults");
        if (_faults == 0)
            root.Delete(recursive: true);
        return _faults == 0;
    }

    private MatchTally Live(string folder, int port, string role)
    {
        MatchTally? last = null;
        for (var isLast = false; !isLast;)
        {
            isLast = _killsLeft <= 0;
            var death = isLast ? null : new Death(Random.Shared.GetItems(Moments, 1)[0], Math.Max(0, Random.Shared.Next(-3, 4)));
            var life = MortalProgram.Run(
                folder, death, [typeof(MatchVictim).Assembly.Location, new MatchVictim().Name, folder, $"{port}", role]);
            List<string> found = [.. life.Errors];
            foreach (var tally in life.Output.Select(MatchTally.Read).OfType<MatchTally>())
            {
                if (last?.MayBecome(tally) == false)
                    found.Add($"{last} became {tally}");
                last = tally;
            }

            if (life.WasKilled)
                Interlocked.Decrement(ref _killsLeft);
            var end = life.WasKilled ? $"killed {death!.Writes} writes after \"{death.After}\"" : "left by himself";
            Console.WriteLine($"The {role} was {end}: {last}{string.Concat(found.Select(fault => $"\n    {fault}"))}");
            Interlocked.Add(ref _faults, found.Count);
            if (found.Count > 0)
                File.WriteAllLines($"{folder}-{DateTime.Now:HHmmss}.txt", life.Output);
        }

        return last ?? default;
    }
}
