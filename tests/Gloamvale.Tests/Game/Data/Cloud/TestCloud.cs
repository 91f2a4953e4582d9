using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Cloud;

namespace Gloamvale.Tests.Game.Data.Cloud;

/// <summary>The cloud that several devices of a test share, whose content the test can read and change.</summary>
public abstract class TestCloud : IDisposable
{
    /// <summary>What lies in the cloud now; null when it is empty.</summary>
    public abstract (CloudSnapshotMeta Meta, byte[] Snapshot)? Content { get; set; }

    public CloudSnapshotMeta Meta
    {
        get => Content!.Value.Meta;
        set => Content = (value, Content!.Value.Snapshot);
    }

    /// <summary>Lets a device's next run use this cloud.</summary>
    public abstract void Connect(Runtime device);

    public abstract void Dispose();
}

public sealed class FolderCloud : TestCloud
{
    public TempFolder Folder { get; } = new();

    /// <summary>The folder for devices that are connected from now on; null for the shared one.</summary>
    public string? OtherPath { get; set; }

    public override (CloudSnapshotMeta Meta, byte[] Snapshot)? Content
    {
        get => new[] { FileCloudSaveBackend.MetaFileName, FileCloudSaveBackend.SnapshotFileName }.All(name => File.Exists(Folder[name]))
            ? (Json.Read<CloudSnapshotMeta>(File.ReadAllText(Folder[FileCloudSaveBackend.MetaFileName])),
                File.ReadAllBytes(Folder[FileCloudSaveBackend.SnapshotFileName]))
            : null;
        set
        {
            foreach (var name in (string[])[FileCloudSaveBackend.MetaFileName, FileCloudSaveBackend.SnapshotFileName])
                File.Delete(Folder[name]);
            if (value is not var (meta, snapshot))
                return;

            File.WriteAllBytes(Folder[FileCloudSaveBackend.SnapshotFileName], snapshot);
            File.WriteAllBytes(Folder[FileCloudSaveBackend.MetaFileName], Json.WriteBytes(meta));
        }
    }

    public override void Connect(Runtime device) => device.Settings.SetString(CloudFolder.Setting, OtherPath ?? Folder.Path);

    public override void Dispose()
    {
        Directory.CreateDirectory(Folder.Path);
        Folder.Dispose();
    }
}
