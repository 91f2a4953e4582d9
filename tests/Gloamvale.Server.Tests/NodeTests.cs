using System.Net;
using System.Net.Http.Json;
using System.Net.Sockets;
using Dapper;
using Gloamvale.Server.Relays;
using Gloamvale.Wire.Api;
using Microsoft.Data.Sqlite;
using Npgsql;

namespace Gloamvale.Server.Tests;

/// <summary>Several nodes on one database, and nodes that are killed.</summary>
public sealed class NodeTests
{
    [PostgresFact]
    public async Task TwoNodesAreOneServer()
    {
        using var folder = new TempFolder();
        var settings = new ServerSettings
        {
            Port = 0,
            Data = folder.Path,
            Database = await TestServers.MakePostgresAsync(),
            MatchDatabase = await TestServers.MakePostgresAsync(),
            Region = "north",
        };
        var time = new SettableTime();
        var nodes =
            await Task.WhenAll(ServerNode.StartAsync(settings, time), ServerNode.StartAsync(settings with { Region = "south" }, time));
        time.Now += LineNumbers.Stretch;
        var players = await Task.WhenAll(Enumerable.Range(0, 50).Select(i => Player.SignInAsync(nodes[i % 2].Port)));
        using var host = await Player.SignInAsync(nodes[0].Port);
        using var hostElsewhere = host.At(nodes[1].Port);

        // Made on one node and joined on both: one place for fifty players.
        var lobby = await host.HostAsync(Player.Battle(maxPlayers: 2));
        var answers = await Task.WhenAll(players.Select(player => player.JoinAsync(lobby)));
        Assert.Equal(1, answers.Count(answer => answer == HttpStatusCode.OK));
        Assert.Equal(2, (await hostElsewhere.GetAsync<LobbyInfo>($"lobbies/{lobby.Id}")).PlayerCount);

        // Both have made the key of their sessions at the same moment, and must agree on one.
        await using (var database = new NpgsqlConnection(settings.Database))
            Assert.Equal(1, await database.ExecuteScalarAsync<int>("SELECT COUNT(*) FROM Secrets WHERE Name LIKE 'token-%'"));

        // Every node can give a relay of any region, once all have said again that they are there: time has jumped.
        await Task.Delay(TimeSpan.FromSeconds(2));
        Assert.Equal(["north", "south"], (await host.GetAsync<RelayRegion[]>("regions")).Select(region => region.Id));
        var relay = await host.SendAsync<RelayAllocation>(HttpMethod.Post, "relays", new NewRelay(1, "south"));
        var line = await players[1].SendAsync<RelayLine>(HttpMethod.Post, $"relays/{relay.JoinCode}/lines");
        Assert.Equal(("south", nodes[1].Port), (line.Region, Assert.Single(line.Endpoints).Port));

        foreach (var node in nodes)
            await node.DisposeAsync();
    }

    [PostgresFact]
    public async Task AHouseholdsLimitsHoldOverAllNodes()
    {
        using var folder = new TempFolder();
        var settings = new ServerSettings
        {
            Port = 0,
            Data = folder.Path,
            Database = await TestServers.MakePostgresAsync(),
            Proxies = "127.0.0.1",
            WaitingPlayers = 5,
        };
        await using var first = await ServerNode.StartAsync(settings);
        await using var second = await ServerNode.StartAsync(settings);
        var players = await Task.WhenAll(Enumerable.Range(0, 12).Select(async i =>
            (await Player.SignInAsync(i % 2 == 0 ? first.Port : second.Port)).From("203.0.113.1")));

        var answers = await Task.WhenAll(players.Select(player => player.TryAsync(HttpMethod.Post, "lobbies", Player.Battle())));

        Assert.Equal(5, answers.Count(answer => answer == HttpStatusCode.OK));
    }

