using System.Text.Json.Nodes;
using Gloamvale.Benchmarks.Saves;
using Gloamvale.Engine.Play;

namespace Gloamvale.Tests.Play;

public sealed class TwoGamesTests
{
    /// <summary>Both games go through their menus, to an open and to a private battle. The remote record keeps the matches short.</summary>
    [Fact]
    public async Task TwoPlayersMeetInTheMenuFightTwiceAndComeHomeWithTheirApples()
    {
        using TempFolder computer = new(), records = new();
        var file = SetRecords.In(
            records.Path, ("PvPConfig", "pvp_captures_to_win", 1), ("PvPConfig", "pvp_require_own_apple_home", false),
            ("PvPConfig", "pvp_match_seconds", 60), ("PvPConfig", "pvp_overtime_seconds", 15));
        var settings = new JsonObject { ["Online.Port"] = $"{RunningGame.FreePort()}", ["Address.RemoteConfigs"] = file }.ToJsonString();
        using RunningGame host = new(computer, settings), guest = new(computer, settings);

        var hosting = Task.Run(() => host.Play(LinesOf("battle-host.play")));
        var joining = Task.Run(() => guest.Play(
            LinesOf("battle-join.play").Select(line => line.Contains("CODE") ? line.Replace("CODE", BattleCodeOf(host)) : line)));
        await Task.WhenAll(hosting, joining);

        // The apples of the welcome, of the calendar, and of each battle, which pays a little even when it is lost.
        Assert.All([host, guest], game => Assert.InRange(game.State("apples").GetInt32(), 70, 100));
        Assert.DoesNotMatch(@"\.\d{3} (Exception|Error) ", host.EndAndReadLog() + guest.EndAndReadLog());
    }

    /// <summary>The code that a host gives to his friends.</summary>
    private static string BattleCodeOf(RunningGame host)
    {
        JsonNode? state = null;
        Assert.True(SpinWait.SpinUntil(() => (state = host.ReadJson("battle.json")) is not null, TimeSpan.FromMinutes(3)));
        return $"{state!["match"]!["battleCode"]}";
    }

    private static IEnumerable<string> LinesOf(string play) =>
        ScriptLine.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, play))).Select(line => line.Text);
}

/// <summary>A class of its own, so that it runs beside the battles, which take more than a minute.</summary>
public sealed class ConnectionPlayTests
{
    [Fact]
    public void OnAFreshMachineTwoGamesMeetOverTheServerThatTheFirstOneStarts()
    {
        using var computer = new TempFolder();
        var settings = $$"""{ "Online.Port": "{{RunningGame.FreePort()}}" }""";
        using var first = new RunningGame(computer, settings, "--scene", "ConnectionTest", "--developer");
        using var second = new RunningGame(computer, settings, "--scene", "ConnectionTest", "--developer");

        first.Play("""
            click "Host"
            until text "State: Hosting" 30
            """);
        second.Play($"""
            click "Code"
            type "{first.State("match").GetProperty("joinCode").GetString()!.ToLowerInvariant()}"
            click "Join"
            until text "State: Connected" 30
            press D 1
            click "Ping"
            until not text "Ping: -" 10
            """);

        // The second began at 3 metres, and went 4 to the right. A busy machine may show it late.
        first.Play("wait 2");
        var markers = first.State("match").GetProperty("markers");
        Assert.Equal(2, markers.GetArrayLength());
        Assert.InRange(markers[1][0].GetSingle(), 6, 9);

        first.Play("click \"Leave\"");
        second.Play("until text \"State: Idle\" 10");
        Assert.DoesNotContain(" Exception ", first.EndAndReadLog() + second.EndAndReadLog());
    }
}
