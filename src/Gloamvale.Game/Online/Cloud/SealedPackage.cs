using Gloamvale.Game.Data.Cloud;

namespace Gloamvale.Game.Online.Cloud;

/// <summary>A <see cref="SavePackage"/> that only the player's devices can read or make, within another one that says nothing.</summary>
public static class SealedPackage
{
    public static byte[] Pack(byte[] key, CloudSnapshotMeta meta, byte[] snapshot) =>
        SavePackage.Pack(default, SaveSeal.Close(key, SavePackage.Pack(meta, snapshot)));

    /// <summary>The package within.</summary>
    /// <exception cref="InvalidDataException">It isn't sealed, or was sealed with another key, or is damaged.</exception>
    public static byte[] Open(byte[] key, byte[] package) => SaveSeal.Open(key, SavePackage.ReadSnapshot(package));
}
