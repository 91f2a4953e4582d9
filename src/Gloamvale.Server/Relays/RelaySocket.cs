using System.Net;
using System.Net.Sockets;

namespace Gloamvale.Server.Relays;

/// <summary>A port and the thread that serves it: a blocking call costs less for each datagram than waking a task.</summary>
public sealed class RelaySocket : IDisposable
{
    private const int BufferSize = 4 * 1024 * 1024;

    private readonly Socket _socket;
    private Thread? _thread;
    private volatile bool _isClosed;

    /// <exception cref="SocketException">Somebody else has the port.</exception>
    public RelaySocket(bool forEverybody, int port)
    {
        var any = Socket.OSSupportsIPv6 ? IPAddress.IPv6Any : IPAddress.Any;
        var address = forEverybody ? any : IPAddress.Loopback;
        _socket = new Socket(address.AddressFamily, SocketType.Dgram, ProtocolType.Udp)
        {
            ExclusiveAddressUse = true,
            ReceiveBufferSize = BufferSize,
            SendBufferSize = BufferSize,
        };
        if (address.AddressFamily == AddressFamily.InterNetworkV6)
            _socket.DualMode = true;
        _socket.Bind(new IPEndPoint(address, port));
        Port = ((IPEndPoint)_socket.LocalEndPoint!).Port;
    }

    public int Port { get; }

    public RelaySwitch? Switch { get; private set; }

    public void Start(RelaySwitch relay)
    {
        Switch = relay;
        _thread = new Thread(() => Serve(relay)) { Name = $"Relay {Port}", IsBackground = true };
        _thread.Start();
    }

    public void Dispose()
    {
        _isClosed = true;
        _socket.Dispose();
        _thread?.Join();
    }

    private void Serve(RelaySwitch relay)
    {
        var buffer = new byte[2 * RelaySwitch.MaxLength];
        var from = new SocketAddress(_socket.AddressFamily);
        while (!_isClosed)
        {
            try
            {
                var length = _socket.ReceiveFrom(buffer, SocketFlags.None, from);
                SocketAddress to;
                lock (relay)
                    length = relay.Handle(buffer, length, from, out to);
                if (length > 0)
                    _socket.SendTo(buffer.AsSpan(0, length), SocketFlags.None, to);
            }
            catch (Exception failure) when (failure is SocketException or ObjectDisposedException)
            {
                // Some systems report here that a player's port is closed, or that a datagram was too long.
            }
        }
    }
}
