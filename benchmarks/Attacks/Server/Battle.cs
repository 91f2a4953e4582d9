using Gloamvale.Wire.Api;

namespace Gloamvale.Benchmarks.Attacks.Server;

/// <summary>A battle for two, with its host at its relay.</summary>
internal sealed class Battle : IDisposable
{
    private readonly Player _host;
    private readonly string _lobby;
    private readonly RelayAllocation _relay;

    private Battle(Player host, string lobby, RelayAllocation relay)
    {
        (_host, _lobby, _relay) = (host, lobby, relay);
        HostLine = new HeldLine(Port, relay.Pass);
    }

    public HeldLine HostLine { get; }

    public int Port => _relay.Endpoints[0].Port;

    public static async Task<Battle> OpenAsync(Cluster server, int household)
    {
        var host = await server.SignInAsync(household);
        var lobby = await host.HostAsync();
        var relay = await host.SendAsync<RelayAllocation>("relays", new NewRelay(1));
        await host.TryAsync(HttpMethod.Patch, $"lobbies/{lobby}", new LobbyChange(new() { ["relayJoinCode"] = relay.JoinCode }));
        return new Battle(host, lobby, relay);
    }

    /// <returns>The guest's pass.</returns>
    public async Task<byte[]> JoinAsync(Player guest)
    {
        await guest.SendAsync<LobbyInfo>($"lobbies/{_lobby}/members", new LobbyEntry());
        return (await guest.SendAsync<RelayLine>($"relays/{_relay.JoinCode}/lines", pause: 500)).Pass;
    }

    public Task LeaveAsync(Player guest) => guest.TryAsync(HttpMethod.Delete, $"lobbies/{_lobby}/members/me");

    public Task BeginAsync() => _host.TryAsync(HttpMethod.Patch, $"lobbies/{_lobby}", new LobbyChange(Locked: true));

    /// <returns>Null while it goes on.</returns>
    public async Task<string?> ResultAsync() =>
        (await _host.GetAsync<LobbyInfo>($"lobbies/{_lobby}")).Data.GetValueOrDefault(LobbyResults.Key);

    public void Dispose()
    {
        HostLine.Dispose();
        _host.Dispose();
    }
}
