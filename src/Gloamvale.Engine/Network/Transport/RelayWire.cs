using System.Net;
using System.Net.Sockets;
using Gloamvale.Wire;

namespace Gloamvale.Engine.Network.Transport;

/// <summary>A socket to the relay. Every second it shows its pass, and brings back the cookie that proves its address.</summary>
public sealed class RelayWire : IDatagramWire
{
    private const double PassEvery = 1;

    // On the way in, a lost datagram would otherwise cost a second.
    private const double FirstPassesEvery = 0.2;

    /// <summary>A frame that took longer says nothing about the line.</summary>
    private const double LongestWait = 0.25;

    private readonly IPEndPoint _relay;
    private readonly byte[] _pass;
    private Socket _socket;
    private byte[] _shown;
    private double _nextPass = double.NegativeInfinity;
    private double _updatedAt;

    /// <summary>When the relay last took the cookie that is shown.</summary>
    private double? _welcomedAt;

    public RelayWire(RelayAccess access)
    {
        _pass = access.Pass;
        _shown = ShownPass.With(_pass, new byte[ShownPass.CookieLength]);
        _relay = access.Relay;
        _socket = Connect();
    }

    public bool IsHostSilent { get; private set; }

    public double Silence { get; private set; }

    public bool HasFailed { get; private set; }

    public void Update(double now)
    {
        Silence += Math.Min(now - _updatedAt, LongestWait);
        _updatedAt = now;
        if (now < _nextPass)
            return;

        _nextPass = now + (_welcomedAt is null ? FirstPassesEvery : PassEvery);
        SendPass();
    }

    public void Send(ReadOnlySpan<byte> datagram) => _socket.Send(datagram, SocketFlags.None, out _);

    public int Receive(Span<byte> buffer)
    {
        while (true)
        {
            var length = _socket.Receive(buffer, SocketFlags.None, out var error);

            // A relay that is being restarted refuses for a moment.
            if (error is SocketError.ConnectionReset or SocketError.ConnectionRefused)
                continue;
            if (error != SocketError.Success)
                return 0;

            Silence = 0;
            if (length > 0 && buffer[0] == (byte)DatagramKind.Sealed)
                return length;
            Heed(buffer[..length]);
        }
    }

    public void Dispose() => _socket.Dispose();

    private void Heed(ReadOnlySpan<byte> answer)
    {
        if (answer.Length == 1 + ShownPass.CookieLength && answer[0] == (byte)DatagramKind.Cookie)
        {
            // While the relay takes ours, another is a thief's, who wants it signed.
            if (_updatedAt - _welcomedAt < 1.5 * PassEvery)
                return;
            _shown = ShownPass.With(_pass, answer[1..]);
            SendPass();
        }
        else if (answer.Length == 2 && answer[0] == (byte)DatagramKind.Status)
        {
            (IsHostSilent, _welcomedAt) = (answer[1] != 0, _updatedAt);
        }
    }

    private Socket Connect()
    {
        var socket = new Socket(_relay.AddressFamily, SocketType.Dgram, ProtocolType.Udp) { Blocking = false, ReceiveBufferSize = 1 << 18 };
        try
        {
            socket.Connect(_relay);
            return socket;
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }

    /// <summary>A socket keeps the address with which it was opened. When the computer has gone into another network, that leads nowhere.</summary>
    private void FollowAddress()
    {
        try
        {
            var next = Connect();
            var hasMoved = !((IPEndPoint)next.LocalEndPoint!).Address.Equals(((IPEndPoint)_socket.LocalEndPoint!).Address);
            (hasMoved ? _socket : next).Dispose();
            _socket = hasMoved ? next : _socket;
        }
        catch (SocketException)
        {
            // It isn't in any network yet.
        }
    }

    private void SendPass()
    {
        if (Silence > PassEvery)
            FollowAddress();
        _socket.Send(_shown, SocketFlags.None, out var error);
        HasFailed =
            error is not (SocketError.Success or SocketError.WouldBlock or SocketError.ConnectionReset or SocketError.ConnectionRefused);
    }
}
