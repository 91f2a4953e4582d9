using System.Security.Cryptography;
using Gloamvale.Engine.Network.Transport;
using Gloamvale.Wire;

namespace Gloamvale.Engine.Network;

/// <summary>The host's lines to all clients, which share one wire.</summary>
internal sealed class HostSession(NetworkWorld network, IDatagramWire wire, RelayAccess access)
    : Session(network, wire, NetworkWorld.HostId)
{
    /// <summary>Unknown lines cost a key each, so that only so many are tried in a second.</summary>
    private const int MostNewLines = 50;

    private const int MostMessageBytes = 1024;

    /// <summary>A client that leaves more bytes unconfirmed isn't playing any more.</summary>
    private const int MostUnconfirmed = 1 << 18;

    /// <summary>Slow frames make the silence seem shorter than it is.</summary>
    private const double SlowFrames = 2;

    private readonly WalkList<Guest> _guests = new();
    private readonly Dictionary<ushort, Guest> _byLine = [];
    private readonly HashSet<ushort> _endedLines = [];
    private Allowance _newLines = new(MostNewLines, seconds: 1);
    private double _deafUntil;

    public override bool IsConnected => Clients.Count > 0;

    public override double ServerTime => Network.Clock.Time;

    /// <summary>During a long frame the host sends as little as without a line.</summary>
    public override double HostSilence => Math.Max(Wire.Silence, Network.Clock.RealDelta);

    protected override bool IsWaiting
    {
        get
        {
            foreach (var guest in _guests)
            {
                if (guest.Connection.Waiting > 0)
                    return true;
            }

            return false;
        }
    }

    /// <summary>Much longer, and a host whose own line is out would take the others for gone, and win.</summary>
    private double MostSilence => Connection.DeadAfter + Math.Max(0, Network.SecondsToReturn - SlowFrames);

    private ushort GameClock => Connection.Milliseconds(ServerTime);

    public override void Begin()
    {
        var request = new JoinRequest(NetworkWorld.HostId, Network.JoinData, static _ => true);
        if (Network.Decide(request) is { } reason)
        {
            Network.Lose(reason);
            return;
        }

        Clients.Add(NetworkWorld.HostId);
        Network.RaiseStarted();
        if (!IsClosing)
            Network.RaiseConnected(NetworkWorld.HostId);
    }

    public override void Send()
    {
        foreach (var guest in _guests)
            Send(guest);
    }

    public override void SendNews()
    {
        foreach (var guest in _guests)
        {
            if (guest.Connection.HasNews)
                guest.Connection.SendNews(Wire, Now, GameClock);
        }
    }

    public override void Post(ReadOnlySpan<byte> message, ulong to, ulong except)
    {
        foreach (var guest in _guests)
        {
            if (guest.Id == to || (to == NetworkWorld.Everybody && guest.IsApproved && guest.Id != except))
                guest.Connection.Post(message);
        }
    }

    public override double RoundTripOf(ulong id) => GuestOf(id)?.Connection.RoundTrip ?? -1;

    public void LetGo(ulong id, string reason)
    {
        if (GuestOf(id) is { IsLeaving: false } guest)
            Refuse(guest, reason);
    }

    public override void Dispose()
    {
        foreach (var guest in _guests)
            guest.Connection.Dispose();
        base.Dispose();
    }

    protected override void Take(ReadOnlySpan<byte> datagram)
    {
        if (LineSeal.LineOf(datagram) is not { } line || line == 0)
            return;
        if (!_byLine.TryGetValue(line, out var guest))
        {
            Welcome(datagram, line);
            return;
        }

        if (guest.Connection.Receive(datagram, Now, GameClock, out var poses) && guest.IsApproved && !IsClosing)
            Network.TakePoses(poses, guest.Id);
    }

    protected override void Advance()
    {
        if (!IsClosing && Wire.Silence > MostSilence)
        {
            if (!Wire.HasFailed)
                Network.RaiseFailed();
            Network.Lose("");
            return;
        }

        // While the host heard nothing, its clients' silence doesn't count.
        if (HostSilence > NetworkWorld.UsualSilence)
            _deafUntil = Now;
        foreach (var guest in _guests)
        {
            while (!IsClosing && !guest.IsLeaving && guest.Connection.In.TryRead(out var message))
            {
                if (message.Length > MostMessageBytes || !guest.Messages.Take(Now))
                {
                    Network.Log.Warning($"Client {guest.Id} sends too much, and is let go.");
                    Refuse(guest, "flood");
                    break;
                }

                Message.Feed(message, isFromClient: true);
                Network.Log.Guard((Session: this, guest), static read =>
                    read.Session.Handle((MessageKind)read.Session.Message.Read<byte>(), read.guest));
            }

            if (guest.Connection.Waiting > MostUnconfirmed || Now - Math.Max(guest.Connection.HeardAt, _deafUntil) > Connection.DeadAfter)
                Remove(guest);
            else if (guest.IsLeaving && (guest.Connection.Waiting == 0 || Now - guest.LeavingAt > MostClosing))
                Remove(guest);
        }
    }

    private Guest? GuestOf(ulong id) => id <= ushort.MaxValue ? _byLine.GetValueOrDefault((ushort)id) : null;

    private void Send(Guest guest) => guest.Connection.Send(Wire, Now, GameClock, guest.IsApproved ? Network.PosesFor(guest.Id) : []);

    /// <summary>The first authentic datagram of a new line opens it; one that has ended never comes back.</summary>
    private void Welcome(ReadOnlySpan<byte> datagram, ushort line)
    {
        // What has waited while the host hung may be from somebody who has given up. Whoever hasn't says it again with his next tick.
        if (HostSilence > NetworkWorld.UsualSilence)
            return;
        if (IsClosing || _endedLines.Contains(line) || !_newLines.Take(Now))
            return;

        var connection = new Connection(LineKeys.KeyOf(access.Key, line), line, isHost: true, Now);
        if (!connection.Receive(datagram, Now, GameClock, out _))
        {
            connection.Dispose();
            return;
        }

        var guest = new Guest(connection);
        _byLine.Add(line, guest);
        _guests.Add(guest);
    }

    private void Handle(MessageKind kind, Guest guest)
    {
        if (kind == MessageKind.Leave)
        {
            Send(guest);
            Remove(guest, hasLeft: true);
        }
        else if (guest.IsApproved)
        {
            Network.Take(kind, Message, guest.Id);
        }
        else if (kind == MessageKind.Join)
        {
            Decide(guest);
        }
    }

    private void Decide(Guest guest)
    {
        var proof = Message.Take(LineKeys.Length).ToArray();
        var data = Message.Take(Message.Left).ToArray();
        var request = new JoinRequest(guest.Id, data, id => id != "" && IsProven(guest.Connection.Line, id, proof));
        if (Network.Decide(request) is { } reason)
        {
            Refuse(guest, reason);
            return;
        }

        // First the others get what is pending: the newcomer gets it as part of the objects' state.
        Network.Flush();
        guest.IsApproved = true;
        Clients.Add(guest.Id);
        Network.Introduce(guest.Id);
        Network.RaiseConnected(guest.Id);
    }

    private bool IsProven(ushort line, string playerId, byte[] proof) =>
        CryptographicOperations.FixedTimeEquals(LineKeys.ProofOf(access.Key, line, playerId), proof);

    private void Refuse(Guest guest, string reason)
    {
        Network.PostLeave(reason, guest.Id);
        guest.LeavingAt = Now;
        Part(guest);
    }

    private void Remove(Guest guest, bool hasLeft = false)
    {
        if (!_guests.Contains(guest))
            return;

        guest.LeavingAt = Now;
        _guests.Remove(guest);
        _byLine.Remove(guest.Connection.Line);
        _endedLines.Add(guest.Connection.Line);
        Part(guest, hasLeft);
        guest.Connection.Dispose();
    }

    /// <summary>The guest is no longer in the match, though the line may still be open.</summary>
    private void Part(Guest guest, bool hasLeft = false)
    {
        if (!guest.IsApproved || IsClosing)
            return;

        guest.IsApproved = false;
        Clients.Remove(guest.Id);
        Network.DespawnAllOf(guest.Id, hasLeft);
        Network.RaiseDisconnected(guest.Id);
    }

    private sealed class Guest(Connection connection)
    {
        private const int MostMessages = 300;
        private const double MessageSeconds = 10;

        public Connection Connection => connection;

        public ulong Id => connection.Line;

        public bool IsApproved { get; set; }

        public double LeavingAt { get; set; } = double.PositiveInfinity;

        public bool IsLeaving => double.IsFinite(LeavingAt);

        public Allowance Messages = new(MostMessages, MessageSeconds);
    }
}
