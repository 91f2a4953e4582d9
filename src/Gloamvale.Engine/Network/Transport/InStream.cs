using System.Buffers.Binary;

namespace Gloamvale.Engine.Network.Transport;

/// <summary>Puts the pieces of the other side's stream together again, and gives its messages in order.</summary>
internal sealed class InStream
{
    private const int Room = 2 * OutStream.MostAhead;
    private const int MostIslands = 64;

    // What came after a gap, by its place in the buffer.
    private readonly List<(int From, int To)> _islands = [];
    private byte[] _bytes = new byte[1024];
    private uint _first;
    private int _read;
    private int _whole;

    /// <summary>Up to where nothing is missing.</summary>
    public uint End => _first + (uint)_whole;

    public void Add(uint offset, ReadOnlySpan<byte> piece)
    {
        long from = (int)(offset - _first);
        var to = from + piece.Length;
        if (to <= _whole || to > Room || (from > _whole && _islands.Count == MostIslands))
            return;

        var known = (int)Math.Max(_whole - from, 0);
        var start = (int)from + known;
        if (to > _bytes.Length)
            Array.Resize(ref _bytes, (int)Math.Max(to, 2 * _bytes.Length));
        piece[known..].CopyTo(_bytes.AsSpan(start));
        _islands.Add((start, (int)to));
        while (_islands.FindIndex(island => island.From <= _whole) is >= 0 and var reached)
        {
            _whole = Math.Max(_whole, _islands[reached].To);
            _islands.RemoveAt(reached);
        }
    }

    /// <summary>The next whole message, valid until the next call of any method here.</summary>
    public bool TryRead(out ReadOnlySpan<byte> message)
    {
        var whole = _bytes.AsSpan(_read, _whole - _read);
        if (whole.Length >= 2 && BinaryPrimitives.ReadUInt16LittleEndian(whole) is var length && whole.Length >= 2 + length)
        {
            message = whole.Slice(2, length);
            _read += 2 + length;
            return true;
        }

        message = default;
        Forget();
        return false;
    }

    private void Forget()
    {
        if (_read == 0)
            return;

        var end = _islands.Count == 0 ? _whole : _islands.Max(static island => island.To);
        _bytes.AsSpan(_read, end - _read).CopyTo(_bytes);
        for (var i = 0; i < _islands.Count; i++)
            _islands[i] = (_islands[i].From - _read, _islands[i].To - _read);
        (_first, _whole, _read) = (_first + (uint)_read, _whole - _read, 0);
    }
}
