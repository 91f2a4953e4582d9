using System.Data.Common;
using System.Net;
using Dapper;
using Gloamvale.Server.Data;

namespace Gloamvale.Server.Relays;

/// <summary>Serves this node's relays, and tells the others every second where they are and how busy.</summary>
public sealed class RelayNode(
    IReadOnlyList<RelaySocket> sockets, SharedKeys keys, Databases databases,
    ServerSettings settings, TimeProvider time, ILogger<RelayNode> log)
    : PeriodicService(TimeSpan.FromSeconds(1), log), IHostedLifecycleService
{
    /// <summary>How long a node counts as there that isn't heard of.</summary>
    public static readonly TimeSpan Life = TimeSpan.FromSeconds(12);

    /// <summary>After it others are preferred: more likely it is dead than the database slow.</summary>
    public static readonly TimeSpan Silence = TimeSpan.FromSeconds(3);

    /// <summary>
    /// Long enough for every balancer to ask whether this node is ready, and for players who were just sent here to arrive.
    /// </summary>
    private static readonly TimeSpan Notice = TimeSpan.FromSeconds(10);

    private readonly long _began = time.GetTimestamp();
    private long? _told;

    public TimeSpan Age => time.GetElapsedTime(_began);

    public int LineCount => sockets.Sum(socket => socket.Switch?.LineCount ?? 0);

    /// <summary>It serves the players that it has, and takes no new ones.</summary>
    public bool IsLeaving { get; private set; }

    /// <summary>It isn't while it can't tell the others, say because the disk is full.</summary>
    public bool IsOpen => !IsLeaving && _told is { } told && time.GetElapsedTime(told) < Life;

    public override async Task StartAsync(CancellationToken cancellation)
    {
        foreach (var socket in sockets)
            socket.Start(new RelaySwitch(keys.Passes, time));

        // Before the first request, which may ask for a relay.
        await TellAsync();
        if (settings is { Listen: not null, Database: null })
            await OpenMatchesAsync();
        await base.StartAsync(cancellation);
    }

    /// <summary>Requests are answered and datagrams passed on until this ends.</summary>
    public async Task StoppingAsync(CancellationToken cancellation)
    {
        // A program that ends by itself stops its host once more.
        if (IsLeaving)
            return;
        IsLeaving = true;
        await StopAsync(cancellation);
        await LeaveAsync();
        if (settings.StopWithin == 0)
            return;

        log.LogInformation("This node takes no new battles, and ends when its {Lines} players have gone.", LineCount);
        var (began, patience) = (time.GetTimestamp(), TimeSpan.FromMinutes(settings.StopWithin));
        while (time.GetElapsedTime(began) is var waited && waited < patience && (waited < Notice || LineCount > 0))
        {
            await Task.Delay(TimeSpan.FromSeconds(1), cancellation);
            Sweep();
        }
    }

    public Task StoppedAsync(CancellationToken cancellation)
    {
        foreach (var socket in sockets)
            socket.Dispose();
        return Task.CompletedTask;
    }

    public Task StartingAsync(CancellationToken cancellation) => Task.CompletedTask;

    public Task StartedAsync(CancellationToken cancellation) => Task.CompletedTask;

    protected override Task RunOnceAsync(CancellationToken stop)
    {
        Sweep();
        foreach (var socket in sockets)
            Measure(socket);
        return TellAsync();
    }

    private void Measure(RelaySocket socket)
    {
        Measurements.RelayLoad.Record(socket.TakeLoad(), new KeyValuePair<string, object?>("port", socket.Port));
        if (socket.TakeLost() is not (> 0 and var lost))
            return;
        Measurements.Drops.Add(lost, new KeyValuePair<string, object?>("reason", "full"));
        log.LogWarning(
            "The relay at port {Port} was too busy for {Lost} datagrams. It may need more --relayThreads, or a "
            + "net.core.rmem_max of {Buffer}.",
            socket.Port, lost, RelaySocket.BufferSize);
    }

    private void Sweep()
    {
        foreach (var socket in sockets)
        {
            lock (socket.Switch!)
                socket.Switch.Sweep();
        }
    }

    /// <summary>
    /// Without a name of its own, a relay is reached where the player has reached the server. One for this computer alone has only this
    /// address, and "localhost" may mean another.
    /// </summary>
    internal string EndpointOf(RelaySocket socket) =>
        $"{settings.RelayAddress ?? (settings.Listen is null ? $"{IPAddress.Loopback}" : "")}:{socket.Port}";

    /// <summary>Others can now join whoever has opened his battle while the server was for this computer alone.</summary>
    private Task OpenMatchesAsync() => databases.Matches.ChangeAsync(db => db.ExecuteAsync(
        "UPDATE Relays SET Endpoint = @Now WHERE Endpoint = @Before",
        sockets.Select(socket => new { Now = EndpointOf(socket), Before = $"{IPAddress.Loopback}:{socket.Port}" })));

    private async Task TellAsync()
    {
        var now = time.GetTimestamp();
        await databases.Matches.ChangeAsync(db => db.ExecuteAsync(
            """
            INSERT INTO Nodes (Endpoint, Region, Load, Seen) VALUES (@Endpoint, @Region, @Load, @Seen)
            ON CONFLICT (Endpoint) DO UPDATE SET Region = @Region, Load = @Load, Seen = @Seen
            """,
            sockets.Select(socket => new
            {
                Endpoint = EndpointOf(socket),
                settings.Region,
                Load = socket.Switch!.LineCount,
                Seen = time.GetUtcNow().ToUnixTimeMilliseconds(),
            })));
        _told = now;
    }

    private async Task LeaveAsync()
    {
        try
        {
            await databases.Matches.ChangeAsync(db => db.ExecuteAsync(
                "DELETE FROM Nodes WHERE Endpoint = @Endpoint", sockets.Select(socket => new { Endpoint = EndpointOf(socket) })));
        }
        catch (DbException)
        {
            // The others will miss it soon.
        }
    }
}
