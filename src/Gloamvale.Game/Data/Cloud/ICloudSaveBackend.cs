namespace Gloamvale.Game.Data.Cloud;

/// <summary>Keeps one snapshot and its meta record for the signed-in account. What is missing is null; every failure is thrown.</summary>
public interface ICloudSaveBackend
{
    Task<CloudSnapshotMeta?> LoadMetaAsync();

    Task<byte[]?> LoadSnapshotAsync();

    /// <summary>A reader may meet a new snapshot under an old meta, and must compare the hash.</summary>
    /// <exception cref="CloudChangedException">Another device has saved since the meta was loaded.</exception>
    Task SaveAsync(byte[] snapshot, CloudSnapshotMeta meta);

    Task DeleteAllAsync();
}

public sealed class CloudChangedException() : Exception("Another device was quicker.");