    [Theory, EachDatabase]
    public async Task AKilledNodeLosesNothing(string database)
    {
        using var folder = new TempFolder();
        var address = database == "SQLite" ? null : await TestServers.MakePostgresAsync();
        using var first = await ServerProcess.StartAsync(folder.Path, address);
        using var host = await Player.SignInAsync(first.Port);
        using var guest = await Player.SignInAsync(first.Port);
        await host.TryAsync(HttpMethod.Put, "saves/progress", new ByteArrayContent([1, 2, 3]));
        var lobby = await host.HostAsync();
        await guest.JoinAsync(lobby);

        first.Kill();
        using var second = await ServerProcess.StartAsync(folder.Path, address);

        using var again = await Player.SignInAsync(second.Port, host.Secret);
        using var sameSession = guest.At(second.Port);
        using var save = await again.AskAsync(HttpMethod.Get, "saves/progress");
        Assert.Equal(host.Id, again.Id);
        Assert.Equal([1, 2, 3], await save.Content.ReadAsByteArrayAsync());
        Assert.Equal(2, (await sameSession.GetAsync<LobbyInfo>($"lobbies/{lobby.Id}")).PlayerCount);
    }

    [PostgresFact]
    public async Task NobodyNoticesThatTheDatabaseWasStartedAnew()
    {
        using var folder = new TempFolder();
        var settings = new ServerSettings { Port = 0, Data = folder.Path, Database = await TestServers.MakePostgresAsync() };
        await using var server = await ServerNode.StartAsync(settings);
        using var host = await Player.SignInAsync(server.Port);
        var lobby = await host.HostAsync();

        await using (var database = new NpgsqlConnection(settings.Database))
            await database.ExecuteAsync(
                "SELECT pg_terminate_backend(pid) FROM pg_stat_activity WHERE datname = current_database() AND pid <> pg_backend_pid()");

        Assert.Equal(HttpStatusCode.OK, await host.TryAsync(HttpMethod.Patch, $"lobbies/{lobby.Id}", new LobbyChange(Locked: true)));
        Assert.Equal(HttpStatusCode.OK, await host.TryAsync(HttpMethod.Get, $"lobbies/{lobby.Id}"));
    }

    [PostgresFact]
    public async Task NewBattlesAvoidNodesThatStopOrAreSilent_AndTheMatchesOfOneThatStopsGoOn()
    {
        using var folder = new TempFolder();
        var time = new SettableTime();
        var settings =
            new ServerSettings { Port = 0, Data = folder.Path, Database = await TestServers.MakePostgresAsync(), StopWithin = 60 };
        await using var staying = await ServerNode.StartAsync(settings with { Region = "far away", StopWithin = 0 }, time);
        var leaving = await ServerNode.StartAsync(settings, time);
        using var host = await Player.SignInAsync(leaving.Port);
        async Task<int> PortOfNew() =>
            (await host.SendAsync<RelayAllocation>(HttpMethod.Post, "relays", new NewRelay(7))).Endpoints[0].Port;
        var relay = await host.SendAsync<RelayAllocation>(HttpMethod.Post, "relays", new NewRelay(1));
        Assert.Equal(leaving.Port, relay.Endpoints[0].Port);
        using var line = await RelayServiceTests.ConnectAsync(relay.Endpoints, relay.Pass);

        var end = leaving.DisposeAsync().AsTask();
        while (await host.TryAsync(HttpMethod.Get, "/health/ready") == HttpStatusCode.OK)
            await Task.Delay(10);
        await using (var database = new NpgsqlConnection(settings.Database))
        {
            await database.ExecuteAsync(
                "INSERT INTO Nodes (Endpoint, Region, Load, Seen) VALUES (':1', 'local', 0, @seen)",
                new { seen = (time.Now - TimeSpan.FromSeconds(4)).ToUnixTimeMilliseconds() });
        }
        for (var i = 0; i < 3; i++)
            Assert.Equal(staying.Port, await PortOfNew());

        time.Now += TimeSpan.FromSeconds(9);
        using var again = await RelayServiceTests.ConnectAsync(relay.Endpoints, relay.Pass);
        time.Now += TimeSpan.FromSeconds(9);
        await Task.Delay(TimeSpan.FromSeconds(2.5));
        Assert.False(end.IsCompleted);
        time.Now += TimeSpan.FromSeconds(9);
        await end.WaitAsync(TimeSpan.FromSeconds(20));
    }

