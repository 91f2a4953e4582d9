using System.Net;
using System.Net.Http.Json;
using System.Net.Sockets;
using Gloamvale.Server.Relays;
using Gloamvale.Wire;
using Gloamvale.Wire.Api;

namespace Gloamvale.Server.Tests;

public sealed class RelayServiceTests(TestServers servers) : IClassFixture<TestServers>
{
    [Theory, EachDatabase]
    public async Task APlayerReachesHisHostOverTheRelay(string database)
    {
        using var host = await servers.PlayerOn(database);
        using var guest = await servers.PlayerOn(database);
        var relay = await host.SendAsync<RelayAllocation>(HttpMethod.Post, "relays", new NewRelay(MaxConnections: 3));
        var line = await guest.SendAsync<RelayLine>(HttpMethod.Post, $"relays/{relay.JoinCode.ToLowerInvariant()}/lines");

        using var hostSocket = await ConnectAsync(relay.Endpoints, relay.Pass);
        using var guestSocket = await ConnectAsync(line.Endpoints, line.Pass);
        byte[] greeting = [(byte)DatagramKind.Sealed, (byte)line.Line, 0, 1, 2, 3];
        await guestSocket.SendAsync(greeting);

        Assert.Equal(greeting, (await ReceiveAsync(hostSocket)));
        Assert.Equal((relay.AllocationId, "local"), (line.AllocationId, line.Region));
        Assert.Equal(LineKeys.KeyOf(relay.Secret, line.Line), line.Key);
        Assert.Equal(LineKeys.ProofOf(relay.Secret, line.Line, guest.Id), line.Proof);
    }

    [Theory, EachDatabase]
    public async Task NoLineIsGivenTwice_AlsoAfterABackupIsRestored(string database)
    {
        using var host = await servers.PlayerOn(database);
        var relay = await host.SendAsync<RelayAllocation>(HttpMethod.Post, "relays", new NewRelay(15));
        var guests = await Task.WhenAll(Enumerable.Range(0, 7).Select(_ => servers.PlayerOn(database)));
        Task<RelayLine[]> JoinAll() =>
            Task.WhenAll(guests.Select(guest => guest.SendAsync<RelayLine>(HttpMethod.Post, $"relays/{relay.JoinCode}/lines")));
        var lines = new List<RelayLine>(await JoinAll());

        await servers.ExecuteAsync(database, "UPDATE Relays SET LastLine = 0");
        servers.Time.Now += TimeSpan.FromSeconds(3);
        lines.AddRange(await JoinAll());

        Assert.Equal(14, lines.Select(line => line.Line).Distinct().Count());
        Assert.InRange(LineNumbers.At(TimeSpan.FromHours(6), last: 0).Last, 0, ushort.MaxValue);
        Assert.InRange(LineNumbers.At(TimeSpan.FromHours(1), last: ushort.MaxValue).Last, 0, ushort.MaxValue);
    }

    [Theory, EachDatabase]
    public async Task AMatchTakesPlayersWithNewLines_AlsoAfterTheClockWasPutBack(string database)
    {
        using var host = await servers.PlayerOn(database);
        var relay = await host.SendAsync<RelayAllocation>(HttpMethod.Post, "relays", new NewRelay(15));
        var guests = await Task.WhenAll(Enumerable.Range(0, 7).Select(_ => servers.PlayerOn(database)));
        var lines = new List<RelayLine>();
        foreach (var hours in (int[])[0, -2, 0])
        {
            servers.Time.Now += TimeSpan.FromSeconds(10);
            servers.Time.Slip = TimeSpan.FromHours(hours);
            lines.AddRange(await Task.WhenAll(guests.Select(guest =>
                guest.SendAsync<RelayLine>(HttpMethod.Post, $"relays/{relay.JoinCode}/lines"))));
        }

        Assert.Equal(21, lines.Select(line => line.Line).Distinct().Count());

        // The other tests need the node, which is missed until it has told the new time.
        while (await host.GetAsync<RelayRegion[]>("regions") is [])
            await Task.Delay(100);
    }

    [Theory, EachDatabase]
    public async Task AnOpponentDoesntUseUpTheLines(string database)
    {
        using var host = await servers.PlayerOn(database);
        using var opponent = await servers.PlayerOn(database);
        using var guest = await servers.PlayerOn(database);
        var relay = await host.SendAsync<RelayAllocation>(HttpMethod.Post, "relays", new NewRelay(3));
        for (var i = 0; i < 10; i++)
            await opponent.TryAsync(HttpMethod.Post, $"relays/{relay.JoinCode}/lines");

        Assert.Equal(HttpStatusCode.OK, await guest.TryAsync(HttpMethod.Post, $"relays/{relay.JoinCode}/lines"));
    }

