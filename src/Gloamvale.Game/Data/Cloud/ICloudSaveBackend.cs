namespace Gloamvale.Game.Data.Cloud;

/// <summary>Keeps one snapshot and its meta record for the signed-in account. What is missing is null; every failure is thrown.</summary>
public interface ICloudSaveBackend
{
    Task<CloudSnapshotMeta?> LoadMetaAsync();

    Task<byte[]?> LoadSnapshotAsync();

    /// <summary>The snapshot goes first, so a reader may meet a new snapshot under an old meta, and must compare the hash.</summary>
    Task SaveAsync(byte[] snapshot, CloudSnapshotMeta meta);

    Task DeleteAllAsync();
}