    [PostgresFact]
    public async Task ANodeLeavesConnectionsToOthers_AndSaysInOneLineThatItHasNone()
    {
        using var folder = new TempFolder();
        var (time, log) = (new SettableTime(), new LogOfAll());
        var settings = new ServerSettings { Port = 0, Data = folder.Path, Database = await TestServers.MakePostgresAsync() };
        await using var server = await ServerNode.StartAsync(settings, time, log);
        var players = await Task.WhenAll(Enumerable.Range(0, 200).Select(_ => Player.SignInAsync(server.Port)));
        Task<HttpStatusCode[]> AskAll() => Task.WhenAll(players.Select(player => player.TryAsync(HttpMethod.Get, "regions")));

        // PostgreSQL allows a hundred connections for all of its users.
        var name = new NpgsqlConnectionStringBuilder(settings.Database).Database;
        await using var database = new NpgsqlConnection(EachDatabaseAttribute.Postgres);
        Assert.InRange(await database.ExecuteScalarAsync<int>("SELECT COUNT(*) FROM pg_stat_activity WHERE datname = @name", new { name }),
            1, 24);

        await database.ExecuteAsync($"ALTER DATABASE {name} ALLOW_CONNECTIONS FALSE");
        await database.ExecuteAsync("SELECT pg_terminate_backend(pid) FROM pg_stat_activity WHERE datname = @name", new { name });
        log.Lines.Clear();
        time.Now += TimeSpan.FromSeconds(1);
        Assert.All(await AskAll(), answer => Assert.Equal(HttpStatusCode.ServiceUnavailable, answer));
        Assert.Single(log.Lines, line => line.StartsWith("Error", StringComparison.Ordinal));

        await database.ExecuteAsync($"ALTER DATABASE {name} ALLOW_CONNECTIONS TRUE");
        Assert.All(await AskAll(), answer => Assert.Equal(HttpStatusCode.OK, answer));
    }

    [PostgresFact]
    public async Task WhoWaitsForABattlesRowLeavesConnectionsToOthers()
    {
        using var folder = new TempFolder();
        var settings = new ServerSettings
        {
            Port = 0,
            Data = folder.Path,
            Proxies = "127.0.0.1",
            Database = await TestServers.MakePostgresAsync(),
        };
        await using var server = await ServerNode.StartAsync(settings);
        using var host = await Player.SignInAsync(server.Port);
        var lobby = await host.HostAsync();
        var crowd = await Task.WhenAll(Enumerable.Range(0, 40).Select(_ => Player.SignInAsync(server.Port)));

        await using var database = new NpgsqlConnection(settings.Database);
        await database.OpenAsync();
        await using var transaction = await database.BeginTransactionAsync();
        await database.ExecuteAsync("SELECT Id FROM Lobbies FOR UPDATE");
        var home = crowd.Select(player => player.From("203.0.113.1")).ToList();
        var changes = Task.WhenAll(home.SelectMany(player =>
            new[] { player.JoinAsync(lobby), player.TryAsync(HttpMethod.Delete, $"lobbies/{lobby.Id}/members/me") }));
        await Task.Delay(500);

        Assert.Equal(HttpStatusCode.OK, await host.TryAsync(HttpMethod.Get, "regions"));
        await transaction.RollbackAsync();
        await changes;
    }

    [Fact]
    public async Task AServerForOneComputerEndsAfterItsLastPlayer()
    {
        using var folder = new TempFolder();
        var time = new SettableTime();
        await using var server = await ServerNode.StartAsync(new ServerSettings { Port = 0, Data = folder.Path, Local = true }, time);
        var end = server.WaitForEndAsync();

        time.Now += TimeSpan.FromSeconds(50);
        using var player = await Player.SignInAsync(server.Port);
        time.Now += TimeSpan.FromSeconds(50);
        await Task.Delay(TimeSpan.FromSeconds(1.5));
        Assert.False(end.IsCompleted);

        time.Now += TimeSpan.FromSeconds(20);
        await end.WaitAsync(TimeSpan.FromSeconds(20));
    }

