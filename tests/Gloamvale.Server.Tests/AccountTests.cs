using System.Net;
using System.Security.Cryptography;
using Gloamvale.Wire.Api;

namespace Gloamvale.Server.Tests;

public sealed class AccountTests(TestServers servers) : IClassFixture<TestServers>
{
    [Theory, EachDatabase]
    public async Task ADeviceIsKnownByItsSecretAlone(string database)
    {
        var port = (await servers.On(database)).Port;
        using var player = await Player.SignInAsync(port);
        var again = await Task.WhenAll(Enumerable.Range(0, 8).Select(_ => Player.SignInAsync(port, player.Secret)));
        using var other = await Player.SignInAsync(port);

        Assert.All(again, same => Assert.Equal(player.Id, same.Id));
        Assert.NotEqual(player.Id, other.Id);
    }

    [Theory, EachDatabase]
    public async Task ANewDeviceThatAsksTwiceAtOnceGetsOneAccount(string database)
    {
        var port = (await servers.On(database)).Port;
        var secret = RandomNumberGenerator.GetBytes(32);
        var players = await Task.WhenAll(Enumerable.Range(0, 8).Select(_ => Player.SignInAsync(port, secret)));

        Assert.Single(players.Select(player => player.Id).Distinct());
    }

    [Theory, EachDatabase]
    public async Task AnAccountTakesTwentyDevicesADay(string database)
    {
        using var player = await servers.PlayerOn(database);
        var answers = new List<HttpStatusCode>();
        for (var device = 0; device < 22; device++)
            answers.Add(await player.TryAsync(HttpMethod.Post, "players/me/devices", new DeviceSecret(RandomNumberGenerator.GetBytes(32))));

        Assert.Equal(20, answers.Count(answer => answer == HttpStatusCode.NoContent));
        Assert.Equal(HttpStatusCode.TooManyRequests, answers[^1]);
    }

    [Theory, EachDatabase]
    public async Task ASessionEndsAfterAnHour(string database)
    {
        using var player = await servers.PlayerOn(database);
        Assert.Equal(HttpStatusCode.OK, await player.TryAsync(HttpMethod.Get, "lobbies"));

        servers.Time.Now += TimeSpan.FromMinutes(61);

        Assert.Equal(HttpStatusCode.Unauthorized, await player.TryAsync(HttpMethod.Get, "lobbies"));
    }

    [Theory, EachDatabase]
    public async Task ADeletedAccountTakesItsSavesAlong_AndItsOldSessionWritesNoMore(string database)
    {
        using var player = await servers.PlayerOn(database);
        Assert.Equal(HttpStatusCode.NoContent, await player.TryAsync(HttpMethod.Put, "saves/progress", new ByteArrayContent([1])));

        Assert.Equal(HttpStatusCode.NoContent, await player.TryAsync(HttpMethod.Delete, "players/me"));

        Assert.Equal(HttpStatusCode.NotFound, await player.TryAsync(HttpMethod.Get, "saves/progress"));
        Assert.Equal(HttpStatusCode.Unauthorized, await player.TryAsync(HttpMethod.Put, "saves/progress", new ByteArrayContent([1])));
        Assert.Equal(HttpStatusCode.Unauthorized,
            await player.TryAsync(HttpMethod.Post, "players/me/devices", new DeviceSecret(player.Secret)));
        using var anew = await Player.SignInAsync((await servers.On(database)).Port, player.Secret);
        Assert.NotEqual(player.Id, anew.Id);
    }

    [Theory, EachDatabase]
    public async Task ANewDeviceComesIntoAnAccountByACode(string database)
    {
        using var owner = await servers.PlayerOn(database);
        using var stranger = await servers.PlayerOn(database);
        using var device = await servers.PlayerOn(database);
        var transfer = await device.SendAsync<Transfer>(HttpMethod.Post, "transfers", new NewTransfer("the new one"));
        Task<HttpStatusCode> Claim() => device.TryAsync(HttpMethod.Post, "transfers/claim", new TransferClaim(transfer.Claim));

        Assert.Equal(HttpStatusCode.Accepted, await Claim());
        Assert.Equal(HttpStatusCode.NoContent,
            await owner.TryAsync(HttpMethod.Post, $"transfers/{transfer.Code.ToLowerInvariant()}/confirm"));
        Assert.Equal(HttpStatusCode.NotFound, await stranger.TryAsync(HttpMethod.Post, $"transfers/{transfer.Code}/confirm"));
        var session = await device.SendAsync<PlayerSession>(HttpMethod.Post, "transfers/claim", new TransferClaim(transfer.Claim));
        Assert.Equal(owner.Id, session.PlayerId);

        // From now on the device's own secret opens that account.
        Assert.Equal(HttpStatusCode.NoContent,
            await owner.TryAsync(HttpMethod.Post, "players/me/devices", new DeviceSecret(device.Secret)));
        using var later = await Player.SignInAsync((await servers.On(database)).Port, device.Secret);
        Assert.Equal(owner.Id, later.Id);

        servers.Time.Now += TimeSpan.FromMinutes(11);
        Assert.Equal(HttpStatusCode.NotFound, await Claim());
    }

    [Theory, EachDatabase]
    public async Task CodesCantBeGuessed(string database)
    {
        using var owner = await servers.PlayerOn(database);
        using var device = await servers.PlayerOn(database);
        var transfer = await device.SendAsync<Transfer>(HttpMethod.Post, "transfers", new NewTransfer("the new one"));

        for (var i = 0; i < 5; i++)
            Assert.Equal(HttpStatusCode.NotFound, await owner.TryAsync(HttpMethod.Post, $"transfers/WRONG{i}/confirm"));
        Assert.Equal(HttpStatusCode.TooManyRequests, await owner.TryAsync(HttpMethod.Post, $"transfers/{transfer.Code}/confirm"));

        servers.Time.Now += TimeSpan.FromMinutes(1);
        Assert.Equal(HttpStatusCode.NoContent, await owner.TryAsync(HttpMethod.Post, $"transfers/{transfer.Code}/confirm"));
    }
}
