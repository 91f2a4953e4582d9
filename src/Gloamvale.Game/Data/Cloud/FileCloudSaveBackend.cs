using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Cloud;

/// <summary>Finishes within the call, which is what lets the last upload happen while the game is closing.</summary>
public sealed class FileCloudSaveBackend(CloudFolder folder) : ICloudSaveBackend
{
    public const string SnapshotFileName = "progress_v1.bin";
    public const string MetaFileName = "progress_meta.json";

    public Task<CloudSnapshotMeta?> LoadMetaAsync()
    {
        var path = folder[MetaFileName];
        return Task.FromResult<CloudSnapshotMeta?>(File.Exists(path) ? Json.Read<CloudSnapshotMeta>(File.ReadAllText(path)) : null);
    }

    public Task<byte[]?> LoadSnapshotAsync()
    {
        var path = folder[SnapshotFileName];
        return Task.FromResult(File.Exists(path) ? File.ReadAllBytes(path) : null);
    }

    public Task SaveAsync(byte[] snapshot, CloudSnapshotMeta meta)
    {
        SafeFile.Write(folder[SnapshotFileName], snapshot);
        SafeFile.Write(folder[MetaFileName], Json.WriteBytes(meta));
        return Task.CompletedTask;
    }

    /// <summary>The player chooses the folder and may keep other things in it, so it goes only if nothing else is there.</summary>
    public Task DeleteAllAsync()
    {
        if (!Directory.Exists(folder.Location))
            return Task.CompletedTask;

        foreach (var name in (string[])[MetaFileName, SnapshotFileName])
        {
            File.Delete(folder[name]);
            File.Delete(folder[name + SafeFile.DraftExtension]);
        }

        if (!Directory.EnumerateFileSystemEntries(folder.Location).Any())
            Directory.Delete(folder.Location);
        return Task.CompletedTask;
    }
}
