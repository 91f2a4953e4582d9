using System.Diagnostics;
using System.Net;
using System.Net.Http.Json;
using System.Text;
using Gloamvale.Wire.Api;

namespace Gloamvale.Server.Tests;

public sealed class HostileRequestTests(TestServers servers) : IClassFixture<TestServers>
{
    private static readonly (string Method, string Path, string Body)[] Calls =
    [
        ("POST", "sessions", """{"secret":"AAECAwQFBgcICQoLDA0ODxAREhMUFRYXGBkaGxwdHh8="}"""),
        ("POST", "transfers", """{"device":"mine"}"""),
        ("POST", "transfers/claim", """{"claim":"AAEC"}"""),
        ("POST", "transfers/ABCD/confirm", ""),
        ("POST", "players/me/devices", """{"secret":"AAECAwQFBgcICQoLDA0ODxAREhMUFRYXGBkaGxwdHh8="}"""),
        ("GET", "lobbies?version=1&region=x", ""),
        ("POST", "lobbies",
            """{"id":"0123456789abcdef0123456789abcdef","maxPlayers":4,"password":"x","data":{"region":"x"},"memberData":{"a":"b"}}"""),
        ("GET", "lobbies/0123456789abcdef0123456789abcdef", ""),
        ("PATCH", "lobbies/0123456789abcdef0123456789abcdef", """{"memberData":{"a":"b"},"locked":true}"""),
        ("POST", "lobbies/0123456789abcdef0123456789abcdef/members", """{"password":"x"}"""),
        ("POST", "lobbies/0123456789abcdef0123456789abcdef/heartbeat", """{"present":["a"]}"""),
        ("POST", "relays", """{"maxConnections":3,"region":"x"}"""),
        ("POST", "relays/ABC123/lines", ""),
        ("PUT", "saves/progress", "bytes"),
        ("DELETE", "saves/progress", ""),
        ("DELETE", "lobbies/0123456789abcdef0123456789abcdef/members/me", ""),
    ];

    private static readonly string[] Scraps =
        ["null", "-1", "1e99", "99999999999", "\"\\u0000\"", "\"\\ud800\"", "{}", "[]",
            "[[[[[", "true", "\"", "'; DROP TABLE Players; --", "%00", "%ff", "../", "é", "\t"];

    [Theory, EachDatabase]
    public async Task SpoiltRequestsAreRefused_AndNothingBreaks(string database)
    {
        var random = new Random(7);
        var port = (await servers.On(database)).Port;
        var players = await Task.WhenAll(Enumerable.Range(0, 60).Select(_ => Player.SignInAsync(port)));

        await Parallel.ForEachAsync(players, async (player, _) =>
        {
            for (var i = 0; i < 25; i++)
            {
                var (method, path, body) = Calls[random.Next(Calls.Length)];
                using var content = new StringContent(Spoil(body), Encoding.UTF8, "application/json");
                using var answer = await player.AskAsync(new HttpMethod(method), random.Next(4) == 0 ? Spoil(path) : path, content);
                Assert.True((int)answer.StatusCode < 500, $"{method} {path}: {answer.StatusCode}");
            }
        });

        Assert.DoesNotContain(servers.Log.Lines, line => line.StartsWith("Error", StringComparison.Ordinal));
        using var after = await Player.SignInAsync(port);
        Assert.Equal(HttpStatusCode.OK, await after.TryAsync(HttpMethod.Get, "lobbies"));

        string Spoil(string text)
        {
            for (var i = random.Next(3); i > 0 && text.Length > 0; i--)
            {
                var (at, length) = (random.Next(text.Length), random.Next(12));
                text = text[..at] + Scraps[random.Next(Scraps.Length)] + text[Math.Min(text.Length, at + length)..];
            }
            return text;
        }
    }

