using System.Net;
using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Text;

namespace Gloamvale.Server.Tests;

public sealed class SaveTests(TestServers servers) : IClassFixture<TestServers>
{
    [Theory, EachDatabase]
    public async Task OfTwoDevicesThatWriteAtOnceOneWins(string database)
    {
        var port = (await servers.On(database)).Port;
        using var first = await Player.SignInAsync(port);
        using var second = await Player.SignInAsync(port, first.Secret);
        var tag = await PutAsync(first, [1], headers => headers.IfNoneMatch.Add(EntityTagHeaderValue.Any));
        Assert.NotNull(tag);
        Assert.Null(await PutAsync(second, [2], headers => headers.IfNoneMatch.Add(EntityTagHeaderValue.Any)));

        var tags = await Task.WhenAll(
            PutAsync(first, [3], headers => headers.IfMatch.Add(tag)), PutAsync(second, [4], headers => headers.IfMatch.Add(tag)));

        var winner = Assert.Single(tags, tag => tag is not null);
        using var answer = await first.AskAsync(HttpMethod.Get, "saves/progress");
        Assert.Equal(winner, answer.Headers.ETag);
        Assert.Equal(tags[0] is null ? [4] : [3], await answer.Content.ReadAsByteArrayAsync());

        // The winner repeats its upload, as when the answer was lost.
        Assert.Equal(winner, await PutAsync(first, [(byte)(tags[0] is null ? 4 : 3)], headers => headers.IfMatch.Add(tag)));
    }

    [Theory, EachDatabase]
    public async Task NobodyReadsAnothersSaves(string database)
    {
        using var player = await servers.PlayerOn(database);
        using var other = await servers.PlayerOn(database);
        await PutAsync(player, [1]);

        Assert.Equal(HttpStatusCode.NotFound, await other.TryAsync(HttpMethod.Get, "saves/progress"));
        Assert.Equal(HttpStatusCode.NoContent, await other.TryAsync(HttpMethod.Delete, "saves/progress"));
        Assert.Equal(HttpStatusCode.OK, await player.TryAsync(HttpMethod.Get, "saves/progress"));
        Assert.Equal(HttpStatusCode.NoContent, await player.TryAsync(HttpMethod.Delete, "saves/progress"));
        Assert.Equal(HttpStatusCode.NotFound, await player.TryAsync(HttpMethod.Get, "saves/progress"));
    }

    [Theory, EachDatabase]
    public async Task AnUploadThatBreaksOffLeavesTheOldSave(string database)
    {
        var port = (await servers.On(database)).Port;
        using var player = await Player.SignInAsync(port);
        await PutAsync(player, [1, 2, 3]);

        using (var cable = new TcpClient("127.0.0.1", port))
        {
            var request = $"PUT /v1/saves/progress HTTP/1.1\r\nHost: x\r\nAuthorization: Bearer "
                + $"{player.Session.Token}\r\nContent-Length: 1000\r\n\r\nhalf";
            var stream = cable.GetStream();
            await stream.WriteAsync(Encoding.ASCII.GetBytes(request));
            cable.Client.Shutdown(SocketShutdown.Send);
            try
            {
                await stream.CopyToAsync(Stream.Null);
            }
            catch (IOException)
            {
                // The server may close the connection before it has read everything.
            }
        }

        using var answer = await player.AskAsync(HttpMethod.Get, "saves/progress");
        Assert.Equal([1, 2, 3], await answer.Content.ReadAsByteArrayAsync());
    }

    [Theory, EachDatabase]
    public async Task SavesHaveTheirLimits(string database)
    {
        using var player = await servers.PlayerOn(database);
        Assert.Equal(HttpStatusCode.NoContent,
            await player.TryAsync(HttpMethod.Put, "saves/large", new ByteArrayContent(new byte[Saves.MaxLength])));
        foreach (var isChunked in new[] { false, true })
        {
            using var refusal = await player.AskAsync(HttpMethod.Put, "saves/large", new ByteArrayContent(new byte[Saves.MaxLength + 1]),
                headers => (headers.ExpectContinue, headers.TransferEncodingChunked) = (true, isChunked));
            Assert.Equal(HttpStatusCode.RequestEntityTooLarge, refusal.StatusCode);
        }
        Assert.DoesNotContain(servers.Log.Lines, line => line.StartsWith("Error", StringComparison.Ordinal));

        var answers = new List<HttpStatusCode>();
        for (var i = 0; i < 10; i++)
            answers.Add(await player.TryAsync(HttpMethod.Put, $"saves/{i}", new ByteArrayContent([1])));
        Assert.Equal((7, 3), (answers.Count(answer => answer == HttpStatusCode.NoContent),
            answers.Count(answer => answer == HttpStatusCode.BadRequest)));
    }

    [Theory, EachDatabase]
    public async Task OneHouseholdsSlowUploadsKeepNobodyElseWaiting_AndALanPartysSavesAllArrive(string database)
    {
        var cables = new List<TcpClient>();
        foreach (var attacker in await servers.PlayersOn(database, 20))
            cables.Add(await StallAsync(database, attacker, "203.0.113.1"));

        var party = (await servers.PlayersOn(database, 13)).Select((player, i) => player.From(i == 0 ? "203.0.113.1" : "203.0.113.2"));
        var answers = await Task.WhenAll(party.Select(player =>
            player.TryAsync(HttpMethod.Put, "saves/progress", new ByteArrayContent(new byte[100_000]))))
                .WaitAsync(TimeSpan.FromSeconds(20));

        Assert.All(answers, answer => Assert.Equal(HttpStatusCode.NoContent, answer));
        cables.ForEach(cable => cable.Dispose());
    }

