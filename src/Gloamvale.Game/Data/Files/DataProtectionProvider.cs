using System.Security.Cryptography;
using System.Text;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Files;

/// <summary>The keys of the save files. They guard against tampering, not against theft: the pass phrase lies on the same disk.</summary>
public sealed class DataProtectionProvider : IDataProtectionProvider
{
    /// <summary>The stored setting that replaces the salt: 16 hexadecimal digits. Saves written under another can't be read.</summary>
    public const string SaltSetting = "Saves.Salt";

    private const string DefaultSalt = "6c0a3e91d47b25f8";

    private readonly byte[] _salt;
    private readonly byte[] _deviceUidKey;
    private byte[]? _userUidKey;

    public DataProtectionProvider(DeviceId device, StoredSettings settings)
    {
        var salt = settings.GetString(SaltSetting);
        _salt = Encoding.ASCII.GetBytes(salt.Length == DefaultSalt.Length ? salt : DefaultSalt);
        _deviceUidKey = GenerateKey(device.PassPhrase);
    }

    /// <summary>While it is set, files are written for this user and not for this device.</summary>
    public string? UserId
    {
        get;
        set => (field, _userUidKey) = (value, null);
    }

    // The record that holds the user id has to be readable before the id is known.
    public PassPhraseType GetPassPhraseType(Type type) =>
        string.IsNullOrEmpty(UserId) || type == typeof(DBDto) ? PassPhraseType.DeviceId : PassPhraseType.UserId;

    public byte[] GetKey(PassPhraseType passPhraseType) =>
        passPhraseType == PassPhraseType.UserId ? _userUidKey ??= GenerateKey(UserId ?? "") : _deviceUidKey;

    public byte[] GetSalt() => _salt;

#if WINE
    // Wine lacks the function behind Pbkdf2. Nobody's saves are written by this: it only lets a build for Windows be tried elsewhere.
    private byte[] GenerateKey(string passPhrase) => SHA256.HashData([.. Encoding.UTF8.GetBytes(passPhrase), .. _salt]);
#else
    private byte[] GenerateKey(string passPhrase) => Rfc2898DeriveBytes.Pbkdf2(passPhrase, _salt, 1000, HashAlgorithmName.SHA1, 32);
#endif
}
