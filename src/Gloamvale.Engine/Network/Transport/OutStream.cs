using System.Buffers.Binary;

namespace Gloamvale.Engine.Network.Transport;

/// <summary>The messages that the other side hasn't confirmed yet. They are sent again and again until it has.</summary>
internal sealed class OutStream
{
    /// <summary>How far a message may be ahead of what is confirmed, which the other side must have room for.</summary>
    public const int MostAhead = 1 << 16;

    private byte[] _bytes = new byte[1024];
    private uint _first;
    private int _next;

    /// <summary>How many bytes are still to be confirmed.</summary>
    public int Waiting { get; private set; }

    /// <summary>How much of that is still to be sent for the first time, or once more in this round.</summary>
    public int Unsent => Math.Max(Math.Min(Waiting, MostAhead) - _next, 0);

    public void Append(ReadOnlySpan<byte> message)
    {
        var length = Waiting + 2 + message.Length;
        if (length > _bytes.Length)
            Array.Resize(ref _bytes, Math.Max(length, 2 * _bytes.Length));
        BinaryPrimitives.WriteUInt16LittleEndian(_bytes.AsSpan(Waiting), checked((ushort)message.Length));
        message.CopyTo(_bytes.AsSpan(Waiting + 2));
        Waiting = length;
    }

    /// <summary>Returns whether that was news.</summary>
    public bool Confirm(uint end)
    {
        var count = (int)(end - _first);
        if (count <= 0 || count > Waiting)
            return false;

        _bytes.AsSpan(count, Waiting - count).CopyTo(_bytes);
        Waiting -= count;
        _first = end;
        _next = Math.Max(_next - count, 0);
        return true;
    }

    public void BeginAgain() => _next = 0;

    /// <summary>Goes through all that waits, and then begins again from the front.</summary>
    public ReadOnlySpan<byte> Next(int room, out uint offset)
    {
        var end = Math.Min(Waiting, MostAhead);
        if (_next >= end)
            _next = 0;
        var chunk = _bytes.AsSpan(_next, Math.Min(room, end - _next));
        offset = _first + (uint)_next;
        _next += chunk.Length;
        return chunk;
    }
}
