using System.Diagnostics;
using System.Net.Sockets;
using System.Text;
using Gloamvale.Benchmarks.Saves;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Records;
using static Gloamvale.Game.Data.Cloud.CloudSyncAction;

namespace Gloamvale.Tests.Game.Data.Cloud;

[MayLog("could not be loaded", "is denied", "CloudSync: ")]
public sealed class CloudFolderTests() : TwoDeviceTests(new FolderCloud())
{
    private FolderCloud Cloud => (FolderCloud)_desk.Cloud;

    private TempFolder Folder => Cloud.Folder;

    /// <summary>The runs of a test follow each other within a second, after which they would be named.</summary>
    private void DateUpload(int minute) => File.SetLastWriteTimeUtc(
        Folder[FileCloudSaveBackend.SnapshotFileName], new DateTime(2026, 12, 30, 20, minute, 0, DateTimeKind.Utc));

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
        File.Delete(_laptop.Folder["AppData/safe.journal"]);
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

    [Theory]
    [InlineData(FileCloudSaveBackend.MetaFileName, FileCloudSaveBackend.SnapshotFileName)]
    [InlineData(FileCloudSaveBackend.MetaFileName)]
    public void AnEmptyFirstGameWaitsForADriveThatIsStillFetching(params string[] missing)
    {
        _desk.Start();
        _desk.Apples = 5000;
        _desk.Quit();
        foreach (var name in missing)
            File.Move(Folder[name], Folder[name + ".coming"]);

        _laptop.Start();
        _laptop.Game.Get<CloudSyncController>().NoteNewGame();
        _laptop.Await(_laptop.Sync.UploadIfChangedAsync());
        Assert.Equal(CloudSyncStatus.Idle, _laptop.Sync.Status);
        _laptop.Quit();
        foreach (var name in missing)
            File.Move(Folder[name + ".coming"], Folder[name]);

        Assert.Equal([RestoreFromCloud, Upload], [_laptop.Start(), _laptop.Start()]);
        Assert.Equal(5000, _laptop.Apples);
    }

    [Fact]
    public void OlderSavesThatArePutBackLeaveTheNewerOnesInTheCloudFolder()
    {
        ShareTenApples();
        var older = _laptop.Folder["AppData.older"];
        _laptop.Quit();
        StoryAudit.Copy(_laptop.Folder["AppData"], older);
        _laptop.Start();
        _laptop.Apples = 20;
        _laptop.Quit();
        DateUpload(minute: 0);
        Assert.Equal([RestoreFromCloud, Upload], [_desk.Start(), _desk.Start()]);
        _desk.Quit();

        Directory.Delete(_laptop.Folder["AppData"], recursive: true);
        Directory.Move(older, _laptop.Folder["AppData"]);
        Assert.Equal((Upload, 10), (_laptop.Start(), Meta.summary.apples));
        _laptop.Quit();
        Assert.Equal([RestoreFromCloud, Upload], [_desk.Start(), _desk.Start()]);

        // As the docs tell it.
        _desk.Quit();
        var newer = Directory.GetDirectories(Folder[FileCloudSaveBackend.ReplacedFolderName]).Order()
            .Last(folder => File.ReadAllText(Path.Combine(folder, FileCloudSaveBackend.MetaFileName)).Contains("\"apples\":20"));
        foreach (var file in Directory.GetFiles(newer))
            File.Copy(file, Folder[Path.GetFileName(file)], overwrite: true);
        Assert.Equal(Conflict, _desk.Start());
        _desk.Await(_desk.Sync.ResolveConflictAsync(keepCloud: true));
        _desk.Start();
        Assert.Equal(20, _desk.Apples);
        Assert.True(_desk.Await(_desk.Sync.DeleteCloudDataAsync()));
        Assert.False(Directory.Exists(Folder.Path));
    }

    [Fact]
    public void TheLastTwentyRunsStayInTheCloudFolder()
    {
        for (var run = 1; run <= 23; run++)
        {
            _desk.Start();
            _desk.Apples = run;
            _desk.Await(_desk.Sync.SyncNowAsync());
            _desk.Apples += 100;
            _desk.Quit();
            DateUpload(minute: run);
        }

        Assert.Equal(20, Directory.GetDirectories(Folder[FileCloudSaveBackend.ReplacedFolderName]).Length);
    }

