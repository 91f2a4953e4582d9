using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Benchmarks.Online;

/// <summary>
/// <c>matches [COUNT [FIRST SEED [TEAM SIZE]]]</c>: test players play whole matches in every mode of every arena. No game may log an error, no
/// honest player be suspected, and all have to agree on the end.
/// </summary>
public sealed class MatchesBenchmark : IBenchmark
{
    private static readonly PvPBattleSettings[] Battles =
        [.. PvPMaps.Playable.SelectMany(map => map.Modes.Select(mode => new PvPBattleSettings(4, mode, map.Id)))];

    public string Name => "matches";

    public bool IsRoutine => false;

    public bool Run(string[] arguments)
    {
        int[] given = [.. arguments.Select(int.Parse)];
        var (count, first, size) = (given.ElementAtOrDefault(0), given.ElementAtOrDefault(1), given.ElementAtOrDefault(2));
        var failed = 0;
        for (var seed = first; seed < first + (count == 0 ? Battles.Length : count); seed++)
        {
            var battle = Battles[seed % Battles.Length] with { TeamSize = size == 0 ? 4 : size };
            using var round = new MatchRound(seed, battle);
            var (faults, end) = round.Play();
            Console.WriteLine($"Seed {seed}, {battle}: {end}, {faults.Count} faults");
            foreach (var fault in faults.Distinct().Take(10))
                Console.WriteLine($"    {fault}");
            failed += Math.Sign(faults.Count);
        }

        return failed == 0;
    }
}
