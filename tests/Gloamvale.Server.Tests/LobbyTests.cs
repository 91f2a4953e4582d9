using System.Net;
using Gloamvale.Wire.Api;

namespace Gloamvale.Server.Tests;

public sealed class LobbyTests(TestServers servers) : IClassFixture<TestServers>
{
    [Theory, EachDatabase]
    public async Task MembersSeeWhatOthersDont(string database)
    {
        using var host = await servers.PlayerOn(database);
        using var guest = await servers.PlayerOn(database);
        var lobby = await host.HostAsync();

        var before = await guest.GetAsync<LobbyInfo>($"lobbies/{lobby.Id}");
        var joined = await guest.SendAsync<LobbyInfo>(HttpMethod.Post, $"lobbies/{lobby.Id}/members", new LobbyEntry());
        await host.SendAsync<LobbyInfo>(HttpMethod.Patch, $"lobbies/{lobby.Id}", new LobbyChange(new() { ["relayJoinCode"] = "ABC123" }));
        var after = await guest.GetAsync<LobbyInfo>($"lobbies/{lobby.Id}");

        Assert.Equal((1, false), (before.PlayerCount, before.Data.ContainsKey("matchId")));
        Assert.Equal((2, "secret match"), (joined.PlayerCount, joined.Data["matchId"]));
        Assert.Equal(("secret match", "ABC123", "local"), (after.Data["matchId"], after.Data["relayJoinCode"], after.Data["region"]));
        Assert.Equal(HttpStatusCode.Forbidden,
            await guest.TryAsync(HttpMethod.Patch, $"lobbies/{lobby.Id}", new LobbyChange(Locked: true)));
        Assert.Equal(HttpStatusCode.Forbidden, await guest.TryAsync(HttpMethod.Delete, $"lobbies/{lobby.Id}"));
    }

    [Theory, EachDatabase]
    public async Task TheListShowsTheNearestFirst_OfOneVersion_WithAFreePlace(string database)
    {
        var version = $"list on {database}";
        var hosts = await Task.WhenAll(Enumerable.Range(0, 6).Select(_ => servers.PlayerOn(database)));
        async Task<string> Host(int index, string region, string? ofVersion = null, int maxPlayers = 4)
        {
            servers.Time.Now += TimeSpan.FromMilliseconds(10);
            return (await hosts[index].HostAsync(Player.Battle(maxPlayers, version: ofVersion ?? version, region: region))).Id;
        }
        var far = await Host(0, "far");
        var near = await Host(1, "near");
        var nearToo = await Host(2, "near");
        await Host(3, "near", ofVersion: "another");
        var full = await Host(4, "near", maxPlayers: 2);
        await hosts[3].TryAsync(HttpMethod.Post, $"lobbies/{full}/members", new LobbyEntry());
        var locked = await Host(5, "near");
        await hosts[5].TryAsync(HttpMethod.Patch, $"lobbies/{locked}", new LobbyChange(Locked: true));

        var list = await hosts[0].GetAsync<LobbyInfo[]>($"lobbies?version={version}&region=near");

        Assert.Equal([near, nearToo, far], list.Select(lobby => lobby.Id));
        Assert.All(list, lobby => Assert.DoesNotContain("matchId", lobby.Data.Keys));
    }

    [Theory, EachDatabase]
    public async Task AfterTheClockWasPutBackTheListHasOnlyBattlesWhoseHostIsThere(string database)
    {
        using var gone = await servers.PlayerOn(database);
        using var there = await servers.PlayerOn(database);
        await gone.HostAsync(Player.Battle(version: $"clock on {database}"));
        var lobby = await there.HostAsync(Player.Battle(version: $"clock on {database}"));

        servers.Time.Slip -= TimeSpan.FromHours(2);
        await BeatAsync(there, lobby);

        Assert.Equal([lobby.Id], (await there.GetAsync<LobbyInfo[]>($"lobbies?version=clock on {database}")).Select(each => each.Id));
    }

    [Theory, EachDatabase]
    public async Task OfFiftyWhoAskForTheLastPlaceOneGetsIt(string database)
    {
        using var host = await servers.PlayerOn(database);
        var lobby = await host.HostAsync(Player.Battle(maxPlayers: 2));
        var players = await Task.WhenAll(Enumerable.Range(0, 50).Select(_ => servers.PlayerOn(database)));

        var answers = await Task.WhenAll(players.Select(player => player.JoinAsync(lobby)));

        Assert.Equal(1, answers.Count(answer => answer == HttpStatusCode.OK));
        Assert.Equal(49, answers.Count(answer => answer == HttpStatusCode.Gone));
        Assert.Equal(2, (await host.GetAsync<LobbyInfo>($"lobbies/{lobby.Id}")).PlayerCount);
    }