    [Theory]
    [InlineData("application/json; charset=bogus", 415)]
    [InlineData("application/json; charset=utf-7", 415)]
    [InlineData("application/json; charset=UTF-8", 200)]
    [InlineData("application/json", 200)]
    [InlineData("text/plain", 415)]
    [InlineData("nonsense", 415)]
    public async Task OnlyJsonInItsOwnLettersIsRead(string type, int status)
    {
        using var http = new HttpClient();
        using var content = new StringContent(Calls[0].Body);
        content.Headers.Remove("Content-Type");
        content.Headers.TryAddWithoutValidation("Content-Type", type);

        using var answer = await http.PostAsync($"http://127.0.0.1:{(await servers.On("SQLite")).Port}{OnlineApi.Root}sessions", content);

        Assert.Equal(status, (int)answer.StatusCode);
        Assert.DoesNotContain(servers.Log.Lines, line => line.StartsWith("Error", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData("127.0.0.1", null, true)]
    [InlineData("localhost", null, true)]
    [InlineData("[::1]", null, true)]
    [InlineData("127.0.0.1", "http://127.0.0.1", true)]
    [InlineData("127.0.0.1", "https://example.com", false)]
    [InlineData("127.0.0.1", "null", false)]
    [InlineData("example.com", null, false)]
    [InlineData("example.com", "http://example.com", false)]
    [InlineData("127.0.0.1", null, true, "127.0.0.1")]
    [InlineData("example.com", null, false, "127.0.0.1")]
    [InlineData("127.0.0.1", null, true, "all", "10.0.0.0/24")]
    [InlineData("127.0.0.1", "https://example.com", false, "all")]
    [InlineData("example.com", null, false, "all", "10.0.0.0/24")]
    [InlineData("example.com", "https://example.com", true, "all", "127.0.0.1")]
    public async Task AServerAnswersNoWebPageOnItsOwnComputer_ExceptByAKnownProxy(
        string host, string? origin, bool answers, string? listen = null, string proxies = "")
    {
        using var folder = new TempFolder();
        var settings = new ServerSettings { Port = 0, Data = folder.Path, Listen = listen, Proxies = proxies };
        await using var server = await ServerNode.StartAsync(settings);
        using var http = new HttpClient();
        http.DefaultRequestHeaders.Host = host;
        if (origin is not null)
            http.DefaultRequestHeaders.Add("Origin", origin);

        using var answer = await http.GetAsync($"http://127.0.0.1:{server.Port}/health/live");

        Assert.Equal(answers, answer.IsSuccessStatusCode);
    }

    [Theory, EachDatabase]
    public async Task NoSecretIsLogged(string database)
    {
        using var host = await servers.PlayerOn(database);
        using var guest = await servers.PlayerOn(database);
        const string Password = "918273wxyz";
        var lobby = await host.HostAsync(Player.Battle(password: Password));
        await guest.JoinAsync(lobby, "wrong passcode");
        await guest.JoinAsync(lobby, Password);
        var relay = await host.SendAsync<RelayAllocation>(HttpMethod.Post, "relays", new NewRelay(3));
        await guest.TryAsync(HttpMethod.Post, $"relays/{relay.JoinCode}/lines");
        var transfer = await guest.SendAsync<Transfer>(HttpMethod.Post, "transfers", new NewTransfer("mine"));
        await host.TryAsync(HttpMethod.Post, $"transfers/{transfer.Code}/confirm");

        var log = string.Join('\n', servers.Log.Lines);
        Assert.Contains($"{relay.AllocationId}", log);
        Assert.All(
            [
                Password, relay.JoinCode, transfer.Code, host.Session.Token, Convert.ToBase64String(host.Secret),
                Convert.ToBase64String(relay.Secret), Convert.ToBase64String(relay.Pass), Convert.ToBase64String(transfer.Claim),
            ],
            secret => Assert.DoesNotContain(secret, log));
    }

    [Theory, EachDatabase]
    public async Task WithoutASessionThereIsNothing(string database)
    {
        using var http = new HttpClient { BaseAddress = new Uri($"http://127.0.0.1:{(await servers.On(database)).Port}{OnlineApi.Root}") };
        http.DefaultRequestHeaders.Add("Authorization", "Bearer made-up");
        foreach (var (method, path, body) in Calls.Where(call => call.Path is not ("sessions" or "transfers" or "transfers/claim")))
        {
            using var content = new StringContent(body, Encoding.UTF8, "application/json");
            using var answer = await http.SendAsync(new HttpRequestMessage(new HttpMethod(method), path) { Content = content });
            Assert.Equal((path, HttpStatusCode.Unauthorized), (path, answer.StatusCode));
        }
    }

    [Theory, EachDatabase]
    public async Task WhoAsksWithoutEndIsTurnedAway(string database)
    {
        using var player = await servers.PlayerOn(database);
        using var other = await servers.PlayerOn(database);

        var answers = await Task.WhenAll(Enumerable.Range(0, 100).Select(_ => player.TryAsync(HttpMethod.Get, "regions")));

        Assert.InRange(answers.Count(answer => answer == HttpStatusCode.OK), 30, 60);
        Assert.Contains(HttpStatusCode.TooManyRequests, answers);
        Assert.Equal(HttpStatusCode.OK, await other.TryAsync(HttpMethod.Get, "regions"));
    }

    [Theory, EachDatabase]
    public async Task KnownPlayersComeBack_WhileSomebodyAtTheirAddressAsksWithoutEnd(string database)
    {
        var known = await servers.PlayersOn(database, 24);
        using var http = new HttpClient { BaseAddress = new Uri($"http://127.0.0.1:{(await servers.On(database)).Port}{OnlineApi.Root}") };
        http.DefaultRequestHeaders.Add("X-Forwarded-For", "203.0.113.40");
        async Task<HttpStatusCode[]> AskAsync(string path, IEnumerable<object> bodies) => await Task.WhenAll(bodies.Select(async body =>
        {
            using var answer = await http.PostAsJsonAsync(path, body, OnlineApi.Json);
            return answer.StatusCode;
        }));

        Assert.Contains(HttpStatusCode.TooManyRequests, await AskAsync("transfers", Enumerable.Repeat(new NewTransfer("mine"), 100)));
        Assert.All(await AskAsync("sessions", known.Select(player => new DeviceSecret(player.Secret))),
            answer => Assert.Equal(HttpStatusCode.OK, answer));
    }

    [Theory]
    [InlineData("127.0.0.1", 20)]
    [InlineData("10.0.0.1, 127.0.0.0/8", 20)]
    [InlineData("127.0.0.9", 25)]
    public async Task AHouseholdGetsTwentyNewPlayersAnHour_ByTheWordOfAKnownBalancer(string balancer, int welcome)
    {
        using var folder = new TempFolder();
        await using var server = await ServerNode.StartAsync(new ServerSettings { Port = 0, Data = folder.Path, Proxies = balancer });
        using var http = new HttpClient { BaseAddress = new Uri($"http://127.0.0.1:{server.Port}{OnlineApi.Root}") };
        http.DefaultRequestHeaders.Add("X-Forwarded-For", "203.0.113.9");

        var answers = new List<HttpStatusCode>();
        for (var i = 0; i < 25; i++)
        {
            using var answer =
                await http.PostAsJsonAsync("sessions", new DeviceSecret([.. Enumerable.Repeat((byte)i, 32)]), OnlineApi.Json);
            answers.Add(answer.StatusCode);
        }

        Assert.Equal(welcome, answers.Count(answer => answer == HttpStatusCode.OK));
    }

    [Fact]
    public async Task ARangeOfRangesGetsAsManyNewPlayersAsFourHouseholds()
    {
        using var folder = new TempFolder();
        await using var server = await ServerNode.StartAsync(new ServerSettings { Port = 0, Data = folder.Path, Proxies = "127.0.0.1" });
        using var http = new HttpClient { BaseAddress = new Uri($"http://127.0.0.1:{server.Port}{OnlineApi.Root}") };

        var welcome = 0;
        for (var i = 0; i < 100; i++)
        {
            using var request = new HttpRequestMessage(HttpMethod.Post, "sessions")
            {
                Headers = { { "X-Forwarded-For", $"2001:db8:0:{i % 10}00::1" } },
                Content = JsonContent.Create(new DeviceSecret([.. Enumerable.Repeat((byte)i, 32)]), options: OnlineApi.Json),
            };
            using var answer = await http.SendAsync(request);
            welcome += answer.IsSuccessStatusCode ? 1 : 0;
        }

        Assert.Equal(80, welcome);
    }

    [Fact]
    public async Task ARangeOfRangesAsksWithoutAnAccountAsOftenAsFourHouseholds()
    {
        using var folder = new TempFolder();
        await using var server = await ServerNode.StartAsync(new ServerSettings { Port = 0, Data = folder.Path, Proxies = "127.0.0.1" });
        using var http = new HttpClient { BaseAddress = new Uri($"http://127.0.0.1:{server.Port}{OnlineApi.Root}") };
        async Task<bool> IsAnsweredAsync(string address)
        {
            using var request = new HttpRequestMessage(HttpMethod.Post, "transfers")
            {
                Headers = { { "X-Forwarded-For", address } },
                Content = JsonContent.Create(new NewTransfer("mine"), options: OnlineApi.Json),
            };
            using var answer = await http.SendAsync(request);
            return answer.IsSuccessStatusCode;
        }

        var watch = Stopwatch.StartNew();
        var answers = await Task.WhenAll(Enumerable.Range(0, 400).Select(i => IsAnsweredAsync($"2001:db8:0:{i % 20}00::1")));

        Assert.InRange(answers.Count(isAnswered => isAnswered), 120, 120 + 40 * Math.Ceiling(watch.Elapsed.TotalSeconds));
        Assert.True(await IsAnsweredAsync("2001:db8:1::1"));
    }
}
