using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Core.Web;

namespace Gloamvale.Tests.Game.Core;

/// <summary>The whole game against a real server.</summary>
public sealed class WebServiceTests
{
    private const int Day = 24 * 60 * 60;
    private const string Records = "/records";
    private const string Place = "/geo/json.gp";
    private const string Time = "/time/api/timezone/Etc/GMT+3";
    private const string Probe = "/probe";

    [Fact]
    public void RecordsRegionAndClockComeFromTheServerAndOutlastIt()
    {
        using var folder = new TempFolder();
        using var server = new LocalServer();
        var serverTime = DateTimeOffset.UtcNow.ToUnixTimeSeconds() + 10 * Day;
        server.Answers[Probe] = (200, "");
        server.Answers[Records] = (200, Reward(7));
        server.Answers[Place] = (200, """{ "geoplugin_countryCode": "BR", "geoplugin_timezone": "Etc/GMT+3" }""");
        server.Answers[Time] = (200, $$"""{ "unixtime": {{serverTime}}, "utc_offset": "-03:00" }""");

        using (var game = Start(server, folder))
        {
            game.Test.Until(() => game.Get<ActualTime>().OffsetUnixTime != 0, seconds: 0);
            Assert.Equal("BR", game.Get<ILocaleHolder>().CountryCode);
            AssertServed(game);

            server.Answers.Clear();
            game.Test.Until(() => !game.Get<IInternetStatus>().HasInternet, seconds: 21);
        }

        using var offline = Start(server, folder);
        AssertServed(offline);

        static void AssertServed(TestGame game)
        {
            var ahead = game.Get<TimeHelper>().NowDateTime - DateTime.UtcNow;
            Assert.Equal(10 * 24 - 3, Math.Round(ahead.TotalHours));
            Assert.Equal(7, game.Get<IConfigHolder>().CommonConfig.firstEnterReward);
        }
    }

    [Fact]
    public void TheKeptRecordsOfOneAddressDoNotAnswerForAnother()
    {
        using var folder = new TempFolder();
        foreach (var reward in new[] { 7, 8 })
        {
            using var server = new LocalServer();
            server.Answers[$"/{reward}"] = (200, Reward(reward));
            using var game = Start(server, folder, records: $"/{reward}");

            Assert.Equal(reward, game.Get<IConfigHolder>().CommonConfig.firstEnterReward);
        }
    }

    [Theory]
    [InlineData(500, "{}", 1)]
    [InlineData(200, "<html>Please log in</html>", 1)]
    [InlineData(200, "[]", 1)]
    [InlineData(200, "null", 1)]
    [InlineData(200, " ", 5 << 20)]
    public void ABadAnswerLeavesTheBuiltInRecordsAndNoRegion(int code, string text, int repeats)
    {
        using var folder = new TempFolder();
        using var server = new LocalServer();
        server.Answers[Records] = server.Answers[Place] = (code, string.Concat(Enumerable.Repeat(text, repeats)));

        using var game = Start(server, folder);
        game.Test.Until(() => game.Get<InternetCheckerController>().IsInitialized && server.Asked.Contains(Place), seconds: 0);

        Assert.Equal(50, game.Get<IConfigHolder>().CommonConfig.firstEnterReward);
        Assert.Contains("OnFetchComplete was unsuccessful", game.Test.Logged(LogKind.Warning));
        Assert.Null(game.Get<ILocaleHolder>().TimeZone);
    }

    private static string Reward(int apples) => $$"""{ "CommonConfig": { "correctParseMarker": true, "firstEnterReward": {{apples}} } }""";

    private static TestGame Start(LocalServer server, TempFolder folder, string records = Records) => new(folder.Path, runtime =>
    {
        runtime.Settings.SetString(ServiceAddresses.RemoteConfigsKey, server.Address + records);
        runtime.Settings.SetString(ServiceAddresses.GeolocationKey, server.Address + "/geo/");
        runtime.Settings.SetString(ServiceAddresses.TimeKey, server.Address + "/time");
        runtime.Settings.SetString(ServiceAddresses.ReachabilityKey, server.Address + Probe);
    });
}