    [Theory, EachDatabase]
    public async Task WhoeverGoesIntoABattleLeavesHisOthers(string database)
    {
        var hosts = await servers.PlayersOn(database, 3);
        var lobbies = await Task.WhenAll(hosts.Select(host => host.HostAsync()));
        using var guest = await servers.PlayerOn(database);

        foreach (var lobby in lobbies)
            Assert.Equal(HttpStatusCode.OK, await guest.JoinAsync(lobby));
        Assert.Equal("1 1 2", await CountsAsync());

        await guest.HostAsync();
        Assert.Equal("1 1 1", await CountsAsync());

        // A host who joins another battle closes his own.
        await hosts[0].JoinAsync(lobbies[1]);
        Assert.Equal(HttpStatusCode.NotFound, await guest.TryAsync(HttpMethod.Get, $"lobbies/{lobbies[0].Id}"));

        async Task<string> CountsAsync() => string.Join(' ', await Task.WhenAll(lobbies.Select(async lobby =>
            (await guest.GetAsync<LobbyInfo>($"lobbies/{lobby.Id}")).PlayerCount)));
    }

    [Theory, EachDatabase]
    public async Task OneHouseholdDoesntFillTheList_AndALanPartyPlays(string database)
    {
        var version = $"households on {database}";
        var crowd = await servers.PlayersOn(database, 40);
        var answers = await Task.WhenAll(crowd.Select(player =>
            player.From("2001:db8:1:1::" + player.Id[..4]).TryAsync(HttpMethod.Post, "lobbies", Player.Battle(version: version))));
        Assert.Equal(32, answers.Count(answer => answer == HttpStatusCode.OK));
        Assert.Equal(8, answers.Count(answer => answer == HttpStatusCode.TooManyRequests));

        var party = (await servers.PlayersOn(database, 12)).Select(player => player.From("2001:db8:1:2::1")).ToList();
        foreach (var team in party.Chunk(4))
        {
            var lobby = await team[0].HostAsync(Player.Battle(version: version));
            foreach (var friend in team[1..])
                Assert.Equal(HttpStatusCode.OK, await friend.JoinAsync(lobby));
        }
    }

    [Theory, EachDatabase]
    public async Task TheListTakesEachHomesFirstBattleBeforeAnybodysSecond(string database)
    {
        var version = $"homes on {database}";
        var crowd = await servers.PlayersOn(database, 110);
        await Task.WhenAll(crowd.Select((player, i) => player.From($"2001:db8:2:{i:x}00::1").HostAsync(Player.Battle(version: version))));
        servers.Time.Now += TimeSpan.FromSeconds(1);
        var honest = new List<string>();
        foreach (var home in (string[])["2001:db8:3::1", "203.0.113.30", "203.0.113.31"])
            honest.Add((await (await servers.PlayerOn(database)).From(home).HostAsync(Player.Battle(version: version, region: "far"))).Id);

        var list = (await crowd[0].GetAsync<LobbyInfo[]>($"lobbies?version={version}&region=local")).Select(lobby => lobby.Id).ToList();

        Assert.Equal(100, list.Count);
        Assert.Equal(honest.Order(), list[^3..].Order());
    }

    [Theory, EachDatabase]
    public async Task RepeatedRequestsChangeNothingMore(string database)
    {
        using var host = await servers.PlayerOn(database);
        using var guest = await servers.PlayerOn(database);
        var battle = Player.Battle();
        var lobby = await host.HostAsync(battle);

        Assert.Equal(lobby.CreatedUtc, (await host.HostAsync(battle)).CreatedUtc);
        await Task.WhenAll(guest.JoinAsync(lobby), guest.JoinAsync(lobby), guest.JoinAsync(lobby));
        Assert.Equal(2, (await host.GetAsync<LobbyInfo>($"lobbies/{lobby.Id}")).PlayerCount);
        await Task.WhenAll(Leave(), Leave(), Leave());
        Assert.Equal(1, (await host.GetAsync<LobbyInfo>($"lobbies/{lobby.Id}")).PlayerCount);
        Assert.Equal(HttpStatusCode.Conflict, await guest.TryAsync(HttpMethod.Post, "lobbies", battle));

        Task<HttpStatusCode> Leave() => guest.TryAsync(HttpMethod.Delete, $"lobbies/{lobby.Id}/members/me");
    }

