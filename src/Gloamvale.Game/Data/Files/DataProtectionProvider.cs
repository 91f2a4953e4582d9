using System.Security.Cryptography;
using System.Text;

namespace Gloamvale.Game.Data.Files;

/// <summary>The keys of the save files. They guard against tampering, not against theft: the pass phrase lies on the same disk.</summary>
public sealed class DataProtectionProvider(DeviceId device) : IDataProtectionProvider
{
    private static readonly byte[] Salt = "6c0a3e91d47b25f8"u8.ToArray();

    private readonly byte[] _deviceUidKey = GenerateKey(device.PassPhrase);
    private byte[]? _userUidKey;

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

    public byte[] GetSalt() => Salt;

#if WINE
    // Wine lacks the function behind Pbkdf2. Nobody's saves are written by this: it only lets a build for Windows be tried elsewhere.
    private static byte[] GenerateKey(string passPhrase) => SHA256.HashData([.. Encoding.UTF8.GetBytes(passPhrase), .. Salt]);
#else
    private static byte[] GenerateKey(string passPhrase) => Rfc2898DeriveBytes.Pbkdf2(passPhrase, Salt, 1000, HashAlgorithmName.SHA1, 32);
#endif
}
