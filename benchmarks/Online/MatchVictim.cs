using Gloamvale.Benchmarks.Saves;
using Gloamvale.Game.Battle.Progress;
using Gloamvale.Game.Contracts;

namespace Gloamvale.Benchmarks.Online;

/// <summary>Goes from the menu into a few short matches, and prints the player's <see cref="MatchTally"/> before and after each.</summary>
public sealed class MatchVictim : IBenchmark
{
    public const string Host = "host";
    public const string Guest = "guest";

    private const int Tries = 3;

    private const string HostsWay = """
        click "Battle"
        click "NewBattle"
        click "FlowNext"
        click "FlowNext"
        click "FlowNext"
        """;

    private const string GuestsWay = """
        click "Battle"
        until text "PvP/MODE_CAPTURE" 20
        click "PvP/MODE_CAPTURE"
        click "Join"
        """;

    private const string ToTheResult = """
        until match Playing 30
        battle
        until text "PvP/BACK_TO_MENU" 10
        wait 1
        """;

    public string Name => "kill-match-victim";

    public bool IsRoutine => false;

    public bool Run(string[] arguments)
    {
        var records = SetRecords.In(
            arguments[0], ("PvPConfig", "pvp_match_seconds", 12), ("PvPConfig", "pvp_overtime_seconds", 3),
            ("PvPConfig", "pvp_captures_to_win", 1), ("PvPConfig", "pvp_require_own_apple_home", false),
            ("PvPConfig", "pvp_reward_daily_cap", 0),
            ("PvPConfig", "pvp_reward_win", MatchTally.PayOfWin), ("PvPConfig", "pvp_reward_loss", MatchTally.PayOfLoss));
        using var player = new PatientPlayer(arguments[0], records, int.Parse(arguments[1]));
        for (var match = 0; match < Tries; match++)
        {
            Console.WriteLine(MatchTally.Of(player.Runtime));
            if (player.Play(arguments[2] == Host ? HostsWay : GuestsWay))
                player.Play(ToTheResult);
            Console.WriteLine(MatchTally.Of(player.Runtime));
            player.GoHome();
        }

        return true;
    }
}

/// <summary>What a player's matches have brought him so far.</summary>
internal readonly record struct MatchTally(int Apples, int Rewards, int Matches, int Won)
{
    public const int PayOfWin = 20;
    public const int PayOfLoss = 5;

    private const string Start = "Tally: ";

    public static MatchTally Of(Runtime runtime)
    {
        var stats = runtime.Project.Resolve<PvPTaskStatsHolder>().Data;
        return new(
            runtime.Project.Resolve<IApplesHolder>().GetGoldenApplesCount(), runtime.Project.Resolve<PvPSavesHolder>().Data.rewardToday,
            stats.matchesPlayed, stats.matchesWon);
    }

    public static MatchTally? Read(string line) =>
        line.StartsWith(Start, StringComparison.Ordinal)
            && line[Start.Length..].Split(' ').Select(int.Parse).ToArray() is [var apples, var rewards, var matches, var won]
            ? new(apples, rewards, matches, won)
            : null;

    /// <summary>
    /// Whether at most one match lies between the two tallies, with its pay and its count. If the other player leaves before a match
    /// begins, it is paid as won, but not counted. The rewards of a day are counted from 0.
    /// </summary>
    public bool MayBecome(MatchTally next)
    {
        var (paid, matches, won) = (next.Apples - Apples, next.Matches - Matches, next.Won - Won);
        return (next.Rewards == Rewards + paid || next.Rewards == paid)
            && (paid, matches, won) is (0 or PayOfWin, 0, 0) or (PayOfWin, 1, 1) or (PayOfLoss or 0, 1, 0);
    }

    public override string ToString() => $"{Start}{Apples} {Rewards} {Matches} {Won}";
}
