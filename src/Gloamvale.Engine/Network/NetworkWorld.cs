using System.Net.Sockets;
using System.Security.Cryptography;
using Gloamvale.Engine.Network.Transport;
using Gloamvale.Wire;

namespace Gloamvale.Engine.Network;

/// <summary>
/// A match among several computers, of which one is the host: it spawns objects, writes their values and calls their methods, and
/// everybody else hears all that in the same order. Datagrams are read as a frame begins and written as one ends.
/// </summary>
public sealed partial class NetworkWorld
{
    public const ulong HostId = 0;
    public const ulong Nobody = ulong.MaxValue;
    public const int TicksPerSecond = 30;

    /// <summary>A host of whom nothing is heard for longer is missed.</summary>
    public const double UsualSilence = 2.5;

    /// <summary>A line on which nothing is heard for longer is given up, unless it is the host who is missed.</summary>
    public const double LostAfter = Connection.DeadAfter;

    internal const ulong Everybody = ulong.MaxValue - 1;

    private readonly Runtime _runtime;
    private readonly PoseExchange _poses;
    private readonly List<ulong> _nobody = [];
    private readonly HashSet<string> _usedKeys = [];
    private Session? _session;
    private CancellationTokenRegistration _sceneEnd;
    private double _nextTick;

    internal NetworkWorld(Runtime runtime)
    {
        _runtime = runtime;
        _poses = new PoseExchange(this);
    }

    /// <summary>On the host, between its own approval and its own connection.</summary>
    public event Action? ServerStarted;

    /// <summary>On the host for everybody, itself included; on a client only for itself, when all spawned objects are there.</summary>
    public event Action<ulong>? ClientConnected;

    /// <summary>
    /// On the host, when a client has gone, after its objects. On a client only for itself, when it was refused or has lost the host, and
    /// not when it left; the objects are still there.
    /// </summary>
    public event Action<ulong>? ClientDisconnected;

    /// <summary>Nothing can be sent from this computer, or nothing comes back. A host's session ends when that lasts.</summary>
    public event Action? TransportFailed;

    /// <summary>The session is over and its objects are gone; true on its host.</summary>
    public event Action<bool>? Stopped;

    /// <summary>Sent to the host with the wish to join.</summary>
    public byte[] JoinData { get; set; } = [];

    /// <summary>Decides on the host who gets in. Null admits the client, a text is the reason why not.</summary>
    public Func<JoinRequest, string?>? Approve { get; set; }

    /// <summary>
    /// How long a host waits for a client whose line has broken, and a client for a host whom the relay misses. A host that hears nobody at
    /// all has lost its own line, and gives up before the others would have.
    /// </summary>
    public double SecondsToReturn { get; set; } = 15;

    /// <summary>What carries the datagrams.</summary>
    public Func<RelayAccess, IDatagramWire> OpenWire { get; set; } = OpenSocket;

    /// <summary>From <see cref="Start"/> to the very end, also while it is shutting down.</summary>
    public bool IsListening => _session is not null;

    public bool IsShuttingDown => _session is { IsClosing: true };

    public bool IsHost => _session is HostSession;

    /// <summary>Approved, and all that was spawned before is there.</summary>
    public bool IsConnected => _session is { IsConnected: true };

    public ulong LocalId => _session?.LocalId ?? HostId;

    /// <summary>On the host everybody who was approved, itself first; on a client only itself.</summary>
    public ReadOnlyList<ulong> Clients => new(_session?.Clients ?? _nobody);

    /// <summary>Why the last session ended, or never began; empty when it was simply lost.</summary>
    public string DisconnectReason { get; private set; } = "";

    /// <summary>The last session was lost because its host said goodbye.</summary>
    public bool HasHostLeft { get; private set; }

    /// <summary>
    /// On a client: the relay misses the host too, or did when the last session ended. So it is no fault of this computer's line.
    /// </summary>
    public bool IsHostMissed { get; internal set; }

    /// <summary>
    /// For so many seconds the others have heard nothing of the host, as far as this computer can tell. On a client: how long it hasn't
    /// heard the host. On the host: how long nothing has come in.
    /// </summary>
    public double HostSilence => _session?.HostSilence ?? 0;

    /// <summary>The host's game clock, in seconds.</summary>
    public double ServerTime => _session?.ServerTime ?? 0;

    public int Tick => (int)(ServerTime * TicksPerSecond);

