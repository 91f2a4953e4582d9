using System.Buffers.Text;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Gloamvale.Server.Relays;

/// <summary>A port and the thread that serves it: a blocking call costs less for each datagram than waking a task.</summary>
public sealed class RelaySocket : IDisposable
{
    /// <summary>What waits while the thread is busy elsewhere. Linux gives no more than its "net.core.rmem_max".</summary>
    public const int BufferSize = 4 * 1024 * 1024;

    private readonly Socket _socket;
    private Thread? _thread;
    private SafeFileHandle? _schedule;
    private (long Time, long Worked) _measured;
    private uint _lost;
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

    /// <summary>
    /// How many datagrams the system has thrown away since the last call, because the thread came too late for them. Only Linux tells.
    /// </summary>
    public uint TakeLost()
    {
        const int SocketLevel = 1;
        const int MemoryInfo = 55;
        const int Drops = 8;
        if (!OperatingSystem.IsLinux())
            return 0;
        Span<uint> info = stackalloc uint[Drops + 1];
        _socket.GetRawSocketOption(SocketLevel, MemoryInfo, MemoryMarshal.AsBytes(info));
        var lost = info[Drops] - _lost;
        _lost = info[Drops];
        return lost;
    }

    /// <summary>How much of a core the thread has filled since the last call, from 0 to 1. Only Linux tells.</summary>
    public double TakeLoad()
    {
        Span<byte> text = stackalloc byte[64];
        if (_schedule is null || !Utf8Parser.TryParse(text[..RandomAccess.Read(_schedule, text, 0)], out long worked, out _))
            return 0;
        var (before, now) = (_measured, Stopwatch.GetTimestamp());
        _measured = (now, worked);
        return (worked - before.Worked) / Stopwatch.GetElapsedTime(before.Time, now).TotalNanoseconds;
    }

    public void Dispose()
    {
        _isClosed = true;
        _socket.Dispose();
        _thread?.Join();
        _schedule?.Dispose();
    }

    private void Serve(RelaySwitch relay)
    {
        const string OwnSchedule = "/proc/thread-self/schedstat";
        if (File.Exists(OwnSchedule))
            _schedule = File.OpenHandle(OwnSchedule);
        var batch = DatagramBatch.For(_socket);
        while (!_isClosed)
        {
            try
            {
                var count = batch.Receive();
                lock (relay)
                {
                    for (var i = 0; i < count; i++)
                    {
                        var datagram = batch.Read(i, out var length, out var from);
                        batch.Answer(i, relay.Handle(datagram, length, from, out var to), to);
                    }
                }
                batch.Send();
            }
            catch (Exception failure) when (failure is SocketException or ObjectDisposedException)
            {
                // Some systems report here that a player's port is closed, or that a datagram was too long.
            }
        }
    }
}
