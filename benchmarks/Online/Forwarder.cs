using System.Net;
using System.Net.Sockets;

namespace Gloamvale.Benchmarks.Online;

/// <summary>
/// Passes datagrams on between clients and a host on this machine, but delays them and loses some, for every transport alike.
/// Each client sends to a port of his own, and the host gets his datagrams from another one.
/// </summary>
internal sealed class Forwarder : IDisposable
{
    private const int LeastDelayMs = 72;
    private const int MostDelayMs = 78;
    private const float Loss = 0.05f;

    private readonly List<Link> _links = [];
    private readonly PriorityQueue<(Socket By, SocketAddress To, byte[] Bytes), long> _held = new();
    private readonly Random _random = new(1);
    private readonly Thread _thread;
    private volatile bool _isOver;

    /// <param name="hosts">Where each client's datagrams go.</param>
    public Forwarder(IEnumerable<IPEndPoint> hosts)
    {
        foreach (var host in hosts)
            _links.Add(new Link(Open(), Open(), host.Serialize()));
        _thread = new Thread(Run) { IsBackground = true, Priority = ThreadPriority.Highest };
        _thread.Start();
    }

    /// <summary>Where the client with this number sends to.</summary>
    public IPEndPoint FrontOf(int client) => (IPEndPoint)_links[client].Front.LocalEndPoint!;

    /// <summary>How many bytes were sent to the client so far.</summary>
    public long BytesDown(int client) => Interlocked.Read(ref _links[client].Down);

    /// <summary>How many bytes the client has sent so far.</summary>
    public long BytesUp(int client) => Interlocked.Read(ref _links[client].Up);

    public void Dispose()
    {
        _isOver = true;
        _thread.Join();
        foreach (var link in _links)
        {
            link.Front.Dispose();
            link.Back.Dispose();
        }
    }

    private static Socket Open()
    {
        var socket =
            new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { Blocking = false, ReceiveBufferSize = 1 << 20 };
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return socket;
    }

    private void Run()
    {
        var buffer = new byte[2048];
        while (!_isOver)
        {
            foreach (var link in _links)
            {
                while (link.Front.Available > 0)
                {
                    var length = link.Front.ReceiveFrom(buffer, SocketFlags.None, link.Client);
                    Interlocked.Add(ref link.Up, length);
                    Hold(link.Back, link.Host, buffer.AsSpan(0, length));
                }

                while (link.Back.Available > 0)
                {
                    var length = link.Back.ReceiveFrom(buffer, SocketFlags.None, new SocketAddress(AddressFamily.InterNetwork));
                    Interlocked.Add(ref link.Down, length);
                    Hold(link.Front, link.Client, buffer.AsSpan(0, length));
                }
            }

            while (_held.TryPeek(out var next, out var due) && due <= Environment.TickCount64)
            {
                _held.Dequeue();
                next.By.SendTo(next.Bytes, SocketFlags.None, next.To);
            }

            Thread.Sleep(1);
        }
    }

    private void Hold(Socket by, SocketAddress to, ReadOnlySpan<byte> datagram)
    {
        if (_random.NextSingle() >= Loss)
            _held.Enqueue((by, to, datagram.ToArray()), Environment.TickCount64 + _random.Next(LeastDelayMs, MostDelayMs + 1));
    }

    private sealed class Link(Socket front, Socket back, SocketAddress host)
    {
        public long Down;
        public long Up;

        public Socket Front => front;

        public Socket Back => back;

        public SocketAddress Host => host;

        public SocketAddress Client { get; } = new(AddressFamily.InterNetwork);
    }
}
