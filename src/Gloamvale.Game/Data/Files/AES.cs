/*
 * Encrypts and decrypts byte arrays with AES in CBC mode and its default padding. Both directions
 * refuse a missing key or input, and the vector travels in front, so the key is all that the two
 * sides must share.
 */
using System.Security.Cryptography;

namespace Gloamvale.Game.Data.Files;

/// <summary>A protected value is a fresh initialisation vector followed by the ciphertext.</summary>
public static class AES
{
    private const int BlockSize = 16;

    public static byte[] EncryptAES128(byte[]? input, byte[]? key)
    {
        using var aes = CreateCipher(key);
        var iv = RandomNumberGenerator.GetBytes(BlockSize);
        return [.. iv, .. aes.EncryptCbc(Required(input, nameof(input)), iv)];
    }

    public static byte[] DecryptAES128(byte[]? input, byte[]? key)
    {
        using var aes = CreateCipher(key);
        var bytes = Required(input, nameof(input)).AsSpan();
        // Input shorter than the 16 bytes of the vector makes the slice throw before anything is
        // decrypted.
        return aes.DecryptCbc(bytes[BlockSize..], bytes[..BlockSize]);
    }

    private static Aes CreateCipher(byte[]? key)
    {
        var aes = Aes.Create();
        // The key's length picks the variant, whatever the method names say: 16 bytes give
        // AES-128, 32 give AES-256.
        aes.Key = Required(key, nameof(key));
        return aes;
    }

    /// <summary>
    /// An empty array counts as missing, so an empty text can't be encrypted.
    /// </summary>
    private static byte[] Required(byte[]? bytes, string name) => bytes is { Length: > 0 } ? bytes : throw new ArgumentNullException(name);
}
