/*
 * Converts records, or raw JSON when the type is unknown, to encrypted save files and back. Every
 * way in ends in EncryptAsync or DecryptAsync, which both work synchronously and take key and salt
 * from the protection provider. A file names its own kind of pass phrase, so reading doesn't
 * depend on which kind is in use for writing.
 */
using System.Security.Cryptography;
using System.Text;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Files;

/// <summary>A save file is the magic, one byte for the kind of pass phrase, and the record's JSON under AES-256-CBC.</summary>
public sealed class CipherDataParser(IDataProtectionProvider protection) : IDataParser, IRawDataParser
{
    // The format has no checksum, but a damaged cipher block decrypts to noise, and noise is hardly ever valid UTF-8.
    private static readonly UTF8Encoding StrictUtf8 = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    private static ReadOnlySpan<byte> MAGIC => "Vorn Group Data"u8;

    public byte[] Serialize(object record) =>
        EncryptAsync(Json.WriteBytes(record, record.GetType()), protection.GetPassPhraseType(record.GetType()));

    public object Deserialize(Type type, string path, byte[] cipherTextBytes) => Json.ReadStored(DecryptAsync(cipherTextBytes, path), type);

    public string ToJson(byte[] fileBytes, string path) => DecryptAsync(fileBytes, path);

    /// <summary>
    /// With no type to go by, object gets the ordinary choice: the user's pass phrase while a user
    /// id is set, otherwise the device's.
    /// </summary>
    public byte[] FromJson(string json) => EncryptAsync(Encoding.UTF8.GetBytes(json), protection.GetPassPhraseType(typeof(object)));

    public byte[] EncryptAsync(byte[] plainTextBytes, PassPhraseType passPhraseType)
    {
        using var aes = CreateCipher(passPhraseType);
        // The salt serves as the initialisation vector and isn't stored in the file, so reading
        // needs the same one.
        return [.. MAGIC, (byte)passPhraseType, .. aes.EncryptCbc(plainTextBytes, protection.GetSalt())];
    }

    public string DecryptAsync(byte[] cipherTextBytes, string path)
    {
        // Taking the shorter length lets an empty or cut file fail as a wrong magic and not as a
        // bad slice.
        var found = cipherTextBytes.AsSpan(0, Math.Min(MAGIC.Length, cipherTextBytes.Length));
        if (!found.SequenceEqual(MAGIC))
        {
            throw new InvalidDataException(
                $"Wrong MAGIC word. Found: \"{Encoding.UTF8.GetString(found)}\" | Expected: \"{Encoding.UTF8.GetString(MAGIC)}\" | {path}");
        }

        // The magic has 15 bytes and the kind is at index 15, so a file needs at least 17 bytes to
        // hold any ciphertext.
        if (cipherTextBytes.Length <= MAGIC.Length + 1)
            throw new InvalidDataException($"The file ends after its header | {path}");

        using var aes = CreateCipher((PassPhraseType)cipherTextBytes[MAGIC.Length]);
        return StrictUtf8.GetString(aes.DecryptCbc(cipherTextBytes.AsSpan(MAGIC.Length + 1), protection.GetSalt()));
    }

    private Aes CreateCipher(PassPhraseType kind)
    {
        var aes = Aes.Create();
        aes.Key = protection.GetKey(kind);
        return aes;
    }
}
