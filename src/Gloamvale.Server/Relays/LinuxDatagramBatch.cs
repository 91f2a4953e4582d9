using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace Gloamvale.Server.Relays;

/// <summary>Asks the system twice for as many datagrams as are waiting, in place of twice for each.</summary>
internal sealed unsafe class LinuxDatagramBatch : DatagramBatch
{
    private const int Most = 64;
    private const int AddressRoom = 28;
    private const int WaitForOne = 0x10000;

    private readonly SafeHandle _socket;
    private readonly SocketAddress[] _from = new SocketAddress[Most];
    private readonly List<Array> _memory = [];
    private readonly Message* _incoming;
    private readonly Message* _outgoing;
    private int _received = Most;
    private int _answers;

    public LinuxDatagramBatch(Socket socket) : base(socket)
    {
        _socket = socket.SafeHandle;
        var datagrams = Allocate<byte>(Most * Room);
        var addresses = Allocate<byte>(2 * Most * AddressRoom);
        var pieces = Allocate<Piece>(2 * Most);
        _incoming = Allocate<Message>(2 * Most);
        _outgoing = _incoming + Most;
        for (var i = 0; i < 2 * Most; i++)
        {
            pieces[i].Start = datagrams + i % Most * Room;
            _incoming[i].Address = addresses + i * AddressRoom;
            _incoming[i].Piece = pieces + i;
            _incoming[i].PieceCount = 1;
        }
        for (var i = 0; i < Most; i++)
            _from[i] = new SocketAddress(socket.AddressFamily);
    }

    public override int Receive()
    {
        _answers = 0;
        for (var i = 0; i < _received; i++)
            (_incoming[i].AddressLength, _incoming[i].Piece->Length) = (AddressRoom, Room);
        return _received = ReceiveMany(_socket, _incoming, Most, WaitForOne, 0);
    }

    public override Span<byte> Read(int index, out int length, out SocketAddress from)
    {
        ref var message = ref _incoming[index];
        (length, from) = (message.Length, _from[index]);
        from.Size = message.AddressLength;
        new Span<byte>(message.Address, message.AddressLength).CopyTo(from.Buffer.Span);
        return new Span<byte>(message.Piece->Start, Room);
    }

    public override void Answer(int index, int length, SocketAddress to)
    {
        if (length == 0)
            return;
        ref var message = ref _outgoing[_answers++];
        message.Piece->Start = _incoming[index].Piece->Start;
        (message.Piece->Length, message.AddressLength) = (length, to.Size);
        to.Buffer.Span[..to.Size].CopyTo(new Span<byte>(message.Address, AddressRoom));
    }

    public override void Send()
    {
        // One that can't be sent ends the call, and must not hold up the others.
        for (var sent = 0; sent < _answers;)
            sent += Math.Max(1, SendMany(_socket, _outgoing + sent, _answers - sent, 0));
    }

    /// <summary>Stays where it is.</summary>
    private T* Allocate<T>(int count) where T : unmanaged
    {
        var array = GC.AllocateArray<T>(count, pinned: true);
        _memory.Add(array);
        return (T*)Marshal.UnsafeAddrOfPinnedArrayElement(array, 0);
    }

    [DllImport("libc", EntryPoint = "recvmmsg")]
    private static extern int ReceiveMany(SafeHandle socket, Message* messages, int count, int flags, nint timeout);

    [DllImport("libc", EntryPoint = "sendmmsg")]
    private static extern int SendMany(SafeHandle socket, Message* messages, int count, int flags);

    /// <summary>The system's "iovec".</summary>
    private struct Piece
    {
        public byte* Start;
        public nint Length;
    }

    /// <summary>Its "mmsghdr".</summary>
    private struct Message
    {
        public byte* Address;
        public int AddressLength;
        public Piece* Piece;
        public nint PieceCount;
        public void* Control;
        public nint ControlLength;
        public nint Flags;
        public int Length;
    }
}
