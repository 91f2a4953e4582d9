using System.Security.Cryptography;
using System.Text;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Online.Account;

/// <summary>
/// The random bytes by which servers know this device. They stand for an account, so only their user can read the file, and it lies
/// outside the saves, which travel.
/// </summary>
public sealed class OnlineKey(StorageRoots roots)
{
    public const string FileName = "online.key";

    private const int Length = 32;

    private readonly string _path = Path.Combine(roots.DataFolder, FileName);

    /// <summary>Each server gets another secret, so none can play the player on the next.</summary>
    /// <exception cref="IOException">The disk withholds the key. A new one would be a new account.</exception>
    public byte[] SecretFor(string server) =>
        HKDF.DeriveKey(HashAlgorithmName.SHA256, Read() ?? Create(), Length, info: Encoding.UTF8.GetBytes(server));

    private byte[]? Read() => File.Exists(_path) && File.ReadAllBytes(_path) is { Length: Length } key ? key : null;

    private byte[] Create()
    {
        if (File.Exists(_path))
            File.Move(_path, _path + ".damaged", overwrite: true);
        var key = RandomNumberGenerator.GetBytes(Length);
        SafeFile.Write(_path, key, forceDisk: true, isPrivate: true);
        return key;
    }
}