    internal Clock Clock => _runtime.Clock;

    internal Log Log => _runtime.Log;

    /// <summary>The usual <see cref="OpenWire"/>.</summary>
    public static IDatagramWire OpenSocket(RelayAccess access) => new RelayWire(access);

    /// <summary>To the host on a client, to a client on the host; -1 while it is unknown.</summary>
    public int RoundTripMs(ulong id) => _session?.RoundTripOf(id) is >= 0 and var seconds ? (int)Math.Round(seconds * 1000) : -1;

    /// <summary>
    /// Hosts the match or joins it, as the access says. The host is connected inside this call, a client some time later.
    /// False when a session is running, or the host didn't approve itself. A session ends with its scene, and another needs a new access.
    /// </summary>
    public bool Start(RelayAccess access)
    {
        if (_session is { IsClosing: false })
            return false;

        // Its datagrams would be sealed with numbers that the first session has used, and so betray their contents.
        if (!_usedKeys.Add(Convert.ToHexString(SHA256.HashData(access.Key))))
        {
            Log.Error("Each match, and each joining of it, needs an access of its own.");
            return false;
        }

        End();
        (DisconnectReason, HasHostLeft, IsHostMissed) = ("", false, false);
        IDatagramWire wire;
        try
        {
            wire = OpenWire(access);
        }
        catch (SocketException exception)
        {
            Log.Warning($"No socket for a match: {exception.Message}");
            Log.Raise(TransportFailed);
            return false;
        }

        _session = access.IsHost ? new HostSession(this, wire, access) : new ClientSession(this, wire, access);
        _sceneEnd = _runtime.Scenes.Active.Token.Register(ShutDown);
        _session.Begin();
        return IsListening;
    }

    /// <summary>On the host: ends a client's part in the match at once, and tells it why.</summary>
    public void LetGo(ulong client, string reason) => (_session as HostSession)?.LetGo(client, reason);

    /// <summary>Says goodbye and sends what the others haven't got yet, for a second at most; then <see cref="Stopped"/> comes.</summary>
    public void ShutDown()
    {
        if (_session is not { IsClosing: false })
            return;

        Flush();
        _session.Close("");
        _session.Send();
    }

    internal void BeginFrame()
    {
        if (_session is null)
            return;

        _session.Receive();
        if (_session is { IsOver: true })
            End();
        else if (_session is not null)
            _poses.Show();
    }

    internal void EndFrame()
    {
        if (_session is null)
            return;

        // A call needn't wait for the tick, and what got lost is repeated with it.
        if (Clock.RealTime < _nextTick)
        {
            _session.SendNews();
            return;
        }

        // After a long frame the ticks it missed are not made up for.
        _nextTick = Math.Max(_nextTick, Clock.RealTime - 1.0 / TicksPerSecond) + 1.0 / TicksPerSecond;
        Flush();
        _poses.Collect();
        _session.Send();
    }

    /// <summary>The program ends, and no further frame will send anything.</summary>
    internal void Dispose()
    {
        ShutDown();

        // Repeated, since one of them may get lost.
        _session?.Send();
        _session?.Send();
        _session?.Dispose();
        _session = null;
    }

    internal ReadOnlySpan<byte> PosesFor(ulong client) => _poses.For(client);

    internal void TakePoses(ReadOnlySpan<byte> poses, ulong from) => _poses.Take(poses, from);

    internal string? Decide(JoinRequest request)
    {
        try
        {
            return Approve?.Invoke(request);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Approving a client");
            return "error";
        }
    }

    internal void RaiseStarted() => Log.Raise(ServerStarted);

    internal void RaiseConnected(ulong id) => Log.Raise(ClientConnected, id);

    internal void RaiseDisconnected(ulong id) => Log.Raise(ClientDisconnected, id);

    internal void RaiseFailed() => Log.Raise(TransportFailed);

    /// <summary>The session was lost, or never came about.</summary>
    internal void Lose(string reason, bool hasHostLeft = false)
    {
        (DisconnectReason, HasHostLeft) = (reason, hasHostLeft);
        if (!IsHost)
            RaiseDisconnected(LocalId);
        End();
    }

    private void End()
    {
        if (_session is not { } session)
            return;

        var wasHost = IsHost;
        session.Close("");
        DespawnAll();
        _session = null;
        _sceneEnd.Dispose();
        session.Dispose();
        Log.Raise(Stopped, wasHost);
    }
}
