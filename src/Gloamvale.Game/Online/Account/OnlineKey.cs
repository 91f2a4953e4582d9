using System.Security.Cryptography;
using System.Text;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Online.Account;

/// <summary>
/// The random bytes by which servers know this device, and with which its saves are sealed there. They stand for an account, so only their
/// user can read the file, and it lies outside the saves, which travel. Behind them it has the keys of accounts that another device began.
/// </summary>
public sealed class OnlineKey(StorageRoots roots, StoredSettings settings)
{
    public const string FileName = "online.key";

    private const string KnownSetting = "Online.HasKey";
    private const string LostSetting = "Online.HasLostKey";
    private const int Length = 32;
    private const int AccountLength = 16;
    private const int EntryLength = AccountLength + Length;

    public string FilePath { get; } = Path.Combine(roots.DataFolder, FileName);

    /// <summary>A missing or damaged key was replaced by a new one, and the player hasn't been told.</summary>
    public bool IsLossUntold
    {
        get => settings.Has(LostSetting);
        set => settings.Mark(LostSetting, value);
    }

    /// <summary>Each server gets another secret, so none can play the player on the next.</summary>
    /// <exception cref="IOException">The disk withholds the key. A new one would be a new account.</exception>
    public byte[] SecretFor(string server) =>
        HKDF.DeriveKey(HashAlgorithmName.SHA256, ReadOrCreate()[..Length], Length, info: Encoding.UTF8.GetBytes(server));

    /// <summary>What seals an account's saves. No server gets it.</summary>
    /// <inheritdoc cref="SecretFor"/>
    public byte[] SaveKeyOf(string account)
    {
        var key = ReadOrCreate();
        for (var entry = key.Length - EntryLength; entry >= Length; entry -= EntryLength)
        {
            if (key.AsSpan(entry, AccountLength).SequenceEqual(Mark(account)))
                return key[(entry + AccountLength)..(entry + EntryLength)];
        }

        // The salt keeps it apart from the secrets, whatever a server calls itself.
        return HKDF.DeriveKey(HashAlgorithmName.SHA256, key[..Length], Length, "saves"u8.ToArray(), Encoding.UTF8.GetBytes(account));
    }

    /// <summary>Another device has let this one into its account.</summary>
    public void Add(string account, byte[] saveKey) => Write([.. ReadOrCreate(), .. Mark(account), .. saveKey]);

    private static byte[] Mark(string account) => SHA256.HashData(Encoding.UTF8.GetBytes(account))[..AccountLength];

    private byte[] ReadOrCreate()
    {
        var key = File.Exists(FilePath) ? File.ReadAllBytes(FilePath) : [];
        if (key.Length >= Length && (key.Length - Length) % EntryLength == 0)
        {
            if (!settings.Has(KnownSetting))
                settings.SetInt(KnownSetting, 1);
            return key;
        }

        if (settings.Has(KnownSetting) || File.Exists(FilePath))
            IsLossUntold = true;
        if (File.Exists(FilePath))
            File.Move(FilePath, FilePath + ".damaged", overwrite: true);
        key = RandomNumberGenerator.GetBytes(Length);
        Write(key);
        settings.SetInt(KnownSetting, 1);
        return key;
    }

    private void Write(byte[] key) => SafeFile.Write(FilePath, key, forceDisk: true, isPrivate: true);
}
