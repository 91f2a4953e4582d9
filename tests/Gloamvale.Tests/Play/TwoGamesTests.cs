using System.Net;
using System.Net.Sockets;

namespace Gloamvale.Tests.Play;

public sealed class TwoGamesTests
{
    private static int FreePort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }

    [Fact]
    public void OnAFreshMachineTwoGamesMeetOverTheServerThatTheFirstOneStarts()
    {
        using var computer = new TempFolder();
        var settings = $$"""{ "Online.Port": "{{FreePort()}}" }""";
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
