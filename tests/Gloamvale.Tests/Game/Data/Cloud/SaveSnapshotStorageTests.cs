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
        Assert.Throws<ArgumentException>(() => _storage.Stage(Snapshot("Good0.data", path)));
        Assert.Empty(Directory.GetFileSystemEntries(_root.Path));
    }

    [Fact]
    public void OnlyTheLastCompleteStagingIsSwappedIn()
    {
        _root.Write("AppData/Old0.data", "{}");
        _storage.Stage(Snapshot("First0.data"));
        _storage.Stage(Snapshot("sub/Console1.data", "B[C]0.data"));

        Assert.True(CloudSaveBootstrap.ApplyStagedSnapshot(_root.Path, _log));
        _root.Write("AppData.staged/Half0.data", "{");
        Assert.False(CloudSaveBootstrap.ApplyStagedSnapshot(_root.Path, _log));

        Assert.Equal(["B[C]0.data", "sub/Console1.data"], LiveFiles());
        Assert.Equal([_root["AppData"]], Directory.GetFileSystemEntries(_root.Path));
    }

    [Theory]
    [InlineData("AppData.staged-ready AppData.staged/New0.data AppData/Old0.data")]
    [InlineData("AppData.staged-ready AppData.staged/New0.data AppData/Old0.data AppData.replaced/Older0.data")]
    [InlineData("AppData.staged-ready AppData.staged/New0.data AppData.replaced/Old0.data")]
    [InlineData("AppData.staged-ready AppData/New0.data AppData.replaced/Old0.data")]
    [InlineData("AppData/New0.data AppData.replaced/Old0.data")]
    public void ASwapThatWasKilledAtAnyStepIsFinished(string leftBehind)
    {
        foreach (var file in leftBehind.Split(' '))
            _root.Write(file, "{}");

        CloudSaveBootstrap.ApplyStagedSnapshot(_root.Path, _log);

        Assert.Equal(["New0.data"], LiveFiles());
        Assert.Equal([_root["AppData"]], Directory.GetFileSystemEntries(_root.Path));
    }

    [Fact]
    public void ASwapThatFailsLeavesTheOldSavesAndIsTriedAgain()
    {
        _root.Write("AppData/Old0.data", "{}");
        _root.Write("AppData.replaced", "a file in the way");
        _storage.Stage(Snapshot("New0.data"));

        CloudSaveBootstrap.ApplyStagedSnapshot(_root.Path, _log);
        Assert.Equal(["Old0.data"], LiveFiles());

        File.Delete(_root["AppData.replaced"]);
        CloudSaveBootstrap.ApplyStagedSnapshot(_root.Path, _log);
        Assert.Equal(["New0.data"], LiveFiles());
    }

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
