/*
 * Checks the services that depend on the network: connection checks with their notices, the web
 * client's time limit, the location lookup and the server's time. Most tests set a service
 * address, create the service with a FakeWeb and change its Answer while simulated time runs. The
 * time limit test uses a real socket instead. Services made from the project's container outlive
 * scenes, which the test of the notices relies on.
 */
using System.Net;
using System.Net.Sockets;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;

namespace Gloamvale.Tests.Game.Core;

public sealed class OnlineTests
{
    /// <summary>
    /// Plain http is accepted for this computer, whereas the last test shows it refused for another
    /// host.
    /// </summary>
    private const string Local = "http://localhost:1";

    /// <summary>
    /// The first part of a zone name does not settle the continent for America, where Salta is
    /// south and Knox north. UTC names no area and gives null.
    /// </summary>
    [Theory]
    [InlineData("Europe/Berlin", "Europe")]
    [InlineData("America/Chicago", "North America")]
    [InlineData("America/Indiana/Knox", "North America")]
    [InlineData("America/Argentina/Salta", "South America")]
    [InlineData("Australia/Perth", "Oceania")]
    [InlineData("Pacific/Auckland", "Oceania")]
    [InlineData("UTC", null)]
    public void TheComputersTimeZoneTellsTheContinent(string zone, string? continent) => Assert.Equal(continent, Continents.Of(zone));

    [Fact]
    public void TheTimeOutComesOncePerTimerAndNeverAfterTheConnectionIsBack()
    {
        using var game = new TestGame(prepare: runtime => runtime.Settings.SetString(ServiceAddresses.ReachabilityKey, Local));
        var web = new FakeWeb(FakeWeb.Silence);
        var checker = game.Runtime.Project.Create<InternetCheckerController>(web);
        var timeOuts = 0;
        List<bool> changes = [];
        checker.OnNoInternetTimeOutEvent += () => timeOuts++;
        checker.OnInternetStatusChange += changes.Add;

        checker.StartInternetChecking();
        game.Test.Run(13);
        Assert.Equal((true, 1), (checker.IsInitialized, timeOuts));

        // With the time scale at 0 the 40 seconds must not bring a second time-out.
        game.Runtime.Clock.TimeScale = 0;
        game.Test.Run(40);
        // Even a 404 proves that a server was reached, so the connection counts as back. The 30
        // seconds after the pause would reveal a timer that was left running.
        web.Answer = new WebAnswer(404, Error: "HTTP 404");
        game.Test.Run(5);
        game.Runtime.Clock.TimeScale = 1;
        game.Test.Run(30);

        Assert.Equal(1, timeOuts);
        // The missing connection at the start is not reported as a change; just the return is.
        Assert.Equal([true], changes);
    }

    [Fact]
    public void ALostConnectionIsToldOnceAlsoInTheNextScene()
    {
        using var game = new TestGame(prepare: runtime => runtime.Settings.SetString(ServiceAddresses.ReachabilityKey, Local));
        var web = new FakeWeb(FakeWeb.Silence);
        var (checker, notices) = (game.Runtime.Project.Create<InternetCheckerController>(web), 0);
        checker.StartInternetChecking();
        foreach (var scene in (string[])["First", "Second"])
        {
            game.LoadWithWindows(scene, build: built => built.Container.BindInterfaces<InternetCheckerUiLoader>().WithArguments(checker));
            // The windows belong to the scene, so the count has to be attached anew after each
            // load. The checker is the same in both scenes, and so the second one must not repeat
            // the notice.
            game.Windows().OpenWindowEvent += type => notices += type == WindowType.NoInternetRestriction ? 1 : 0;
            game.Test.Run(40);
        }
        Assert.Equal(1, notices);

        // A connection that returns and is lost again is a new loss and earns a second notice.
        web.Answer = new WebAnswer(404, Error: "HTTP 404");
        game.Test.Run(15);
        web.Answer = FakeWeb.Silence;
        game.Test.Run(60);
        Assert.Equal(2, notices);
    }

