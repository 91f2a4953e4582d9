using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Benchmarks.Online;

/// <summary>
/// <c>duels [MATCHES [FIRST SEED [ROUND TRIP MS [LOSS %]]]]</c>: two equal test players, one of whom hosts, fight each other in whole team
/// fights. The line is bad unless the arguments say otherwise. The host should make no more points than his guest.
/// </summary>
public sealed class DuelsBenchmark : IBenchmark
{
    public string Name => "duels";

    public bool IsRoutine => false;

    public bool Run(string[] arguments)
    {
        int[] given = [.. arguments.Select(int.Parse)];
        var (count, first) = (given.Length > 0 ? given[0] : 12, given.ElementAtOrDefault(1));
        var line = (given.Length > 2 ? given[2] / 2000f : 0.075f, given.Length > 3 ? given[3] / 100f : 0.05f);
        var maps = PvPMaps.Playable.Where(static map => map.Modes.Contains(PvPModeId.TeamFight)).ToArray();
        var (hosts, guests, faults) = (0, 0, 0);
        for (var seed = first; seed < first + count; seed++)
        {
            var battle = new PvPBattleSettings(1, PvPModeId.TeamFight, maps[seed % maps.Length].Id);
            using var round = new MatchRound(seed, battle, line: line);
            var isHostRed = round.Games[0].Network.Of<NetPlayerState>(0)!.Base == PvPBase.A;
            var report = round.Play();
            var (host, guest) = isHostRed ? (report.Red, report.Green) : (report.Green, report.Red);
            (hosts, guests, faults) = (hosts + host, guests + guest, faults + report.Watch.Faults.Count);
            Console.WriteLine($"Seed {seed}, {battle}: host {host}, guest {guest}, {report.Watch.Faults.Count} faults");
            foreach (var fault in report.Watch.Faults.Distinct().Take(10))
                Console.WriteLine($"    {fault}");
        }

        var share = hosts / (double)Math.Max(1, hosts + guests);
        Console.WriteLine($"The host won {hosts} of {hosts + guests} duels, {share:P0} ± "
            + $"{2 * Math.Sqrt(share * (1 - share) / Math.Max(1, hosts + guests)):P0}");
        return faults == 0;
    }
}
