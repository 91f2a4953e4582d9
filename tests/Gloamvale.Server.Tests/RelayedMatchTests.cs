using System.Diagnostics;
using System.Net;
using Gloamvale.Engine;
using Gloamvale.Engine.Content;
using Gloamvale.Engine.Network;
using Gloamvale.Server.Relays;
using Gloamvale.Wire;

namespace Gloamvale.Server.Tests;

/// <summary>The game's own network over a real relay and real sockets.</summary>
public sealed class RelayedMatchTests : IDisposable
{
    private static readonly byte[] PassKey = new byte[32];
    private static readonly byte[] Secret = new byte[LineKeys.Length];

    private readonly TempFolder _folder = new();
    private readonly List<Runtime> _games = [];

    [Fact]
    public void AMatchOutlivesItsRelay()
    {
        var relay = Open(0);
        var port = relay.Port;
        var (host, client) = (AddGame(), AddGame());
        Assert.True(host.Network.Start(AccessOf(0, port)));
        Assert.True(client.Network.Start(AccessOf(1, port)));
        Until(() => client.Network.IsConnected);

        var counter = host.Content.Require<Template>("Counter").Instantiate(host.Scenes.Active.Container);
        host.Network.Spawn(counter);
        counter.Require<Counter>().Count.Value = 1;
        Until(() => client.Network.Only<Counter>()?.Count.Value == 1);

        relay.Dispose();
        counter.Require<Counter>().Count.Value = 2;
        Run(seconds: 0.5);
        Assert.Equal(1, client.Network.Only<Counter>()!.Count.Value);
        using var next = Open(port);
        Until(() => client.Network.Only<Counter>()?.Count.Value == 2);

        // Only a relay can tell the client that the host's line is dead and not his own.
        var lost = new List<ulong>();
        client.Network.ClientDisconnected += lost.Add;
        client.Network.SecondsToReturn = 1;
        _games.Remove(host);
        Until(() => lost.Count == 1);
        Assert.True(client.Network.IsHostMissed);
        host.Dispose();
    }

    [Fact]
    public void AHostWhoHungIsBackInTheSameMatch()
    {
        using var relay = Open(0);
        var (host, client) = (AddGame(), AddGame());
        Assert.True(host.Network.Start(AccessOf(0, relay.Port)));
        Assert.True(client.Network.Start(AccessOf(1, relay.Port)));
        Until(() => client.Network.IsConnected);
        var counter = host.Content.Require<Template>("Counter").Instantiate(host.Scenes.Active.Container).Require<Counter>();
        host.Network.Spawn(counter.Object);

        _games.Remove(host);
        Until(() => client.Network.HostSilence > 6);
        host.Step(7);
        _games.Add(host);
        counter.Count.Value = 2;
        Until(() => client.Network.Only<Counter>()?.Count.Value == 2);
        Run(seconds: 1);
        Assert.Equal((2, true, true), (host.Network.Clients.Count, client.Network.IsConnected, client.Network.HostSilence < 1));
    }

    public void Dispose()
    {
        foreach (var game in _games)
            game.Dispose();
        _folder.Dispose();
    }

    private static RelaySocket Open(int port)
    {
        var relay = new RelaySocket(forEverybody: false, port);
        relay.Start(new RelaySwitch(PassKey, TimeProvider.System));
        return relay;
    }

    private static RelayAccess AccessOf(ushort line, int port) => new(
        new IPEndPoint(IPAddress.Loopback, port), line,
        new RelayPass(Allocation: 1, line, DateTimeOffset.UtcNow.ToUnixTimeSeconds() + 60, Places: 1).Sign(PassKey),
        line == 0 ? Secret : LineKeys.KeyOf(Secret, line), LineKeys.ProofOf(Secret, line, ""));

    private Runtime AddGame()
    {
        var game = new Runtime(new RuntimeOptions { DataFolder = _folder[$"{_games.Count}"] });
        game.Content.AddNetworkTemplate("Counter", root => root.Add<Counter>());
        _games.Add(game);
        return game;
    }

    private void Until(Func<bool> condition)
    {
        for (var watch = Stopwatch.StartNew(); !condition(); Run(seconds: 0.02))
            Assert.True(watch.Elapsed.TotalSeconds < 20);
    }

    private void Run(double seconds)
    {
        for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalSeconds < seconds;)
        {
            var began = Stopwatch.GetTimestamp();
            Thread.Sleep(10);
            foreach (var game in _games)
                game.Step((float)Stopwatch.GetElapsedTime(began).TotalSeconds);
        }
    }

    private sealed class Counter : NetComponent
    {
        public readonly Replicated<int> Count = new();
    }
}