    [Fact]
    public void AServerThatNeverAnswersEndsInAnErrorWithinTheLimit()
    {
        using var test = new TestRuntime();
        using var web = new HttpWebClient(test.Runtime.Scheduler);
        // The listener never accepts, but the system still completes the connection, so the client
        // waits for an answer until its 100 milliseconds are over.
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();

        var answer = test.Await(web.Get(new Uri($"http://{server.LocalEndpoint}/"), TimeSpan.FromMilliseconds(100)));

        Assert.True(answer is { Code: 0, HasCompletedWithError: true });
    }

    /// <summary>
    /// A plus sign is part of valid zone names, while dots for parent folders and a query are not.
    /// A refused zone leaves the country code of the same answer in use.
    /// </summary>
    [Theory]
    [InlineData("Europe/Berlin", "Europe/Berlin")]
    [InlineData("Etc/GMT+5", "Etc/GMT+5")]
    [InlineData("../../admin", null)]
    [InlineData("Europe/Berlin?key=1", null)]
    public void OnlyAZoneNameIsTakenFromTheGeolocationService(string answered, string? taken)
    {
        using var game = new TestGame(startServices: false);
        game.Runtime.Settings.SetString(ServiceAddresses.GeolocationKey, Local);
        var web = new FakeWeb(new WebAnswer(200, $$"""{"geoplugin_countryCode":"DE","geoplugin_timezone":"{{answered}}"}"""));
        var locale = game.Runtime.Project.Create<LocaleHolder>(web);

        locale.Init();

        Assert.Equal(("DE", taken), (locale.CountryCode, locale.TimeZone));
    }

    [Fact]
    public void TheClockFollowsTheServerAndTheZoneChangesOnceADay()
    {
        using var game = new TestGame();
        game.Runtime.Settings.SetString(ServiceAddresses.TimeKey, Local);
        // The device's clock stands still, so changes in the result come from the server's
        // answers.
        var device = new StoppedClock();
        var web = new FakeWeb(new WebAnswer(200, $$"""{"unixtime":{{StoppedClock.Now - 300}},"utc_offset":"-03:30"}"""));
        var clock = new TimeHelper(game.Runtime.Project.Create<ActualTime>(web, device), device);
        // The offset of -03:30 is -12600 seconds, added to a server time that is 300 seconds
        // behind the device.
        Assert.Equal(StoppedClock.Now - 300 - 12600, clock.NowSeconds);

        // The new time is taken over at once, but the offset of +12:00 is not, since the zone was
        // already set that day. The empty answer that follows must leave both as they are.
        web.Answer = new WebAnswer(200, $$"""{"unixtime":{{StoppedClock.Now + 7}},"utc_offset":"+12:00"}""");
        game.Test.Run(11);
        web.Answer = new WebAnswer(200, "{}");
        game.Test.Run(11);
        Assert.Equal(StoppedClock.Now + 7 - 12600, clock.NowSeconds);

        web.Answer = FakeWeb.Silence;
        // Clearing the list makes the count cover the silent 100 seconds and the switching of
        // PretendOffline, not the earlier requests.
        web.Asked.Clear();
        game.Test.Run(100);
        game.Get<InternetCheckerController>().PretendOffline = true;
        game.Get<InternetCheckerController>().PretendOffline = false;
        Assert.Equal(6, web.Asked.Count);
    }

    [Theory]
    [InlineData("https://example.org", true)]
    [InlineData("http://example.org", false)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("", false)]
    public void ServicesAreAskedOnlyAtSecureAddresses(string setting, bool isUsed)
    {
        using var test = new TestRuntime();
        test.Runtime.Settings.SetString(ServiceAddresses.TimeKey, setting);

        Assert.Equal(isUsed, new ServiceAddresses(test.Runtime.Settings).Time is not null);
    }

    private sealed class StoppedClock : TimeProvider
    {
        public const long Now = 1_800_000_000;

        public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeSeconds(Now);
    }
}
