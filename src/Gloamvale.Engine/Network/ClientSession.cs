using Gloamvale.Engine.Network.Transport;
using Gloamvale.Wire;

namespace Gloamvale.Engine.Network;

/// <summary>The one line of a client, to its host.</summary>
internal sealed class ClientSession(NetworkWorld network, IDatagramWire wire, RelayAccess access) : Session(network, wire, access.Line)
{
    /// <summary>The host may still be building its scene, as long as it is there.</summary>
    private const double MostJoining = 10;

    /// <summary>While joining, a host whom the relay misses too is given up sooner.</summary>
    private const double MostJoiningNobody = 4;

    /// <summary>Waited longer than the server does, so that its result is there once the host is given up.</summary>
    private const double SecondsToBeTold = 3;

    /// <summary>
    /// What a frame reads; the rest waits, also at the host's. An object costs as much as many values, and no host may hold up the frames.
    /// </summary>
    private const int MostWorkAFrame = 600;

    private const int WorkOfSpawn = 60;

    /// <summary>If the host is silent for longer, its clock is stopped here until it is heard again: its game may hang.</summary>
    private const double MostGuessed = NetworkWorld.UsualSilence + 0.5;

    private readonly Connection _host = new(access.Key, access.Line, isHost: false, network.Clock.RealTime);
    private readonly HostClock _clock = new();
    private double _missedUntil;
    private bool _isApproved;
    private bool _isConnected;
    private bool _isLost;

    public override bool IsConnected => _isConnected;

    public override double ServerTime => _clock.Time;

    public override double HostSilence => _isApproved ? Now - _host.HeardAt : 0;

    protected override bool IsWaiting => _host.Waiting > 0;

    /// <summary>Once the match is common, a host whom the relay misses too has as long to come back as a guest.</summary>
    private double Patience => (_isApproved, Wire.IsHostSilent) switch
    {
        (true, true) => Network.SecondsToReturn + SecondsToBeTold,
        (true, false) => Connection.DeadAfter,
        (false, true) => MostJoiningNobody,
        (false, false) => MostJoining,
    };

    /// <summary>The relay hears a host who is back a moment before this player does.</summary>
    private bool IsHostLost => Now - (Wire.IsHostSilent ? _host.HeardAt : Math.Max(_host.HeardAt, _missedUntil)) > Patience;

    private double OneWay => Math.Max(_host.RoundTrip, 0) / 2;

    public override void Begin() => Network.PostJoin(access.Proof);

    public override void Send() => _host.Send(Wire, Now, Connection.Milliseconds(Now), Network.PosesFor(NetworkWorld.HostId));

    public override void SendNews()
    {
        if (_host.HasNews)
            _host.SendNews(Wire, Now, Connection.Milliseconds(Now));
    }

    public override void Post(ReadOnlySpan<byte> message, ulong to, ulong except) => _host.Post(message);

    public override double RoundTripOf(ulong id) => id == NetworkWorld.HostId ? _host.RoundTrip : -1;

    public override void Dispose()
    {
        _host.Dispose();
        base.Dispose();
    }

    protected override void Take(ReadOnlySpan<byte> datagram)
    {
        if (!_host.Receive(datagram, Now, Connection.Milliseconds(Now), out var poses) || !_isApproved || IsClosing)
            return;

        _clock.Hear(_host.OtherClock, OneWay, Now);
        Network.TakePoses(poses, NetworkWorld.HostId);
    }

    protected override void Advance()
    {
        Network.IsHostMissed = Wire.IsHostSilent;
        if (Wire.IsHostSilent)
            _missedUntil = Now;
        if (_isApproved && HostSilence < MostGuessed)
            _clock.Advance(Network.Clock.RealDelta, Now);
        for (var work = 0; work < MostWorkAFrame && !IsClosing && !_isLost && _host.In.TryRead(out var message);)
        {
            work += message is [(byte)MessageKind.Spawn, ..] ? WorkOfSpawn : 1;
            Message.Feed(message, isFromClient: false);
            Network.Log.Guard(this, static self => self.Handle((MessageKind)self.Message.Read<byte>()));
        }

        if (!IsClosing && !_isLost && IsHostLost)
            Lose("");
    }

    private void Handle(MessageKind kind)
    {
        switch (kind)
        {
            case MessageKind.Approved:
                _isApproved = true;
                _clock.Begin(Message.Read<double>(), _host.OtherClock, OneWay, Now);
                break;
            case MessageKind.Connected:
                _isConnected = true;
                Clients.Add(LocalId);
                Network.RaiseConnected(LocalId);
                break;
            case MessageKind.Leave:
                // At once, so that the host needn't wait for the confirmation.
                Send();
                var reason = Message.Read<string>();
                Lose(reason, hasHostLeft: _isApproved && reason == "");
                break;
            default:
                Network.Take(kind, Message, NetworkWorld.HostId);
                break;
        }
    }

    private void Lose(string reason, bool hasHostLeft = false)
    {
        _isLost = true;
        Network.Lose(reason, hasHostLeft);
    }
}
