/*
 * Tells the parser which pass phrase, key and salt a save file uses.
 */
namespace Gloamvale.Game.Data.Files;

/// <summary>
/// The numbers are written into save files, so changing one would pick the wrong key for existing
/// saves.
/// </summary>
public enum PassPhraseType : byte
{
    DeviceId = 0,
    UserId = 1,
}

public interface IDataProtectionProvider
{
    PassPhraseType GetPassPhraseType(Type type);

    byte[] GetKey(PassPhraseType passPhraseType);

    byte[] GetSalt();
}