    [Theory, EachDatabase]
    public async Task TheCodeOfALobbyIsForItsMembers(string database)
    {
        using var host = await servers.PlayerOn(database);
        using var member = await servers.PlayerOn(database);
        using var stranger = await servers.PlayerOn(database);
        var lobby = await host.HostAsync();
        var relay = await host.SendAsync<RelayAllocation>(HttpMethod.Post, "relays", new NewRelay(3));
        await host.TryAsync(HttpMethod.Patch, $"lobbies/{lobby.Id}", new LobbyChange(new() { ["relayJoinCode"] = relay.JoinCode }));
        await member.JoinAsync(lobby);

        Assert.Equal(HttpStatusCode.OK, await member.TryAsync(HttpMethod.Post, $"relays/{relay.JoinCode}/lines"));
        Assert.Equal(HttpStatusCode.Forbidden, await stranger.TryAsync(HttpMethod.Post, $"relays/{relay.JoinCode}/lines"));
    }

    [Theory, EachDatabase]
    public async Task ABattleWhoseHostIsGoneEndsByTheRelaysWord(string database)
    {
        using var host = await servers.PlayerOn(database);
        using var guest = await servers.PlayerOn(database);
        var lobby = await host.HostAsync();
        await guest.JoinAsync(lobby);
        var relay = await host.SendAsync<RelayAllocation>(HttpMethod.Post, "relays", new NewRelay(1));
        await host.TryAsync(HttpMethod.Patch, $"lobbies/{lobby.Id}",
            new LobbyChange(new() { ["relayJoinCode"] = relay.JoinCode }, Locked: true));
        var line = await guest.SendAsync<RelayLine>(HttpMethod.Post, $"relays/{relay.JoinCode}/lines");
        using var hostSocket = await ConnectAsync(relay.Endpoints, relay.Pass);

        using var guestSocket = await ConnectAsync(line.Endpoints, line.Pass);
        for (var waited = 0; waited <= LobbyResults.SecondsWithoutHost; waited += 2)
        {
            servers.Time.Now += TimeSpan.FromSeconds(2);
            await ShowAsync(guestSocket, line.Pass);
        }

        var result = "";
        for (var tries = 0; tries < 100 && result == ""; tries++)
        {
            await Task.Delay(100);
            result = (await guest.GetAsync<LobbyInfo>($"lobbies/{lobby.Id}")).Data.GetValueOrDefault(LobbyResults.Key, "");
        }
        Assert.Equal(LobbyResults.HostGone, result);

        // The host comes back and reports that he has won alone.
        var late = new LobbyChange(new() { [LobbyResults.Key] = "RedWin Captures 3 0" });
        Assert.Equal(HttpStatusCode.NotFound, await host.TryAsync(HttpMethod.Patch, $"lobbies/{lobby.Id}", late));
        Assert.Equal(LobbyResults.HostGone, (await host.GetAsync<LobbyInfo>($"lobbies/{lobby.Id}")).Data[LobbyResults.Key]);
    }

    [Fact]
    public async Task ABattleGoesOnWhenAGuestShowsHisPassToAnotherRelay()
    {
        using var folder = new TempFolder();
        var time = new SettableTime();
        await using var server = await ServerNode.StartAsync(new ServerSettings { Port = 0, Data = folder.Path, RelayThreads = 2 }, time);
        time.Now += LineNumbers.Stretch;
        using var host = await Player.SignInAsync(server.Port);
        using var guest = await Player.SignInAsync(server.Port);
        var (lobby, relay) = await OpenBattleAsync(host);
        await guest.JoinAsync(lobby);
        await host.TryAsync(HttpMethod.Patch, $"lobbies/{lobby.Id}", new LobbyChange(Locked: true));
        var line = await guest.SendAsync<RelayLine>(HttpMethod.Post, $"relays/{relay.JoinCode}/lines");
        var other = line.Endpoints[0] with { Port = line.Endpoints[0].Port == server.Port ? server.Port + 1 : server.Port };

        using var hostSocket = await ConnectAsync(relay.Endpoints, relay.Pass);
        using var guestSocket = await ConnectAsync([other], line.Pass);
        for (var waited = 0; waited <= 2 * LobbyResults.SecondsWithoutHost; waited += 2)
        {
            time.Now += TimeSpan.FromSeconds(2);
            await ShowAsync(hostSocket, relay.Pass);
            await ShowAsync(guestSocket, line.Pass);
        }

        await Task.Delay(TimeSpan.FromSeconds(2.5));
        Assert.DoesNotContain(LobbyResults.Key, (await guest.GetAsync<LobbyInfo>($"lobbies/{lobby.Id}")).Data.Keys);
    }

    [Theory, EachDatabase]
    public async Task WhoHasLeftTheLobbyKeepsNoPlaceInItsMatch(string database)
    {
        using var host = await servers.PlayerOn(database);
        using var stranger = await servers.PlayerOn(database);
        using var guest = await servers.PlayerOn(database);
        var (lobby, relay) = await OpenBattleAsync(host);
        using var hostSocket = await ConnectAsync(relay.Endpoints, relay.Pass);
        await stranger.JoinAsync(lobby);
        var strangersLine = await stranger.SendAsync<RelayLine>(HttpMethod.Post, $"relays/{relay.JoinCode}/lines");
        using var strangersSocket = await ConnectAsync(strangersLine.Endpoints, strangersLine.Pass);
        await stranger.TryAsync(HttpMethod.Delete, $"lobbies/{lobby.Id}/members/me");
        await Task.Delay(TimeSpan.FromSeconds(2));
        servers.Time.Now += TimeSpan.FromSeconds(3);
        Assert.False(await IsLetInAsync(strangersLine));

        Assert.Equal(HttpStatusCode.OK, await guest.JoinAsync(lobby));
        var line = await guest.SendAsync<RelayLine>(HttpMethod.Post, $"relays/{relay.JoinCode}/lines");
        Assert.True(await IsLetInAsync(line));

        // The guest is silent for a moment, and his place free.
        servers.Time.Now += TimeSpan.FromSeconds(3);
        (await ConnectAsync(relay.Endpoints, relay.Pass)).Dispose();
        Assert.False(await IsLetInAsync(strangersLine));
        Assert.True(await IsLetInAsync(line));
    }

