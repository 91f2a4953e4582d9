using System.Net;
using System.Net.Sockets;

namespace Gloamvale.Server.Relays;

/// <summary>
/// Receives datagrams and sends each on, changed in place. This form takes one at a time, as every system can;
/// <see cref="LinuxDatagramBatch"/> takes what is there.
/// </summary>
internal class DatagramBatch(Socket socket)
{
    /// <summary>One more than may pass, so that a longer one shows.</summary>
    protected const int Room = RelaySwitch.MaxLength + 1;

    private readonly byte[] _datagram = new byte[Room];
    private readonly SocketAddress _from = new(socket.AddressFamily);
    private int _length;
    private SocketAddress? _to;

    public static DatagramBatch For(Socket socket) =>
        OperatingSystem.IsLinux() ? new LinuxDatagramBatch(socket) : new DatagramBatch(socket);

    /// <summary>Waits for the first one.</summary>
    /// <returns>How many have come.</returns>
    public virtual int Receive()
    {
        _length = socket.ReceiveFrom(_datagram, SocketFlags.None, _from);
        return 1;
    }

    public virtual Span<byte> Read(int index, out int length, out SocketAddress from)
    {
        (length, from) = (_length, _from);
        return _datagram;
    }

    /// <param name="length">0 when it goes nowhere.</param>
    public virtual void Answer(int index, int length, SocketAddress to) => (_length, _to) = (length, to);

    public virtual void Send()
    {
        if (_length > 0)
            socket.SendTo(_datagram.AsSpan(0, _length), SocketFlags.None, _to!);
    }
}
