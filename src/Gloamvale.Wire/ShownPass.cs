using System.Security.Cryptography;

namespace Gloamvale.Wire;

/// <summary>
/// How a player shows his pass. Its signature stays with him: what travels in its place is a proof made of it and the relay's cookie, and
/// no good from another address. So nobody who overhears it gets the line.
/// </summary>
public static class ShownPass
{
    public const int CookieLength = 8;
    public const int SignatureLength = 16;

    /// <param name="pass">With its signature.</param>
    /// <param name="cookie">Zeros at first.</param>
    /// <returns>The whole datagram.</returns>
    public static byte[] With(ReadOnlySpan<byte> pass, ReadOnlySpan<byte> cookie)
    {
        byte[] datagram = [(byte)DatagramKind.Pass, .. pass, .. cookie];
        Sign(pass[^SignatureLength..], cookie, datagram.AsSpan(1 + pass.Length - SignatureLength, SignatureLength));
        return datagram;
    }

    /// <summary>The beginning of an HMAC-SHA256.</summary>
    public static void Sign(ReadOnlySpan<byte> key, ReadOnlySpan<byte> signed, Span<byte> signature)
    {
        Span<byte> full = stackalloc byte[HMACSHA256.HashSizeInBytes];
        HMACSHA256.HashData(key, signed, full);
        full[..signature.Length].CopyTo(signature);
    }
}
