using System.Security.Cryptography;

namespace Gloamvale.Game.Online.Cloud;

/// <summary>
/// Bytes that only the holders of a key can read or make: a version, a random nonce, the content under AES-GCM, and its tag.
/// </summary>
public static class SaveSeal
{
    public const int KeyLength = 32;

    private const byte Version = 1;
    private const int ContentAt = 1 + NonceLength;
    private const int NonceLength = 12;
    private const int TagLength = 16;

    public static byte[] Close(byte[] key, ReadOnlySpan<byte> content)
    {
        var bytes = new byte[ContentAt + content.Length + TagLength];
        bytes[0] = Version;
        var nonce = bytes.AsSpan(1, NonceLength);
        RandomNumberGenerator.Fill(nonce);
        using var cipher = new AesGcm(key, TagLength);
        cipher.Encrypt(nonce, content, bytes.AsSpan(ContentAt, content.Length), bytes.AsSpan(bytes.Length - TagLength), bytes.AsSpan(0, 1));
        return bytes;
    }

    /// <exception cref="InvalidDataException">It was sealed with another key, or changed since.</exception>
    public static byte[] Open(byte[] key, ReadOnlySpan<byte> bytes)
    {
        if (bytes.Length < ContentAt + TagLength || bytes[0] != Version)
            throw new InvalidDataException("It has no seal that is known.");

        var content = new byte[bytes.Length - ContentAt - TagLength];
        using var cipher = new AesGcm(key, TagLength);
        try
        {
            cipher.Decrypt(bytes[1..ContentAt], bytes.Slice(ContentAt, content.Length), bytes[^TagLength..], content, bytes[..1]);
        }
        catch (AuthenticationTagMismatchException error)
        {
            throw new InvalidDataException("It was not sealed with this player's key.", error);
        }

        return content;
    }
}