    [Theory, EachDatabase]
    public async Task OnePlayersSlowUploadsKeepNobodyAtHisAddressWaiting(string database)
    {
        using var attacker = await servers.PlayerOn(database);
        using var neighbour = (await servers.PlayerOn(database)).From("203.0.113.4");
        var cables = new List<TcpClient>();
        for (var i = 0; i < 8; i++)
            cables.Add(await StallAsync(database, attacker, "203.0.113.4"));

        var answer = await neighbour.TryAsync(HttpMethod.Put, "saves/progress", new ByteArrayContent([1])).WaitAsync(TimeSpan.FromSeconds(10));

        Assert.Equal(HttpStatusCode.NoContent, answer);
        Assert.Equal(HttpStatusCode.TooManyRequests, await attacker.TryAsync(HttpMethod.Get, "saves/progress"));
        cables.ForEach(cable => cable.Dispose());
    }

    [Theory, EachDatabase]
    public async Task SavesHaveRoomUntilTheirHouseholdOrTheServerIsFull(string database)
    {
        using var folder = new TempFolder();
        await using var server = await StartWithOneMegabyteAsync(database, folder, savesOfAll: 2);
        using var first = (await Player.SignInAsync(server.Port)).From("203.0.113.1");
        using var second = (await Player.SignInAsync(server.Port)).From("203.0.113.1");
        using var other = (await Player.SignInAsync(server.Port)).From("203.0.113.2");
        using var last = (await Player.SignInAsync(server.Port)).From("203.0.113.3");

        Assert.Equal(HttpStatusCode.NoContent, await KeepAsync(first, 800));
        Assert.Equal(HttpStatusCode.InsufficientStorage, await KeepAsync(second, 300));
        Assert.Equal(HttpStatusCode.NoContent, await KeepAsync(other, 800));
        Assert.Equal(HttpStatusCode.InsufficientStorage, await KeepAsync(last, 500));
        Assert.Equal(HttpStatusCode.NoContent, await KeepAsync(last, 400));

        // A smaller save makes room for others.
        Assert.Equal(HttpStatusCode.NoContent, await KeepAsync(first, 400));
        Assert.Equal(HttpStatusCode.NoContent, await KeepAsync(second, 300));

        static Task<HttpStatusCode> KeepAsync(Player player, int kilobytes) =>
            player.TryAsync(HttpMethod.Put, "saves/progress", new ByteArrayContent(new byte[kilobytes << 10]));
    }

    [Theory, EachDatabase]
    public async Task TheRangesOfAHomeHaveRoomForFour(string database)
    {
        using var folder = new TempFolder();
        await using var server = await StartWithOneMegabyteAsync(database, folder, savesOfAll: 100);
        Task<HttpStatusCode> KeepAsync(Player player, string home) =>
            player.From(home).TryAsync(HttpMethod.Put, "saves/progress", new ByteArrayContent(new byte[900 << 10]));
        var players = await Task.WhenAll(Enumerable.Range(0, 7).Select(_ => Player.SignInAsync(server.Port)));

        for (var range = 0; range < 6; range++)
        {
            var expected = range < 4 ? HttpStatusCode.NoContent : HttpStatusCode.InsufficientStorage;
            Assert.Equal(expected, await KeepAsync(players[range], $"2001:db8:0:{range}00::1"));
        }
        Assert.Equal(HttpStatusCode.NoContent, await KeepAsync(players[6], "2001:db8:1::1"));
    }

    [Theory, EachDatabase]
    public async Task ALargeSaveComesBackWhole(string database)
    {
        using var player = await servers.PlayerOn(database);
        var save = new byte[Saves.MaxLength];
        new Random(1).NextBytes(save);
        await PutAsync(player, save);

        using var answer = await player.AskAsync(HttpMethod.Get, "saves/progress");

        Assert.Equal(save, await answer.Content.ReadAsByteArrayAsync());
    }

    /// <summary>One for each household.</summary>
    private static async Task<ServerNode> StartWithOneMegabyteAsync(string database, TempFolder folder, int savesOfAll) =>
        await ServerNode.StartAsync(new ServerSettings
        {
            Port = 0,
            Data = folder.Path,
            Proxies = "127.0.0.1",
            Database = database == "PostgreSQL" ? await TestServers.MakePostgresAsync() : null,
            SavesOfAddress = 1,
            SavesOfAll = savesOfAll,
        });

    /// <summary>Begins to upload a save, and never ends it.</summary>
    private async Task<TcpClient> StallAsync(string database, Player player, string address)
    {
        var cable = new TcpClient("127.0.0.1", (await servers.On(database)).Port);
        await cable.GetStream().WriteAsync(Encoding.ASCII.GetBytes(
            $"PUT /v1/saves/progress HTTP/1.1\r\nHost: x\r\nX-Forwarded-For: {address}\r\nAuthorization: Bearer {player.Session.Token}\r\n"
            + $"Content-Length: {Saves.MaxLength}\r\n\r\nhalf"));
        return cable;
    }

    private static async Task<EntityTagHeaderValue?> PutAsync(Player player, byte[] content, Action<HttpRequestHeaders>? headers = null)
    {
        using var answer = await player.AskAsync(HttpMethod.Put, "saves/progress", new ByteArrayContent(content), headers);
        Assert.True(answer.StatusCode is HttpStatusCode.NoContent or HttpStatusCode.PreconditionFailed, $"{answer.StatusCode}");
        return answer.Headers.ETag;
    }
}