    [Fact]
    public void AnUploadThatCannotBeKeptIsReplacedAllTheSame()
    {
        _desk.Start();
        _desk.Apples = 5;
        _desk.Quit();
        var date = File.GetLastWriteTime(Folder[FileCloudSaveBackend.SnapshotFileName]).ToString("yyyy-MM-dd_HH-mm-ss");
        Directory.CreateDirectory(Folder[$"{FileCloudSaveBackend.ReplacedFolderName}/{date}/{FileCloudSaveBackend.MetaFileName}.tmp"]);

        _desk.Start();
        _desk.Apples = 6;
        _desk.Quit();

        Assert.Equal(6, Meta.summary.apples);
    }

    [Fact]
    public void ADraftThatCannotBeOpenedAgainDoesNotStopTheUploads()
    {
        _desk.Start();
        _desk.Apples = 5;

        // Nobody may open a socket as a file. Some network drives refuse every file that is there already.
        using var draft = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        draft.Bind(new UnixDomainSocketEndPoint(Folder[FileCloudSaveBackend.SnapshotFileName + SafeFile.DraftExtension]));
        _desk.Quit();

        Assert.Equal(5, Meta.summary.apples);
    }

    [Fact]
    public void TwoComputersWithCopiesOfOneFolderAskNothing()
    {
        _desk.Start();
        _desk.Apples = 10;
        _desk.Quit();
        StoryAudit.Copy(_desk.Folder.Path, _laptop.Folder.Path);

        foreach (var device in (Device[])[_laptop, _desk, _laptop, _desk])
        {
            while (device.Start() == RestoreFromCloud)
            {
            }

            Assert.Equal((CloudSyncStatus.Idle, Meta.summary.apples), (device.Sync.Status, device.Apples));
            device.Apples += 1;
            device.Quit();
        }

        Assert.Equal(14, Meta.summary.apples);
    }

    /// <summary>The drive brings each file for itself, sometimes late, and of two versions the newer one.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void NothingThatWasDoneGetsLostUnaskedWhateverTheDriveHasBroughtSoFar(int seed)
    {
        using var laptopsCloud = new FolderCloud();
        _laptop.Cloud = laptopsCloud;
        var random = new Random(seed);
        List<string> all = [];
        HashSet<string> givenUp = [];
        Dictionary<string, List<string>> uploads = [];
        var done = new Dictionary<Device, List<string>> { [_desk] = [], [_laptop] = [] };
        for (var step = 0; step < 20; step++)
        {
            var device = random.Next(2) == 0 ? _desk : _laptop;
            Restart(device);
            Assert.Empty(done[device].Except(Done(device)).Except(givenUp));
            if (device.Sync.Status == CloudSyncStatus.Conflict)
                Choose(device, keepCloud: random.Next(2) == 0);

            if (random.Next(4) > 0)
            {
                all.Add($"step {step} done");
                device.Game.Get<QuestPropertyDataHolder>().SetProperty(all[^1], true);
            }

            done[device] = Done(device);
            device.Quit();
            if (device.Cloud.Content is var (meta, snapshot) && SnapshotCodec.Hash(snapshot) == meta.snapshotHash)
                uploads[meta.snapshotHash] = all.FindAll(Encoding.UTF8.GetString(snapshot).Contains);
            foreach (var name in (string[])[FileCloudSaveBackend.SnapshotFileName, FileCloudSaveBackend.MetaFileName])
            {
                if (random.Next(3) > 0)
                    Synchronise(Folder[name], laptopsCloud.Folder[name]);
            }
        }

        void Restart(Device device)
        {
            if (device.Start() == RestoreFromCloud && device.Sync.Status == CloudSyncStatus.RestartPending)
                device.Start();
        }

        void Choose(Device device, bool keepCloud)
        {
            device.Sync.TryGetConflict(out _, out var cloud);
            var (here, there) = (Done(device), uploads.GetValueOrDefault(cloud.snapshotHash ?? "", []));
            device.Await(device.Sync.ResolveConflictAsync(keepCloud));
            if (device.Sync.Status == CloudSyncStatus.RestartPending)
                Restart(device);
            givenUp.UnionWith(keepCloud ? here.Except(Done(device)) : there.Except(here));
        }

        List<string> Done(Device device) => all.FindAll(device.Game.Get<QuestPropertyDataHolder>().HasProperty);

        static void Synchronise(string one, string other)
        {
            var (from, to) = File.GetLastWriteTimeUtc(one) > File.GetLastWriteTimeUtc(other) ? (one, other) : (other, one);
            if (File.Exists(from))
                File.Copy(from, to, overwrite: true);
        }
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
