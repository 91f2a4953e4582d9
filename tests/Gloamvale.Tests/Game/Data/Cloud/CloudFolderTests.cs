using System.Diagnostics;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Files;
using static Gloamvale.Game.Data.Cloud.CloudSyncAction;

namespace Gloamvale.Tests.Game.Data.Cloud;

[MayLog("could not be loaded", "is denied", "CloudSync: ")]
public sealed class CloudFolderTests() : TwoDeviceTests(new FolderCloud())
{
    private FolderCloud Cloud => (FolderCloud)_desk.Cloud;

    private TempFolder Folder => Cloud.Folder;

    [Fact]
    public void ADriveThatIsNotThereIsAFailureAndNotAnEmptyCloud()
    {
        Cloud.OtherPath = Folder["unplugged/Gloamvale"];

        _desk.Start();

        Assert.Equal(CloudSyncStatus.Error, _desk.Sync.Status);
        Assert.False(_desk.Await(_desk.Sync.DeleteCloudDataAsync()));
        Assert.Empty(Directory.GetFileSystemEntries(Folder.Path));
    }

    [Fact]
    public void PointingAtAnotherFolderAsksBeforeAnythingIsReplaced()
    {
        Cloud.OtherPath = "";
        _laptop.Start();
        Cloud.OtherPath = null;
        _desk.Start();
        _desk.Apples = 5;
        _desk.Quit();

        Assert.Equal(Conflict, _laptop.Start());
    }

    [Theory]
    [InlineData(60, Conflict)]
    [InlineData(0, RestoreFromCloud)]
    public void SettingsThatWereCopiedFromAnotherComputerDoNotVouchForThisOne(int apples, CloudSyncAction expected)
    {
        _desk.Start();
        _desk.Apples = 7777;
        var desk = _desk.Game.Get<DeviceId>().GetId();
        _desk.Quit();
        if (apples > 0)
        {
            Cloud.OtherPath = "";
            _laptop.Start();
            _laptop.Apples = apples;
            _laptop.Quit();
            Cloud.OtherPath = null;
        }

        File.Copy(_desk.Folder[StoredSettings.FileName], _laptop.Folder[StoredSettings.FileName], overwrite: true);

        Assert.Equal(expected, _laptop.Start());
        Assert.NotEqual(desk, _laptop.Game.Get<DeviceId>().GetId());
        Assert.Equal(7777, Meta.summary.apples);
    }

    [Fact]
    public void TheGameGoesOnWhileTheDriveDoesNotAnswer()
    {
        // Reading a pipe waits for somebody who writes.
        var pipe = Folder[FileCloudSaveBackend.MetaFileName];
        using (var maker = Process.Start("mkfifo", pipe))
            maker.WaitForExit();
        using var game = new TestGame(prepare: Cloud.Connect, isRepeatable: false);

        var sync = game.Get<CloudSyncController>().SyncAtStartAsync();
        game.Test.Step();
        Assert.False(sync.IsCompleted);

        File.WriteAllText(pipe, "");
        File.Delete(pipe);
        game.Test.UntilOutside(() => sync.IsCompleted);
    }

    [Fact]
    public void ADamagedMetaRecordIsAQuestionThatKeepingThisDeviceMends()
    {
        _desk.Start();
        _desk.Apples = 5;
        _desk.Quit();
        Folder.Write(FileCloudSaveBackend.MetaFileName, "{\"schemaVer");

        Assert.Equal(Conflict, _desk.Start());
        _desk.Await(_desk.Sync.ResolveConflictAsync(keepCloud: false));

        Assert.Equal((CloudSyncStatus.Idle, 5), (_desk.Sync.Status, Meta.summary.apples));
    }

    [Theory]
    [InlineData(FileCloudSaveBackend.SnapshotFileName)]
    [InlineData(FileCloudSaveBackend.MetaFileName)]
    public void AHalfSynchronisedFolderChangesNothingOnEitherSide(string file)
    {
        _desk.Start();
        _desk.Apples = 5;
        _desk.Quit();
        Folder.Write(file, "{\"schemaVer");

        _laptop.Start();

        Assert.Equal(("Restore hash_mismatch", CloudSyncStatus.Idle), (_laptop.Events[^1], _laptop.Sync.Status));
        Assert.False(_laptop.Game.Runtime.WantsRestart);
        _laptop.Quit();
        Assert.Equal("{\"schemaVer", File.ReadAllText(Folder[file]));
    }

    [Fact]
    public void LostProgressDoesNotReplaceACloudThatIsStillBeingSynchronised()
    {
        ShareTenApples();
        _laptop.Quit();
        var whole = File.ReadAllBytes(Folder[FileCloudSaveBackend.SnapshotFileName]);
        Array.ForEach(Directory.GetFiles(_laptop.Folder["AppData"], "ProtectedData*"), File.Delete);
        Folder.Write(FileCloudSaveBackend.SnapshotFileName, "{\"schemaVer");
        Assert.Equal(Conflict, _laptop.Start());
        _laptop.Await(_laptop.Sync.ResolveConflictAsync(keepCloud: true));
        Assert.Equal("Restore hash_mismatch", _laptop.Events[^1]);

        File.WriteAllBytes(Folder[FileCloudSaveBackend.SnapshotFileName], whole);
        _laptop.Apples = 1;
        _laptop.Quit();

        Assert.Equal((10, Conflict), (Meta.summary.apples, _laptop.Start()));
    }

    [Fact]
    public void AFailedUploadIsTriedAgain()
    {
        _desk.Start();
        _desk.Apples = 5;
        var obstacle = Directory.CreateDirectory(Folder[FileCloudSaveBackend.MetaFileName + SafeFile.DraftExtension]);
        _desk.Await(_desk.Sync.SyncNowAsync());
        obstacle.Delete();
        _desk.Await(_desk.Sync.SyncNowAsync());

        Assert.Equal(["Upload failed", "Upload ok"], _desk.Events[^2..]);
        Assert.Equal(5, Meta.summary.apples);
    }

    [Fact]
    public void DeletionSparesOtherFiles()
    {
        Folder.Write("holiday.jpg", "");
        _laptop.Start();

        Assert.True(_laptop.Await(_laptop.Sync.DeleteCloudDataAsync()));

        Assert.Equal([Folder["holiday.jpg"]], Directory.GetFiles(Folder.Path));
    }

    [Fact]
    public void ACodeThatWasGivenUpCannotBeConfirmed()
    {
        _desk.Start();
        using var patience = new CancellationTokenSource();
        var receiving = _desk.Sync.ReceiveProgressAsync("desk", patience.Token);
        patience.Cancel();

        Assert.Equal(CloudTransferResult.NotConfirmed, _desk.Await(receiving));
        Assert.False(_desk.Await(_desk.Sync.SendProgressAsync(EditorCloudSession.TransferCode)));
        Assert.Equal(CloudSyncStatus.Idle, _desk.Sync.Status);
    }
}
