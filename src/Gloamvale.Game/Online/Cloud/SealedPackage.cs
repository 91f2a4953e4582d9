using Gloamvale.Game.Data.Cloud;

namespace Gloamvale.Game.Online.Cloud;

/// <summary>
/// A <see cref="SavePackage"/> that a server can't read, within another one whose meta says nothing but that. To a game from before there were
/// seals it looks like the save of a later version, which it leaves alone.
/// </summary>
public static class SealedPackage
{
    /// <summary>Far beyond any version of a snapshot.</summary>
    private const int Version = 1000;

    public static byte[] Pack(byte[] key, CloudSnapshotMeta meta, byte[] snapshot) =>
        SavePackage.Pack(new CloudSnapshotMeta { schemaVersion = Version }, SaveSeal.Close(key, SavePackage.Pack(meta, snapshot)));

    /// <summary>The package within. Null when the given one isn't sealed, so that anybody may have made it.</summary>
    /// <exception cref="InvalidDataException">It was sealed with another key, or is damaged.</exception>
    public static byte[]? Open(byte[] key, byte[] package) =>
        SavePackage.ReadMeta(package).schemaVersion == Version ? SaveSeal.Open(key, SavePackage.ReadSnapshot(package)) : null;
}
