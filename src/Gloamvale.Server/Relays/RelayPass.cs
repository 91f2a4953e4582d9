using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Gloamvale.Server.Relays;

/// <summary>By this a relay knows a player without asking anybody; its bytes are described at <see cref="Wire.DatagramKind"/>.</summary>
/// <param name="Line">0 is the host's.</param>
/// <param name="Places">How many lines the match may have at once, besides the host's.</param>
public readonly record struct RelayPass(ulong Allocation, ushort Line, long ValidUntil, byte Places)
{
    public const int Length = SignedLength + SignatureLength;

    private const int SignedLength = 19;
    private const int SignatureLength = 16;

    public static ulong AllocationOf(Guid id) => BinaryPrimitives.ReadUInt64LittleEndian(id.ToByteArray());

    public byte[] Sign(ReadOnlySpan<byte> key)
    {
        var pass = new byte[Length];
        BinaryPrimitives.WriteUInt64LittleEndian(pass, Allocation);
        BinaryPrimitives.WriteUInt16LittleEndian(pass.AsSpan(8), Line);
        BinaryPrimitives.WriteInt64LittleEndian(pass.AsSpan(10), ValidUntil);
        pass[18] = Places;
        Sign(key, pass.AsSpan(0, SignedLength), pass.AsSpan(SignedLength));
        return pass;
    }

    public static bool TryRead(ReadOnlySpan<byte> bytes, ReadOnlySpan<byte> key, out RelayPass pass)
    {
        Span<byte> signature = stackalloc byte[SignatureLength];
        Sign(key, bytes[..SignedLength], signature);
        pass = new RelayPass(
            BinaryPrimitives.ReadUInt64LittleEndian(bytes), BinaryPrimitives.ReadUInt16LittleEndian(bytes[8..]),
            BinaryPrimitives.ReadInt64LittleEndian(bytes[10..]), bytes[18]);
        return CryptographicOperations.FixedTimeEquals(signature, bytes.Slice(SignedLength, SignatureLength));
    }

    private static void Sign(ReadOnlySpan<byte> key, ReadOnlySpan<byte> signed, Span<byte> signature)
    {
        Span<byte> full = stackalloc byte[HMACSHA256.HashSizeInBytes];
        HMACSHA256.HashData(key, signed, full);
        full[..SignatureLength].CopyTo(signature);
    }
}
