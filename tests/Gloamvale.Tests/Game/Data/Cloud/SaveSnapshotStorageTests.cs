/*
 * Checks how a cloud snapshot gets onto the disk and takes the place of the live saves. Stage
 * writes the snapshot's files into a folder beside AppData, and a later ApplyStagedSnapshot swaps
 * that folder in and keeps the old saves in a replaced folder. Each test arranges the files in a
 * temporary root, runs one or both steps and then looks at what lies there. Export reads the live
 * saves back, so it serves both as a check and as the subject of the last test.
 */
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Tests.Game.Data.Cloud;

public sealed class SaveSnapshotStorageTests : IDisposable
{
    private readonly TempFolder _root = new();
    private readonly Log _log = new();
    private readonly SaveSnapshotStorage _storage;

    public SaveSnapshotStorageTests() => _storage = new(new StorageRoots(_root.Path, ""), new JsonDataParser(), _log);

    public void Dispose() => _root.Dispose();

    private static SaveSnapshot Snapshot(params string?[] paths) =>
        new() { schemaVersion = 1, files = [.. paths.Select(path => new SaveSnapshotFile { path = path, json = "{}" })] };

    /// <summary>
    /// The folder names end in a date, so sorting them by name lists the replaced saves from the
    /// oldest to the newest.
    /// </summary>
    private IEnumerable<string?> Replaced() => Directory.GetDirectories(_root.Path, SaveSwap.ReplacedFolderName + "*")
        .Order().SelectMany(LocalDataProvider.FindSaves).Select(Path.GetFileName);

    /// <summary>
    /// Export runs as soon as this is called and not when the result is enumerated, so a test can
    /// expect its exception from the bare call.
    /// </summary>
    private IEnumerable<string?> LiveFiles() => _storage.Export().files!.Select(file => file.path);

    [Theory]
    [InlineData(null)]
    [InlineData("../x.data")]
    [InlineData("a//b.data")]
    [InlineData("./a.data")]
    [InlineData("/a.data")]
    [InlineData("a\\b.data")]
    [InlineData("C:a.data")]
    [InlineData(".. /a.data")]
    [InlineData("sub/nul.data")]
    [InlineData("COM1")]
    public void AnUnsafePathIsRefusedBeforeTheDiskChanges(string? path)
    {
        // The good file comes first: if paths were checked one by one while writing, it would
        // already have left something on the disk.
        Assert.Throws<ArgumentException>(() => _storage.Stage(Snapshot("Good0.data", path)));
        Assert.Empty(Directory.GetFileSystemEntries(_root.Path));
    }

    [Fact]
    public void WhatCannotBeStagedWholeTakesUpNoRoom()
    {
        // Each path is fine alone, but Good0.data cannot be both a file and a folder, so the
        // writing fails halfway and has to clear up after itself.
        Assert.Throws<IOException>(() => _storage.Stage(Snapshot("Good0.data", "Good0.data/Below0.data")));
        Assert.Empty(Directory.GetFileSystemEntries(_root.Path));
    }

    [Fact]
    public void OnlyTheLastCompleteStagingIsSwappedIn()
    {
        _root.Write("AppData/Old0.data", "{}");
        _storage.Stage(Snapshot("First0.data"));
        _storage.Stage(Snapshot("sub/Console1.data", "B[C]0.data"));

        Assert.True(CloudSaveBootstrap.ApplyStagedSnapshot(_root.Path, _log));
        // This folder has files but no ready marker, as when a staging was interrupted, so it must
        // not be swapped in.
        _root.Write("AppData.staged/Half0.data", "{");
        Assert.False(CloudSaveBootstrap.ApplyStagedSnapshot(_root.Path, _log));

        Assert.Equal(["B[C]0.data", "sub/Console1.data"], LiveFiles());
        Assert.Equal(["Old0.data"], Replaced());
    }

    // "AppData.replaced" is where earlier versions put the old saves.
    [Theory]
    [InlineData("AppData.staged-ready AppData.staged/New0.data AppData/Old0.data")]
    [InlineData("AppData.staged-ready AppData.staged/New0.data AppData.replaced-2026-12-30_20-00-00/Old0.data")]
    [InlineData("AppData.staged-ready AppData.staged/New0.data AppData.replaced/Old0.data")]
    [InlineData("AppData.staged-ready AppData/New0.data AppData.replaced-2026-12-30_20-00-00/Old0.data")]
    [InlineData("AppData/New0.data AppData.replaced-2026-12-30_20-00-00/Old0.data AppData.staged/Half0.data")]
    public void ASwapThatWasKilledAtAnyStepIsFinished(string leftBehind)
    {
        foreach (var file in leftBehind.Split(' '))
            _root.Write(file, "{}");

        CloudSaveBootstrap.ApplyStagedSnapshot(_root.Path, _log);

        Assert.Equal(["New0.data"], LiveFiles());
        Assert.Equal(["Old0.data"], Replaced());
        // One entry is AppData and the other the replaced folder, so the marker and any staging
        // folder must be gone.
        Assert.Equal(2, Directory.GetFileSystemEntries(_root.Path).Length);
    }

    [Fact]
    public void TheLastTenReplacedSavesStayBesideTheNewOnes()
    {
        for (var swap = 0; swap < 13; swap++)
        {
            _storage.Stage(Snapshot($"Swap{swap}.data"));
            CloudSaveBootstrap.ApplyStagedSnapshot(_root.Path, _log);
            File.SetLastWriteTimeUtc(_root[$"AppData/Swap{swap}.data"], new DateTime(2026, 12, 30, 20, swap, 0, DateTimeKind.Utc));
        }

        // Of 13 swaps, the last stays live and 12 are replaced, Swap0 to Swap11; the oldest two
        // are dropped, which leaves Swap2 to Swap11.
        Assert.Equal(Enumerable.Range(2, 10).Select(swap => $"Swap{swap}.data"), Replaced());
    }

    /// <summary>
    /// Gems0 and Gems1 are slots of one record, so one can stand in for the other. Locks_Level1 and
    /// Locks_Level2 are separate records, and leaving one out would lose it unnoticed.
    /// </summary>
    [Theory]
    [InlineData("Gems0.data", "Gems1.data", true)]
    [InlineData("Bag_ghost.data", "Bag_ghost.last.data", true)]
    [InlineData("Gems0.data", "Hats1.data", false)]
    [InlineData("Locks_Level1.data", "Locks_Level2.data", false)]
    public void AnUnreadableFileIsLeftOutOnlyWhenItsRecordIsStillThere(string unreadable, string other, bool exports)
    {
        foreach (var name in (string[])[unreadable, other, "Thumbs.db", "._Gems0.data", "Gems2.data.tmp"])
            _root.Write($"AppData/{name}", "{}");
        using var locked = File.Open(_root[$"AppData/{unreadable}"], FileMode.Open, FileAccess.Read, FileShare.None);

        if (exports)
            Assert.Equal([other], LiveFiles());
        else
            Assert.Throws<IOException>(LiveFiles);
    }
}