    [Theory, EachDatabase]
    public async Task JoinCodesCantBeGuessed(string database)
    {
        using var host = await servers.PlayerOn(database);
        using var guesser = await servers.PlayerOn(database);
        var relay = await host.SendAsync<RelayAllocation>(HttpMethod.Post, "relays", new NewRelay(3));

        for (var i = 0; i < 5; i++)
            Assert.Equal(HttpStatusCode.NotFound, await guesser.TryAsync(HttpMethod.Post, $"relays/WRONG{i}/lines"));

        Assert.Equal(HttpStatusCode.TooManyRequests, await guesser.TryAsync(HttpMethod.Post, $"relays/{relay.JoinCode}/lines"));
    }

    [Theory, EachDatabase]
    public async Task ARegionAnswersProbes(string database)
    {
        using var player = await servers.PlayerOn(database);
        var region = Assert.Single(await player.GetAsync<RelayRegion[]>("regions"));

        using var socket = await OpenAsync(region.Probe);
        await socket.SendAsync(new byte[] { (byte)DatagramKind.Echo, 1, 2, 3, 4, 5, 6, 7, 8 });

        Assert.Equal([(byte)DatagramKind.Echoed, 1, 2, 3, 4, 5, 6, 7, 8], await ReceiveAsync(socket));
    }

    [Theory, EachDatabase]
    public async Task WhoeverFindsTheServerByLocalhostFindsItsRelayToo(string database)
    {
        using var player = await servers.PlayerOn(database);

        using var answer = await player.AskAsync(HttpMethod.Get, "regions", headers: headers => headers.Host = "localhost");

        var regions = await answer.Content.ReadFromJsonAsync<RelayRegion[]>(OnlineApi.Json);
        Assert.Equal("127.0.0.1", Assert.Single(regions!).Probe.Host);
    }

    private static async Task<(LobbyInfo Lobby, RelayAllocation Relay)> OpenBattleAsync(Player host)
    {
        var lobby = await host.HostAsync(Player.Battle(maxPlayers: 2));
        var relay = await host.SendAsync<RelayAllocation>(HttpMethod.Post, "relays", new NewRelay(1));
        await host.TryAsync(HttpMethod.Patch, $"lobbies/{lobby.Id}", new LobbyChange(new() { ["relayJoinCode"] = relay.JoinCode }));
        return (lobby, relay);
    }

    /// <summary>Shows the pass for three seconds, as a game does.</summary>
    private static async Task<bool> IsLetInAsync(RelayLine line)
    {
        using var socket = await OpenAsync(line.Endpoints[0]);
        var cookie = new byte[8];
        for (var tries = 0; tries < 12; tries++)
        {
            await socket.SendAsync(ShownPass.With(line.Pass, cookie));
            using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(0.25));
            var answer = new byte[RelaySwitch.MaxLength];
            try
            {
                await socket.ReceiveAsync(answer, patience.Token);
            }
            catch (OperationCanceledException)
            {
                continue;
            }
            if (answer[0] == (byte)DatagramKind.Status)
                return true;
            cookie = answer[1..9];
        }
        return false;
    }

    private static async Task<Socket> OpenAsync(RelayEndpoint endpoint)
    {
        var socket = new Socket(SocketType.Dgram, ProtocolType.Udp);
        await socket.ConnectAsync(endpoint.Host, endpoint.Port);
        return socket;
    }

    internal static async Task<Socket> ConnectAsync(RelayEndpoint[] endpoints, byte[] pass)
    {
        var socket = await OpenAsync(Assert.Single(endpoints, endpoint => endpoint.ConnectionType == RelayEndpoint.Dtls));
        await ShowAsync(socket, pass);
        return socket;
    }

    private static async Task ShowAsync(Socket socket, byte[] pass)
    {
        await socket.SendAsync(ShownPass.With(pass, new byte[8]));
        var cookie = await ReceiveAsync(socket);
        await socket.SendAsync(ShownPass.With(pass, cookie.AsSpan(1)));
        Assert.Equal(DatagramKind.Status, (DatagramKind)(await ReceiveAsync(socket))[0]);
    }

    private static async Task<byte[]> ReceiveAsync(Socket socket)
    {
        var buffer = new byte[RelaySwitch.MaxLength];
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(10));
        return buffer[..await socket.ReceiveAsync(buffer, patience.Token)];
    }
}