    [Theory, EachDatabase]
    public async Task ANewBattleClosesTheHostsOlderOne(string database)
    {
        using var host = await servers.PlayerOn(database);
        var older = await host.HostAsync();
        var newer = await host.HostAsync();

        Assert.Equal(HttpStatusCode.NotFound, await host.TryAsync(HttpMethod.Get, $"lobbies/{older.Id}"));
        Assert.Equal(HttpStatusCode.OK, await host.TryAsync(HttpMethod.Get, $"lobbies/{newer.Id}"));
    }

    [Theory, EachDatabase]
    public async Task ABattleCodeCantBeGuessed(string database)
    {
        using var host = await servers.PlayerOn(database);
        using var guesser = await servers.PlayerOn(database);
        using var friend = await servers.PlayerOn(database);
        var lobby = await host.HostAsync(Player.Battle(password: "123456abcd"));
        Assert.True(lobby.HasPassword);
        Assert.Equal(HttpStatusCode.Forbidden, await guesser.JoinAsync(lobby));

        var guesses = await Task.WhenAll(Enumerable.Range(0, 20).Select(i => guesser.JoinAsync(lobby, $"{i}abcd")));

        Assert.Equal(5, guesses.Count(answer => answer == HttpStatusCode.Forbidden));
        Assert.Equal(HttpStatusCode.TooManyRequests, await guesser.JoinAsync(lobby, "123456abcd"));
        Assert.Equal(HttpStatusCode.OK, await friend.JoinAsync(lobby, "123456abcd"));
    }

    [Theory, EachDatabase]
    public async Task GuessersDontKeepAFriendOut_AndMayTryAgainLater(string database)
    {
        using var host = await servers.PlayerOn(database);
        using var friend = await servers.PlayerOn(database);
        var lobby = await host.HostAsync(Player.Battle(maxPlayers: 4, password: "123456abcd"));
        var guessers = (await servers.PlayersOn(database, 20)).Select(player => player.From("203.0.113.7")).ToList();
        var homeWithRanges = (await servers.PlayersOn(database, 24)).Select((player, i) => player.From($"2001:db8:4:{i % 6}00::1"));

        Assert.Equal(25, await GuessAsync(guessers));
        Assert.Equal(100, await GuessAsync(homeWithRanges));
        Assert.Equal(HttpStatusCode.OK, await friend.From("203.0.113.8").JoinAsync(lobby, "123456abcd"));
        servers.Time.Now += TimeSpan.FromMinutes(5);
        await BeatAsync(host, lobby);
        Assert.Equal(HttpStatusCode.OK, await guessers[0].JoinAsync(lobby, "123456abcd"));

        async Task<int> GuessAsync(IEnumerable<Player> players) => (await Task.WhenAll(players.Select(async guesser =>
        {
            var wrong = 0;
            for (var i = 0; i < 5; i++)
                wrong += await guesser.JoinAsync(lobby, $"{i}abcd") == HttpStatusCode.Forbidden ? 1 : 0;
            return wrong;
        }))).Sum();
    }

    [Theory, EachDatabase]
    public async Task ABattleIsGoneFortySecondsAfterItsLastHeartbeat_UntilItsHostIsBack(string database)
    {
        using var host = await servers.PlayerOn(database);
        using var stranger = await servers.PlayerOn(database);
        var lobby = await host.HostAsync();

        servers.Time.Now += TimeSpan.FromSeconds(30);
        Assert.Equal(HttpStatusCode.NotFound, await BeatAsync(stranger, lobby));
        Assert.Equal(HttpStatusCode.NoContent, await BeatAsync(host, lobby));
        servers.Time.Now += TimeSpan.FromSeconds(39);
        Assert.Equal(HttpStatusCode.OK, await host.TryAsync(HttpMethod.Get, $"lobbies/{lobby.Id}"));
        servers.Time.Now += TimeSpan.FromSeconds(2);

        Assert.Equal(HttpStatusCode.NotFound, await host.TryAsync(HttpMethod.Get, $"lobbies/{lobby.Id}"));
        Assert.Equal(HttpStatusCode.Gone, await stranger.JoinAsync(lobby));
        Assert.Equal(HttpStatusCode.NoContent, await BeatAsync(host, lobby));
        Assert.Equal(HttpStatusCode.OK, await stranger.JoinAsync(lobby));
    }

