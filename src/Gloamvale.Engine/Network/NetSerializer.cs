using System.Runtime.CompilerServices;

namespace Gloamvale.Engine.Network;

/// <summary>
/// Writes values one after the other without padding, or reads them back. Numbers keep their own size, little-endian;
/// a truth value is one byte, a text its length in one byte and its UTF-8. Reading past the end gives zeros and <see cref="HasFailed"/>.
/// </summary>
public sealed class NetSerializer
{
    private byte[] _bytes;
    private int _end;
    private bool _isFromClient;

    /// <summary>Writes.</summary>
    public NetSerializer() => _bytes = new byte[256];

    /// <summary>Reads.</summary>
    public NetSerializer(byte[] bytes)
    {
        _bytes = bytes;
        _end = bytes.Length;
        IsReading = true;
    }

    public bool IsReading { get; }

    public int Position { get; private set; }

    /// <summary>The bytes were too few.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>A value was read that its type shouldn't have: a number that is none, or an undefined enumeration value.</summary>
    public bool HasOddValue { get; private set; }

    public ReadOnlySpan<byte> Written => _bytes.AsSpan(0, Position);

    /// <summary>Takes the names and types of the values instead of their bytes.</summary>
    internal List<string>? Notes { get; init; }

    internal int Left => _end - Position;

    /// <summary>All was read, nothing was missing, and a client sent no odd value.</summary>
    internal bool IsSoundAndRead => !HasFailed && Left == 0 && !(HasOddValue && _isFromClient);

    public static byte[] ToBytes<T>(T value)
    {
        var fields = new NetSerializer();
        fields.Value(ref value);
        return fields.Written.ToArray();
    }

    /// <summary>False when the bytes are too few or too many, or hold what the type doesn't have.</summary>
    public static bool TryRead<T>(byte[] bytes, out T value)
    {
        var fields = new NetSerializer(bytes);
        value = default!;
        fields.Value(ref value);
        return fields is { HasFailed: false, HasOddValue: false, Left: 0 };
    }

    /// <summary>Numbers, truth values, enumerations, vectors, rotations, texts and <see cref="INetRecord"/>s.</summary>
    public void Value<T>(ref T value, [CallerArgumentExpression(nameof(value))] string name = "")
    {
        if (Notes is null)
            NetForm<T>.Instance.Travel(this, ref value);
        else
            Notes.Add($"{name} {NetProtocol.TextOf(typeof(T))}");
    }

    public void Value<T>(T value) => Value(ref value);

    public T Read<T>()
    {
        T value = default!;
        Value(ref value);
        return value;
    }

    internal void MarkOdd() => HasOddValue = true;

    /// <summary>The next bytes, to be written or read; empty when there aren't as many to read.</summary>
    internal Span<byte> Take(int count)
    {
        if (IsReading && count > Left)
        {
            HasFailed = true;
            Position = _end;
            return [];
        }

        if (!IsReading && Position + count > _bytes.Length)
            Array.Resize(ref _bytes, Math.Max(2 * _bytes.Length, Position + count));
        Position += count;
        return _bytes.AsSpan(Position - count, count);
    }

    /// <summary>Begins anew, so that one object serves for all messages.</summary>
    internal void Rewind()
    {
        Position = 0;
        (HasFailed, HasOddValue) = (false, false);
    }

    /// <summary>Reads these bytes next.</summary>
    internal void Feed(ReadOnlySpan<byte> bytes, bool isFromClient)
    {
        Rewind();
        _isFromClient = isFromClient;
        if (bytes.Length > _bytes.Length)
            _bytes = new byte[Math.Max(2 * _bytes.Length, bytes.Length)];
        bytes.CopyTo(_bytes);
        _end = bytes.Length;
    }
}
