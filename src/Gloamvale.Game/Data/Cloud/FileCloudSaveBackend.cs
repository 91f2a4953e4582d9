using System.Text.Json;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Data.Cloud;

public sealed class FileCloudSaveBackend(CloudFolder folder, Scheduler scheduler, Clock clock) : ICloudSaveBackend
{
    public const string SnapshotFileName = "progress_v1.bin";
    public const string MetaFileName = "progress_meta.json";
    public const string ReplacedFolderName = "progress_replaced";

    private const int MostReplaced = 20;

    private static readonly string[] FileNames = [MetaFileName, SnapshotFileName];
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    private Task _work = Task.CompletedTask;
    private string? _uploadedHash;

    /// <summary>A snapshot without a meta record, which a drive may still be fetching, is another device's and no empty cloud.</summary>
    public Task<CloudSnapshotMeta?> LoadMetaAsync()
    {
        var (path, snapshot) = (folder[MetaFileName], folder[SnapshotFileName]);
        return OnDrive<CloudSnapshotMeta?>(() =>
            File.Exists(path) ? Parse(File.ReadAllText(Bounded(path))) : File.Exists(snapshot) ? new CloudSnapshotMeta() : null);
    }

    public Task<byte[]?> LoadSnapshotAsync()
    {
        var path = folder[SnapshotFileName];
        return OnDrive(() => File.Exists(path) ? File.ReadAllBytes(Bounded(path)) : null);
    }

    /// <summary>The disk is forced: there are no slots here, and this copy is what brings back saves that a power cut took.</summary>
    public Task SaveAsync(byte[] snapshot, CloudSnapshotMeta meta) => OnDrive(() =>
    {
        try
        {
            KeepReplaced();
        }
        catch (UnauthorizedAccessException)
        {
            // Another account has made the folder for them. The upload is worth more.
        }

        SafeFile.Write(folder[SnapshotFileName], snapshot, forceDisk: true);
        SafeFile.Write(folder[MetaFileName], Json.WriteBytes(meta), forceDisk: true);
        _uploadedHash = meta.snapshotHash;
        return true;
    });

    /// <summary>The player chooses the folder and may keep other things in it, so it goes only if nothing else is there.</summary>
    public Task DeleteAllAsync() => OnDrive(() =>
    {
        if (!Directory.Exists(folder.Location))
            return false;

        foreach (var name in FileNames)
        {
            File.Delete(folder[name]);
            File.Delete(folder[name + SafeFile.DraftExtension]);
        }

        if (Directory.Exists(folder[ReplacedFolderName]))
            IoHelper.DeleteDirectory(folder[ReplacedFolderName]);

        if (!Directory.EnumerateFileSystemEntries(folder.Location).Any())
            Directory.Delete(folder.Location);
        return true;
    });

    /// <summary>
    /// A damaged record is read as an empty one, which is no device's: the player is asked, and his answer can replace it.
    /// </summary>
    private static CloudSnapshotMeta Parse(string meta)
    {
        try
        {
            return Json.Read<CloudSnapshotMeta>(meta);
        }
        catch (JsonException)
        {
            return default;
        }
    }

    private static string Bounded(string path) =>
        new FileInfo(path).Length <= SnapshotCheck.MostBytes ? path : throw new InvalidDataException($"{path} is larger than any save");

    /// <summary>Keeps the last upload of each run. Those of this run replace each other.</summary>
    private void KeepReplaced()
    {
        var upload = new FileInfo(folder[SnapshotFileName]);
        if (!upload.Exists || SnapshotCodec.Hash(File.ReadAllBytes(upload.FullName)) == _uploadedHash)
            return;

        // First, as the clock of the computer that wrote it may have been far behind.
        var replaced = Directory.CreateDirectory(folder[ReplacedFolderName]);
        SaveSwap.DeleteOldest(replaced.FullName, "*", MostReplaced - 1);
        var kept = replaced.CreateSubdirectory(SaveSwap.Date(upload.LastWriteTimeUtc));

        // File.Copy would also copy the rights, which some network drives refuse.
        foreach (var name in FileNames.Where(name => File.Exists(folder[name])))
            SafeFile.Write(Path.Combine(kept.FullName, name), File.ReadAllBytes(folder[name]));
    }

    /// <summary>A network drive can hang for good, so the work has a thread of its own, which is given up after a while.</summary>
    private async Task<T> OnDrive<T>(Func<T> use)
    {
        if (_work.IsCompleted)
        {
            var work = Task.Factory.StartNew(() => UseIfThere(use), default, TaskCreationOptions.LongRunning, TaskScheduler.Default);
            _work = work;

            // In how many frames the drive answers depends on the machine.
            if (clock.IsRepeatable)
                Task.WaitAny([work], Patience);
            if (await scheduler.Outside(Task.WhenAny(work, Task.Delay(Patience))) == work)
                return await work;
        }

        throw new TimeoutException($"{folder.Location} does not answer.");
    }

    // A drive that is unplugged must not look like an empty cloud.
    private T UseIfThere<T>(Func<T> use) => Directory.GetParent(Path.TrimEndingDirectorySeparator(folder.Location)) is { Exists: false }
        ? throw new DirectoryNotFoundException($"The drive or folder that holds {folder.Location} is not there.")
        : use();
}