    [Theory, EachDatabase]
    public async Task WhoIsMissingForLongLosesHisPlace_UntilTheMatchBegins(string database)
    {
        using var host = await servers.PlayerOn(database);
        using var present = await servers.PlayerOn(database);
        using var missing = await servers.PlayerOn(database);
        var lobby = await host.HostAsync();
        await present.JoinAsync(lobby);
        await missing.JoinAsync(lobby);

        Assert.Equal(3, await CountAfterAsync(90, [present.Id]));
        await host.TryAsync(HttpMethod.Patch, $"lobbies/{lobby.Id}", new LobbyChange(Locked: true));
        Assert.Equal(3, await CountAfterAsync(30, [present.Id]));
        await host.TryAsync(HttpMethod.Patch, $"lobbies/{lobby.Id}", new LobbyChange(Locked: false));
        Assert.Equal(3, await CountAfterAsync(30, null));
        Assert.Equal(2, await CountAfterAsync(30, [present.Id]));
        Assert.Equal(HttpStatusCode.OK, await missing.JoinAsync(lobby));

        async Task<int> CountAfterAsync(int seconds, string[]? roster)
        {
            for (; seconds > 0; seconds -= 30)
            {
                Assert.Equal(HttpStatusCode.NoContent, await BeatAsync(host, lobby, roster));
                servers.Time.Now += TimeSpan.FromSeconds(30);
            }
            return (await host.GetAsync<LobbyInfo>($"lobbies/{lobby.Id}")).PlayerCount;
        }
    }

    [Theory, EachDatabase]
    public async Task AClockThatIsPutBackKeepsNoAbsentPlayersPlace(string database)
    {
        using var host = await servers.PlayerOn(database);
        using var absent = await servers.PlayerOn(database);
        var lobby = await host.HostAsync();
        await absent.JoinAsync(lobby);
        await BeatAsync(host, lobby, []);

        servers.Time.Slip -= TimeSpan.FromHours(2);
        for (var beat = 0; beat < 4; beat++)
        {
            Assert.Equal(2, (await host.GetAsync<LobbyInfo>($"lobbies/{lobby.Id}")).PlayerCount);
            await BeatAsync(host, lobby, []);
            servers.Time.Now += TimeSpan.FromSeconds(25);
        }
        await BeatAsync(host, lobby, []);

        Assert.Equal(1, (await host.GetAsync<LobbyInfo>($"lobbies/{lobby.Id}")).PlayerCount);
    }

    [Theory, EachDatabase]
    public async Task APlaceIsntKeptByLeavingAndJoiningAgain_ButWhoCameMayComeBack(string database)
    {
        using var host = await servers.PlayerOn(database);
        var home = (await servers.PlayersOn(database, 10)).Select((player, range) => player.From($"2001:db8:1:{range}00::1")).ToList();
        var lobby = await host.HostAsync();
        Task LeaveAsync(Player player) => player.TryAsync(HttpMethod.Delete, $"lobbies/{lobby.Id}/members/me");

        // The host sees this one each time.
        var friend = home[^1];
        for (var time = 0; time < 5; time++)
        {
            Assert.Equal(HttpStatusCode.OK, await friend.JoinAsync(lobby));
            Assert.Equal(HttpStatusCode.NoContent, await BeatAsync(host, lobby, [friend.Id]));
            await LeaveAsync(friend);
        }

        foreach (var player in home[..8])
        {
            for (var time = 0; time < 3; time++)
            {
                Assert.Equal(HttpStatusCode.OK, await player.JoinAsync(lobby));
                await LeaveAsync(player);
                await LeaveAsync(player);
            }
            using var refusal = await player.AskAsync(HttpMethod.Post, $"lobbies/{lobby.Id}/members", new LobbyEntry(null));
            Assert.Equal((HttpStatusCode.Gone, TimeSpan.FromMinutes(10)), (refusal.StatusCode, refusal.Headers.RetryAfter?.Delta));
        }

        // All together have had their turns here, but not elsewhere.
        Assert.Equal(HttpStatusCode.Gone, await home[8].JoinAsync(lobby));
        using var otherHost = await servers.PlayerOn(database);
        Assert.Equal(HttpStatusCode.OK, await home[8].JoinAsync(await otherHost.HostAsync()));
    }

    /// <summary>Whoever changes his mind at once keeps no neighbour out.</summary>
    [Theory, InlineData(true, 4), InlineData(false, 6)]
    public async Task OneHomeDoesntKeepThePlacesOfAllBattlesInTurn(bool isMissed, int expected)
    {
        using var folder = new TempFolder();
        var settings = new ServerSettings
        {
            Port = 0,
            Data = folder.Path,
            HeartbeatPause = TimeSpan.Zero,
            Proxies = "127.0.0.1",
            WaitingPlayers = 4,
        };
        await using var server = await ServerNode.StartAsync(settings);
        var welcome = 0;
        for (var battle = 0; battle < 6; battle++)
        {
            using var host = await Player.SignInAsync(server.Port);
            using var guest = (await Player.SignInAsync(server.Port)).From($"2001:db8:0:{battle}00::1");
            var lobby = await host.HostAsync();
            welcome += await guest.JoinAsync(lobby) == HttpStatusCode.OK ? 1 : 0;
            await BeatAsync(host, lobby, isMissed ? [] : null);
            await guest.TryAsync(HttpMethod.Delete, $"lobbies/{lobby.Id}/members/me");
        }

        Assert.Equal(expected, welcome);
    }

