using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Gloamvale.Wire;

namespace Gloamvale.Server.Relays;

/// <summary>By this a relay knows a player without asking anybody; its bytes are described at <see cref="Wire.DatagramKind"/>.</summary>
/// <param name="Line">0 is the host's.</param>
/// <param name="ValidUntil">In Unix seconds.</param>
/// <param name="Places">How many lines the match may have at once, besides the host's.</param>
/// <param name="Player">Who it is for, by <see cref="PlayerOf"/>; 0 where an older server has made it.</param>
public readonly record struct RelayPass(ulong Allocation, ushort Line, long ValidUntil, byte Places, uint Player = 0)
{
    public const int Length = SignedLength + ShownPass.SignatureLength;

    private const int SignedLength = 19;

    public static ulong AllocationOf(Guid id) => BinaryPrimitives.ReadUInt64LittleEndian(id.ToByteArray());

    /// <returns>The first 18 letters of the id in the database. A pass holds no more of it.</returns>
    public static string IdOf(ulong allocation) => new Guid([.. BitConverter.GetBytes(allocation), .. new byte[8]]).ToString()[..18];

    /// <summary>
    /// Lets a relay tell players apart without knowing their ids. An older relay reads this as a part of the time, which mustn't be
    /// negative.
    /// </summary>
    public static uint PlayerOf(string id, ReadOnlySpan<byte> key) =>
        BinaryPrimitives.ReadUInt32LittleEndian(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(id))) >> 1;

    public byte[] Sign(ReadOnlySpan<byte> key)
    {
        var pass = new byte[Length];
        BinaryPrimitives.WriteUInt64LittleEndian(pass, Allocation);
        BinaryPrimitives.WriteUInt16LittleEndian(pass.AsSpan(8), Line);
        BinaryPrimitives.WriteUInt32LittleEndian(pass.AsSpan(10), (uint)ValidUntil);
        BinaryPrimitives.WriteUInt32LittleEndian(pass.AsSpan(14), Player);
        pass[18] = Places;
        ShownPass.Sign(key, pass.AsSpan(0, SignedLength), pass.AsSpan(SignedLength));
        return pass;
    }

    /// <summary>Reads what <see cref="ShownPass"/> makes, after the kind. False when it isn't its player who shows it.</summary>
    public static bool TryRead(ReadOnlySpan<byte> bytes, ReadOnlySpan<byte> key, out RelayPass pass)
    {
        Span<byte> signature = stackalloc byte[ShownPass.SignatureLength];
        Span<byte> proof = stackalloc byte[ShownPass.SignatureLength];
        ShownPass.Sign(key, bytes[..SignedLength], signature);
        ShownPass.Sign(signature, bytes[Length..], proof);
        pass = new RelayPass(
            BinaryPrimitives.ReadUInt64LittleEndian(bytes), BinaryPrimitives.ReadUInt16LittleEndian(bytes[8..]),
            BinaryPrimitives.ReadUInt32LittleEndian(bytes[10..]), bytes[18], BinaryPrimitives.ReadUInt32LittleEndian(bytes[14..]));

        // An older game sends the signature itself.
        var shown = bytes[SignedLength..Length];
        return CryptographicOperations.FixedTimeEquals(proof, shown) || CryptographicOperations.FixedTimeEquals(signature, shown);
    }
}
