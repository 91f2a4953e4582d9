using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Gloamvale.Wire;

/// <summary>
/// What follows from the secret of a match, which only the service and the match's host know. A line is one join of one player;
/// no number is given twice in a match, so that no key ever seals two different datagrams with the same counter.
/// </summary>
public static class LineKeys
{
    public const int Length = 32;

    /// <summary>The key that a player's line is sealed with.</summary>
    public static byte[] KeyOf(ReadOnlySpan<byte> secret, ushort line)
    {
        var key = new byte[Length];
        HKDF.DeriveKey(HashAlgorithmName.SHA256, secret, key, salt: [], Info("line", line, ""));
        return key;
    }

    /// <summary>The service gives it to the player of a line, as a proof of the player's id for the host.</summary>
    public static byte[] ProofOf(ReadOnlySpan<byte> secret, ushort line, string playerId) =>
        HMACSHA256.HashData(secret, Info("player", line, playerId));

    private static byte[] Info(string use, ushort line, string text)
    {
        Span<byte> number = stackalloc byte[2];
        BinaryPrimitives.WriteUInt16LittleEndian(number, line);
        return [.. Encoding.UTF8.GetBytes(use), .. number, .. Encoding.UTF8.GetBytes(text)];
    }
}