    [Fact]
    public async Task WhoStartsAServerHimselfGetsThePlaceOfAGames_AndOthersCanJoinTheBattlesThere()
    {
        using var folder = new TempFolder();
        var time = new SettableTime();
        var ofGame = await ServerNode.StartAsync(new ServerSettings { Port = 0, Data = folder.Path, Local = true }, time);
        using var host = await Player.SignInAsync(ofGame.Port);
        var relay = await host.SendAsync<RelayAllocation>(HttpMethod.Post, "relays", new NewRelay(1));
        var end = ofGame.WaitForEndAsync();

        await using var own =
            await ServerNode.StartAsync(new ServerSettings { Port = ofGame.Port, Data = folder.Path, Listen = "127.0.0.2" }, time);
        await end.WaitAsync(TimeSpan.FromSeconds(20));
        await ofGame.DisposeAsync();

        time.Now += LineNumbers.Stretch;
        using var guest = await Player.SignInAsync(own.Port);
        using var answer = await guest.AskAsync(
            HttpMethod.Post, $"relays/{relay.JoinCode}/lines", headers: headers => headers.Host = "localhost");
        var line = await answer.Content.ReadFromJsonAsync<RelayLine>(OnlineApi.Json);
        Assert.Equal("localhost", Assert.Single(line!.Endpoints).Host);
    }

    [Theory]
    [InlineData(true, "Host=localhost")]
    [InlineData(false, null)]
    public async Task AGameKeepsItsServerFromOneThatCantTakeItsPlace(bool wantsItsPort, string? database)
    {
        using var folder = new TempFolder();
        await using var ofGame = await ServerNode.StartAsync(new ServerSettings { Port = 0, Data = folder.Path, Local = true });
        var end = ofGame.WaitForEndAsync();
        using var stranger = new TcpListener(IPAddress.Loopback, 0);
        stranger.Start();
        var port = wantsItsPort ? ofGame.Port : ((IPEndPoint)stranger.LocalEndpoint).Port;

        await Assert.ThrowsAsync<SocketException>(() =>
            ServerNode.StartAsync(new ServerSettings { Port = port, Data = folder.Path, Database = database }));
        await Task.Delay(TimeSpan.FromSeconds(1.5));
        Assert.False(end.IsCompleted);
    }

    [Theory]
    [InlineData("--listen", "my computer")]
    [InlineData("--listen", "192.0.2.1")]
    [InlineData("--database", "my database")]
    public async Task ASettingThatCantWorkEndsTheServerWithoutACrash(string name, string value)
    {
        using var folder = new TempFolder();

        Assert.Equal(1, await ServerProcess.FailAsync("--port", "0", "--data", folder.Path, name, value));
    }

    [Fact]
    public async Task OnlyItsOwnerReadsTheDatabase_WhateverTheFolderWas()
    {
        if (OperatingSystem.IsWindows())
            return;
        using var folder = new TempFolder();
        File.WriteAllBytes(folder["server.db"], []);
        const UnixFileMode Open = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.GroupRead | UnixFileMode.OtherRead;
        File.SetUnixFileMode(folder["server.db"], Open);

        await using var server = await ServerNode.StartAsync(new ServerSettings { Port = 0, Data = folder.Path });

        // While it is read, the files beside it stay.
        await using var reader = new SqliteConnection($"Data Source={folder["server.db"]}");
        await reader.OpenAsync();
        await reader.ExecuteScalarAsync("SELECT COUNT(*) FROM Players");
        foreach (var file in Directory.GetFiles(folder.Path, "server.db*"))
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }

    [Fact]
    public async Task OtherComputersKnowTheServerByItsFingerprint()
    {
        using var folder = new TempFolder();
        var settings = new ServerSettings { Port = 0, Data = folder.Path, Listen = "127.0.0.2" };
        var fingerprints = new List<string>();
        for (var i = 0; i < 2; i++)
        {
            await using var server = await ServerNode.StartAsync(settings);
            var address = new Uri(Assert.Single(server.Addresses));
            fingerprints.Add(address.Fragment.TrimStart('#'));
            using var http = new HttpClient(new HttpClientHandler
            {
                ServerCertificateCustomValidationCallback = (_, certificate, _, _) =>
                    certificate!.GetCertHashString(System.Security.Cryptography.HashAlgorithmName.SHA256) == fingerprints[^1],
            });
            Assert.Equal(HttpStatusCode.OK, (await http.GetAsync(new Uri(address, "health/live"))).StatusCode);
        }
        Assert.Single(fingerprints.Distinct());

        // Half a file, as from a server that was killed while it wrote.
        var certificate = Path.Combine(folder.Path, "certificate.pem");
        File.WriteAllText(certificate, File.ReadAllText(certificate)[..300]);
        await using var next = await ServerNode.StartAsync(settings);
        Assert.DoesNotContain(new Uri(next.Addresses[0]).Fragment.TrimStart('#'), fingerprints);
    }
}