    [Theory, EachDatabase]
    public async Task WhoIsBackBeforeAnOlderHeartbeatKeepsHisPlace(string database)
    {
        using var host = await servers.PlayerOn(database);
        using var friend = await servers.PlayerOn(database);
        var lobby = await host.HostAsync();
        await friend.JoinAsync(lobby);
        await BeatAsync(host, lobby, [friend.Id]);

        // His line broke, and his goodbye was lost.
        await friend.JoinAsync(lobby);
        await BeatAsync(host, lobby, []);

        Assert.Equal(2, (await host.GetAsync<LobbyInfo>($"lobbies/{lobby.Id}")).PlayerCount);
    }

    [Theory, EachDatabase]
    public async Task NoBattleMakesTheListLong(string database)
    {
        using var host = await servers.PlayerOn(database);
        var battle = Player.Battle();
        for (var i = 0; i < 10; i++)
            battle.Data[$"{i}"] = new string('<', 100);

        Assert.Equal(HttpStatusCode.BadRequest, await host.TryAsync(HttpMethod.Post, "lobbies", battle));
    }

    [Theory, EachDatabase]
    public async Task AFriendWhoseGameCrashedWhileHeWaitedFindsHisPlaceFreeAgain(string database)
    {
        using var host = await servers.PlayerOn(database);
        using var friend = await servers.PlayerOn(database);
        var lobby = await host.HostAsync(Player.Battle(maxPlayers: 2));
        await friend.JoinAsync(lobby);
        for (var time = 0; time < 2; time++)
        {
            // The host's heartbeats: the friend isn't there yet, is there, and has gone.
            foreach (var (roster, players) in new[] { (Array.Empty<string>(), 2), ([friend.Id], 2), ([], 1) })
            {
                Assert.Equal(HttpStatusCode.NoContent, await BeatAsync(host, lobby, roster));
                servers.Time.Now += TimeSpan.FromSeconds(15);
                Assert.Equal(players, (await host.GetAsync<LobbyInfo>($"lobbies/{lobby.Id}")).PlayerCount);
            }
            Assert.Equal(HttpStatusCode.OK, await friend.JoinAsync(lobby));
        }
    }

    [Theory, EachDatabase]
    public async Task TheResultOfAMatchCanBeReadAfterTheHostHasLeft(string database)
    {
        using var host = await servers.PlayerOn(database);
        using var member = await servers.PlayerOn(database);
        using var stranger = await servers.PlayerOn(database);
        var lobby = await host.HostAsync();
        await member.JoinAsync(lobby);

        // The match went on while the server was out of his reach, and ended before his next heartbeat.
        servers.Time.Now += TimeSpan.FromSeconds(50);
        await host.TryAsync(HttpMethod.Patch, $"lobbies/{lobby.Id}", new LobbyChange(new() { ["result"] = "red" }));

        // Of two results the first stands.
        await host.TryAsync(HttpMethod.Patch, $"lobbies/{lobby.Id}", new LobbyChange(new() { ["result"] = "green" }));
        Assert.Equal(HttpStatusCode.NoContent, await host.TryAsync(HttpMethod.Delete, $"lobbies/{lobby.Id}"));

        Assert.Equal("red", (await member.GetAsync<LobbyInfo>($"lobbies/{lobby.Id}")).Data["result"]);
        Assert.Equal(HttpStatusCode.NotFound, await stranger.TryAsync(HttpMethod.Get, $"lobbies/{lobby.Id}"));
        Assert.Equal(HttpStatusCode.Gone, await stranger.JoinAsync(lobby));
        servers.Time.Now += TimeSpan.FromSeconds(61);
        Assert.Equal(HttpStatusCode.NotFound, await member.TryAsync(HttpMethod.Get, $"lobbies/{lobby.Id}"));
    }

    private static Task<HttpStatusCode> BeatAsync(Player player, LobbyInfo lobby, string[]? present = null) =>
        player.TryAsync(HttpMethod.Post, $"lobbies/{lobby.Id}/heartbeat", new LobbyHeartbeat(present));
}
