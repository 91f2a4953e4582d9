using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Benchmarks.Online;

/// <summary>
/// <c>matches [COUNT [FIRST SEED [TEAM SIZE [MODE]]]]</c>: test players play whole matches in every arena. With the size 0, teams have
/// one to four players in turn. No game may log an error, no player be suspected or stuck, and all games must agree on the result. Then
/// it prints how fair the matches were.
/// </summary>
public sealed class MatchesBenchmark : IBenchmark
{
    public string Name => "matches";

    public bool IsRoutine => false;

    public bool Run(string[] arguments)
    {
        PvPModeId? only = arguments.Length > 3 ? Enum.Parse<PvPModeId>(arguments[3]) : null;
        int[] given = [.. arguments.Take(3).Select(int.Parse)];
        var battles = PvPMaps.Playable.SelectMany(map => map.Modes.Select(mode => new PvPBattleSettings(4, mode, map.Id)))
            .Where(battle => battle.Mode == (only ?? battle.Mode)).ToArray();
        var count = given.Length > 0 ? given[0] : battles.Length;
        var (first, size) = (given.ElementAtOrDefault(1), given.Length > 2 ? given[2] : 4);
        List<(PvPModeId Mode, MatchReport Report)> reports = [];
        for (var seed = first; seed < first + count; seed++)
        {
            var battle = battles[seed % battles.Length] with { TeamSize = size == 0 ? 1 + seed / battles.Length % 4 : size };
            using var round = new MatchRound(seed, battle);
            var report = round.Play();
            reports.Add((battle.Mode, report));
            Console.WriteLine(
                $"Seed {seed}, {battle}: {report.Result} {report.Reason} {report.Red}:{report.Green}, {report.Watch.Thefts} thefts, "
                + $"{report.Watch.HitsAtSpawn.Count} hits at a spawn, {report.Watch.Faults.Count} faults, "
                + $"could walk {report.Watch.Share.Walks:P0} and fire {report.Watch.Share.Fires:P0} of the time, "
                + $"{report.Watch.Hits.Again} of {report.Watch.Hits.All} hits soon after the last, "
                + $"{report.Watch.Hits.Vain} kept off by a protection");
            foreach (var fault in report.Watch.HitsAtSpawn.Concat(report.Watch.Faults.Distinct().Take(10)))
                Console.WriteLine($"    {fault}");
        }

        foreach (var matches in reports.GroupBy(each => each.Mode, each => each.Report))
        {
            var wins = Share(matches.Count(match => match.Result == MatchResult.RedWin),
                matches.Count(match => match.Result == MatchResult.GreenWin));
            var points = Share(matches.Sum(match => match.Red), matches.Sum(match => match.Green));
            Console.WriteLine($"{matches.Key}: red has {wins} of the wins and {points} of the points");
        }
        foreach (var uses in reports.SelectMany(each => each.Report.Watch.Weapons).GroupBy(weapon => weapon.Key, weapon => weapon.Value))
        {
            var (shots, hits) = (Math.Max(1, uses.Sum(use => use.Shots)), uses.Sum(use => use.Hits));
            Console.WriteLine($"{uses.Key}: {hits} of {shots} shots hit, and each shot held somebody for "
                + $"{uses.Sum(use => use.Seconds) / shots:F2} s");
        }
        return reports.TrueForAll(each => each.Report.Watch.Faults.Count == 0);
    }

    /// <summary>Red's share, give or take two standard errors.</summary>
    private static string Share(int red, int green)
    {
        var (all, share) = (red + green, red / (double)Math.Max(1, red + green));
        return $"{share:P0} ± {2 * Math.Sqrt(share * (1 - share) / Math.Max(1, all)):P0}";
    }
}
