using System.Net;
using Dapper;
using Gloamvale.Server.Data;

namespace Gloamvale.Server.Relays;

/// <summary>Serves this node's relays, and tells the others every five seconds where they are and how busy.</summary>
public sealed class RelayNode(
    IReadOnlyList<RelaySocket> sockets, SharedKeys keys, Databases databases, ServerSettings settings, TimeProvider time, ILogger<RelayNode> log)
    : Rounds(TimeSpan.FromSeconds(1), log)
{
    public static readonly TimeSpan Life = TimeSpan.FromSeconds(12);

    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(5);

    private DateTimeOffset _next;

    private readonly DateTimeOffset _began = time.GetUtcNow();

    public TimeSpan Age => time.GetUtcNow() - _began;

    public int LineCount => sockets.Sum(socket => socket.Switch?.LineCount ?? 0);

    public override async Task StartAsync(CancellationToken cancellation)
    {
        foreach (var socket in sockets)
            socket.Start(new RelaySwitch(keys.Passes, time));

        // Before the first request, which may ask for a relay.
        await TellAsync();
        await base.StartAsync(cancellation);
    }

    public override async Task StopAsync(CancellationToken cancellation)
    {
        await base.StopAsync(cancellation);
        await databases.Accounts.ChangeAsync(db => db.ExecuteAsync(
            "DELETE FROM Nodes WHERE Endpoint = @Endpoint", sockets.Select(socket => new { Endpoint = EndpointOf(socket) })));
        foreach (var socket in sockets)
            socket.Dispose();
    }

    protected override async Task RoundAsync(CancellationToken stop)
    {
        foreach (var socket in sockets)
        {
            lock (socket.Switch!)
                socket.Switch.Sweep();
        }
        if (time.GetUtcNow() >= _next)
            await TellAsync();
    }

    /// <summary>
    /// Without a name of its own, a relay is reached where the player has reached the server. One for this computer alone has only this
    /// address, and "localhost" may mean another.
    /// </summary>
    private string EndpointOf(RelaySocket socket) =>
        $"{settings.RelayAddress ?? (settings.Listen is null ? $"{IPAddress.Loopback}" : "")}:{socket.Port}";

    private async Task TellAsync()
    {
        var now = time.GetUtcNow();
        _next = now + Pause;
        await databases.Accounts.ChangeAsync(db => db.ExecuteAsync(
            """
            INSERT INTO Nodes (Endpoint, Region, Load, Seen) VALUES (@Endpoint, @Region, @Load, @Seen)
            ON CONFLICT (Endpoint) DO UPDATE SET Region = @Region, Load = @Load, Seen = @Seen
            """,
            sockets.Select(socket => new
            {
                Endpoint = EndpointOf(socket),
                settings.Region,
                Load = socket.Switch!.LineCount,
                Seen = now.ToUnixTimeMilliseconds(),
            })));
    }
}
