using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Gloamvale.Wire;

/// <summary>Seals and opens the datagrams of one line at one of its two ends. Allocates nothing, except to refuse a forged one.</summary>
public sealed class LineSeal : IDisposable
{
    public const int HeaderBytes = 7;
    public const int TagBytes = 16;

    private readonly ushort _line;
    private readonly AesGcm _outgoing;
    private readonly AesGcm _incoming;
    private uint _sent;
    private uint _latest;
    private ulong _seen;

    public LineSeal(ReadOnlySpan<byte> lineKey, ushort line, bool isHost)
    {
        _line = line;
        _outgoing = Direction(lineKey, fromHost: isHost);
        _incoming = Direction(lineKey, fromHost: !isHost);
    }

    /// <summary>The line that a datagram claims to belong to; null for one that isn't sealed.</summary>
    public static ushort? LineOf(ReadOnlySpan<byte> datagram) =>
        datagram.Length >= HeaderBytes + TagBytes && datagram[0] == (byte)DatagramKind.Sealed
            ? BinaryPrimitives.ReadUInt16LittleEndian(datagram[1..])
            : null;

    /// <summary>Writes the sealed content, and returns the length of the datagram.</summary>
    public int Seal(ReadOnlySpan<byte> content, Span<byte> datagram)
    {
        var length = HeaderBytes + content.Length + TagBytes;
        datagram[0] = (byte)DatagramKind.Sealed;
        BinaryPrimitives.WriteUInt16LittleEndian(datagram[1..], _line);
        BinaryPrimitives.WriteUInt32LittleEndian(datagram[3..], checked(++_sent));

        Span<byte> nonce = stackalloc byte[12];
        datagram[3..HeaderBytes].CopyTo(nonce);
        _outgoing.Encrypt(nonce, content, datagram.Slice(HeaderBytes, content.Length),
            datagram[(length - TagBytes)..length], datagram[..HeaderBytes]);
        return length;
    }

    /// <summary>Returns the length of the content, or -1 when the datagram isn't from the other end or has come before.</summary>
    public int Open(ReadOnlySpan<byte> datagram, Span<byte> content)
    {
        if (LineOf(datagram) != _line)
            return -1;

        var counter = BinaryPrimitives.ReadUInt32LittleEndian(datagram[3..]);
        if (HasCome(counter))
            return -1;

        var length = datagram.Length - HeaderBytes - TagBytes;
        Span<byte> nonce = stackalloc byte[12];
        datagram[3..HeaderBytes].CopyTo(nonce);
        try
        {
            _incoming.Decrypt(nonce, datagram.Slice(HeaderBytes, length),
                datagram[^TagBytes..], content[..length], datagram[..HeaderBytes]);
        }
        catch (AuthenticationTagMismatchException)
        {
            return -1;
        }

        Remember(counter);
        return length;
    }

    public void Dispose()
    {
        _outgoing.Dispose();
        _incoming.Dispose();
    }

    private static AesGcm Direction(ReadOnlySpan<byte> lineKey, bool fromHost)
    {
        Span<byte> key = stackalloc byte[LineKeys.Length];
        HKDF.DeriveKey(HashAlgorithmName.SHA256, lineKey, key, salt: [], fromHost ? "from host"u8 : "to host"u8);
        return new AesGcm(key, TagBytes);
    }

    // Bit n stands for the counter n below the latest. What is older than 64 is refused unseen.
    private bool HasCome(uint counter) =>
        counter == 0 || (counter <= _latest && (_latest - counter >= 64 || (_seen >> (int)(_latest - counter) & 1) != 0));

    private void Remember(uint counter)
    {
        if (counter > _latest)
        {
            _seen = counter - _latest < 64 ? _seen << (int)(counter - _latest) : 0;
            _latest = counter;
        }

        _seen |= 1UL << (int)(_latest - counter);
    }
}
