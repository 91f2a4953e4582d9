/*
 * Plays through what happens when two devices sync their saves through one cloud. Each test moves
 * the desk and the laptop through starts, play, quits and kills, then compares the action that a
 * start returned, the sync status and the apples, which stand for progress. A restore takes two
 * starts: the first fetches the cloud's files and asks for a restart, the second runs on them. The
 * tests share the cloud given to the constructor, so the order in which the devices start and quit
 * decides the outcome, also within one asserted list or tuple, whose elements are evaluated from
 * left to right.
 */
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using static Gloamvale.Game.Data.Cloud.CloudSyncAction;

namespace Gloamvale.Tests.Game.Data.Cloud;

/// <summary>What must hold for every kind of cloud.</summary>
[MayLog("could not be loaded", "is denied", "CloudSync: ")]
public abstract class TwoDeviceTests(TestCloud cloud) : IDisposable
{
    protected readonly Device _desk = new(cloud);
    protected readonly Device _laptop = new(cloud);

    /// <summary>
    /// Setting this changes what the cloud says about its snapshot and leaves the snapshot's bytes
    /// as they are. The cloud must not be empty.
    /// </summary>
    protected CloudSnapshotMeta Meta
    {
        get => cloud.Meta;
        set => cloud.Meta = value;
    }

    public void Dispose()
    {
        // The devices go before the cloud that they use.
        _laptop.Dispose();
        _desk.Dispose();
        cloud.Dispose();
    }

    /// <summary>The desk has 10 apples and is closed; the laptop has taken them over and runs.</summary>
    protected void ShareTenApples()
    {
        Assert.Equal(Upload, _desk.Start());
        _desk.Apples = 10;
        // Quitting uploads the 10 apples; the upload at the start above came before them.
        _desk.Quit();

        Assert.Equal(RestoreFromCloud, _laptop.Start());
        Assert.True(_laptop.Game.Runtime.WantsRestart);
        Assert.Equal(Upload, _laptop.Start());
        Assert.Equal(10, _laptop.Apples);
    }

    /// <summary>Both run. The desk has 20 apples in the cloud; the laptop has 30 and has just noticed.</summary>
    private void PlayOnBoth()
    {
        ShareTenApples();
        _desk.Start();
        _desk.Start();
        _desk.Apples = 20;
        _desk.Await(_desk.Sync.SyncNowAsync());
        // Both devices went on from 10 apples. The cloud has moved to 20 since the laptop last
        // synced and the laptop has 30 of its own, so neither side follows from the other and the
        // cloud must stay at 20.
        _laptop.Apples = 30;
        _laptop.Await(_laptop.Sync.SyncNowAsync());

        Assert.Equal((CloudSyncStatus.Conflict, 20), (_laptop.Sync.Status, Meta.summary.apples));
        Assert.False(_laptop.Game.Runtime.WantsRestart);
    }

    /// <summary>The desk's upload, with every file whose name begins so replaced, and a hash to match.</summary>
    private void ForgeCloud(string name, string? json, int copies)
    {
        // This run leaves a genuine upload in the cloud, which the forgery is made from.
        _desk.Begin();
        _desk.Quit();
        var (meta, snapshot) = cloud.Content!.Value;
        var kept = SnapshotCodec.Decode(snapshot).files!.Where(file => !file.path!.StartsWith(name));
        // The first copy has the bare name and later ones a number: three copies of Gems give
        // Gems.data, Gems_1.data and Gems_2.data.
        var forged = Enumerable.Range(0, copies)
            .Select(copy => new SaveSnapshotFile { path = copy == 0 ? $"{name}.data" : $"{name}_{copy}.data", json = json });
        var bytes = SnapshotCodec.Encode(new SaveSnapshot { schemaVersion = 1, files = [.. kept, .. forged] });
        // The hash is computed from the forged bytes, so that a refusal comes from what the files
        // hold and not from a hash that doesn't match.
        cloud.Content = (meta with { snapshotHash = SnapshotCodec.Hash(bytes), progress = null }, bytes);
    }

    [Fact]
    public void ProgressFollowsThePlayerThereAndBack()
    {
        ShareTenApples();
        _laptop.Apples = 15;
        _laptop.Quit();

        Assert.Equal(RestoreFromCloud, _desk.Start());
        Assert.Equal(["SignIn ok", "Start restore", "Restore ok"], _desk.Events);
        _desk.Start();

        Assert.Equal((15, CloudSyncStatus.Idle), (_desk.Apples, _desk.Sync.Status));
    }

    [Fact]
    public void ProgressThatTheCloudNoLongerKnowsIsNotReplacedUnasked()
    {
        ShareTenApples();
        var older = cloud.Content;
        _laptop.Apples = 99;
        _laptop.Quit();

        // A drive that never got the laptop's upload, or a server that hands out an older copy.
        cloud.Content = older;
        Assert.Equal(None, _desk.Start());
        _desk.Apples = 11;
        _desk.Quit();

        // The laptop had uploaded its 99 apples and has nothing unsent, yet the cloud's 11 grew
        // from a state without them. Taking the cloud for simply newer would lose the 99, so the
        // player has to be asked.
        Assert.Equal((Conflict, 99), (_laptop.Start(), _laptop.Apples));
    }

    [Fact]
    public void TwoDevicesWithTheSameProgressAskNothing()
    {
        _desk.Start();
        // The cancelled token keeps this run from syncing, so the laptop makes first saves of its
        // own instead of taking over the desk's.
        _laptop.Start(new CancellationToken(canceled: true));

        Assert.Equal([Upload, Upload], [_laptop.Start(), _desk.Start()]);
    }

    [Fact]
    public void MerelyOpeningTheGameElsewhereIsNoReasonToRestartOrToUpload()
    {
        ShareTenApples();
        Assert.Equal(None, _desk.Start());
        _desk.Quit();
        var hash = Meta.snapshotHash;
        // The laptop's last run and the desk's changed no progress, so neither device has anything
        // to fetch or send, and the hash stays the same.
        Assert.Equal([None, None], [_laptop.Start(), _desk.Start()]);
        Assert.Equal(hash, Meta.snapshotHash);

        _desk.Apples = 11;
        _desk.Quit();
        Assert.Equal([RestoreFromCloud, Upload], [_laptop.Start(), _laptop.Start()]);
        Assert.Equal((None, 11), (_desk.Start(), _laptop.Apples));
    }

    [Theory]
    [InlineData(true, 20)]
    [InlineData(false, 31)]
    public void AConflictOutlivesARestartAndEndsWithThePlayersChoice(bool keepCloud, int expected)
    {
        PlayOnBoth();
        Assert.Equal(Conflict, _laptop.Start());
        // The game goes on while the question is open. The conflict must therefore report the 31
        // apples of this moment, not the 30 with which it was noticed.
        _laptop.Apples = 31;
        Assert.True(_laptop.Sync.TryGetConflict(out var local, out var cloud));
        Assert.Equal((31, 20), (local.apples, cloud.summary.apples));

        _laptop.Await(_laptop.Sync.ResolveConflictAsync(keepCloud));

        // Keeping the cloud needs a restart to load its 20 apples; keeping the device uploads 31
        // and runs on.
        Assert.Equal((keepCloud, expected), (_laptop.Game.Runtime.WantsRestart, Meta.summary.apples));
        _laptop.Start();
        Assert.Equal((CloudSyncStatus.Idle, expected), (_laptop.Sync.Status, _laptop.Apples));
    }

    [Fact]
    public void KeepingThisDeviceDoesNotOverwriteWhatThePlayerWasNeverShown()
    {
        PlayOnBoth();
        _desk.Apples = 25;
        _desk.Await(_desk.Sync.SyncNowAsync());

        // The laptop was shown 20 apples, but the cloud has 25 by now. Its answer doesn't cover
        // those, so nothing is uploaded and the conflict is put again with the new number.
        _laptop.Await(_laptop.Sync.ResolveConflictAsync(keepCloud: false));

        Assert.True(_laptop.Sync.TryGetConflict(out _, out var cloud));
        Assert.Equal((25, 25), (cloud.summary.apples, Meta.summary.apples));
    }

    [Theory]
    [InlineData("*")]
    [InlineData("ProtectedData*")]
    [InlineData("ProtectedData*", 1)]
    [InlineData("InventoryDto.data", 1)]
    public void LostSavesNeverReplaceTheCloudHoweverOftenTheQuestionIsLeftOpen(string lost, int newest = int.MaxValue)
    {
        ShareTenApples();
        Array.ForEach(Enum.GetValues<BackpackSlotProductId>(), _laptop.Game.Get<InventoryDataHolder>().AddSlot);
        _laptop.Apples = 12;
        _laptop.Quit();
        // Deletes the matching files from the newest on, as many as the case says; without a
        // number, all that match.
        foreach (var file in Directory.GetFiles(_laptop.Folder["AppData"], lost).OrderByDescending(File.GetLastWriteTimeUtc).Take(newest))
            File.Delete(file);
        // The journal goes too, so that the next start has just the remaining save files to go by.
        File.Delete(_laptop.Folder["AppData/safe.journal"]);

        // Two starts in a row, because the first must not note the damaged state as synced and let
        // the second upload it.
        Assert.Equal([Conflict, Conflict], [_laptop.Start(), _laptop.Start()]);
        _laptop.Await(_laptop.Sync.ResolveConflictAsync(keepCloud: true));

        _laptop.Start();
        Assert.Equal((CloudSyncStatus.Idle, 12), (_laptop.Sync.Status, _laptop.Apples));
    }

    [Fact]
    public void TheCloudNeverClaimsProgressThatTheFilesDoNotHold()
    {
        // A folder in the place of each slot's draft makes the writes fail. All three slots are
        // blocked, since a save could otherwise go to a free one.
        _desk.Begin();
        for (var slot = 0; slot < 3; slot++)
            Directory.CreateDirectory(_desk.Folder[$"AppData/ProtectedData{slot}.data{SafeFile.DraftExtension}"]);
        _desk.Apples = 5;

        _desk.Await(_desk.Sync.SyncNowAsync());

        // The game holds 5 apples in memory but could not write them, so the cloud's summary has
        // to stay at 0.
        Assert.Equal(("Upload failed", 0), (_desk.Events[^1], Meta.summary.apples));
    }

    [Fact]
    public void AFolderThatWasEmptiedUnderTheRunningGameComesBackFromTheSafeCopy()
    {
        _desk.Start();
        _desk.Apples = 10;
        _desk.Await(_desk.Sync.SyncNowAsync());
        _desk.Game.Test.Run(11);
        Directory.Delete(_desk.Folder["AppData"], recursive: true);
        _desk.Apples = 11;
        _desk.Quit();

        // The first 10 is read before the start and shows that the quit uploaded nothing from the
        // emptied folder; the start then uploads the 11 apples.
        Assert.Equal((10, Upload, 11), (Meta.summary.apples, _desk.Start(), Meta.summary.apples));
    }

    [Theory]
    [InlineData("99.0", 1, true)]
    [InlineData("99.0", 1, false)]
    [InlineData("0.0", 2, true)]
    public void ALaterVersionsProgressIsNeitherRestoredNorOverwrittenNorAskedAbout(string version, int schema, bool isThereAtStart)
    {
        _desk.Begin();
        // Either a higher app version or a higher schema makes the content a later version's. The
        // hash matches no real snapshot, which makes any overwriting show.
        var later = Meta = Meta with { appVersion = version, schemaVersion = schema, snapshotHash = "theirs" };
        if (isThereAtStart)
            Assert.Equal(None, _desk.Start());

        // Without the start above, the desk is still in its first run and meets the later version
        // in the middle of play.
        _desk.Apples = 5;
        _desk.Await(_desk.Sync.SyncNowAsync());
        _desk.Await(_desk.Sync.ResolveConflictAsync(keepCloud: false));

        Assert.Equal((CloudSyncStatus.GameOutdated, false), (_desk.Sync.Status, _desk.Game.Runtime.WantsRestart));
        _desk.Quit();
        // The comparison comes after the quit, because quitting is one more occasion to upload.
        Assert.True(Records.Equal(later, Meta));
    }

    [Theory]
    [InlineData("story", Conflict)]
    [InlineData("flag", Conflict)]
    [InlineData("record nobody has heard of", Conflict)]
    [InlineData("record without slots", Conflict)]
    [InlineData("bookkeeping", RestoreFromCloud)]
    public void WhatWasPlayedBeforeAKillIsNotReplacedUnasked(string change, CloudSyncAction expected)
    {
        _desk.Begin();
        var (game, files) = (_desk.Game, _desk.Game.Get<ILocalDataProvider>());
        // Each case changes one thing that the apples don't show. The first four count as
        // progress, even in a record that the game has no holder for or one saved past the
        // holders; the menu counter does not.
        Action play = change switch
        {
            "story" => () => game.Get<PlayerDataHolder>().Data.currentDifficulty = "Hard",
            "flag" => () => game.Get<GlobalDataHolder>().Data.specialOfferPurchased = true,
            "record nobody has heard of" => () => game.Get<RegistryHolder>().GetHolder<DataHolderTests.Bag>().Data.keys = ["gate"],
            "record without slots" => () => files.Save(new DataHolderTests.Bag { apples = 1 }, PathType.Persistent, "_ghost"),
            _ => () => game.Get<SettingsHolder>().Data.countMainMenuLoad += _desk.Apples + 1,
        };
        play();
        // One step writes the change to the disk, and the kill then leaves no chance to upload it.
        game.Test.Step();
        _desk.Kill();
        Assert.Equal([RestoreFromCloud, Upload], [_laptop.Start(), _laptop.Start()]);
        _laptop.Apples = 7;
        _laptop.Quit();

        // The laptop's 7 apples are in the cloud by now. With unsent progress on the desk that is
        // a conflict; with the counter alone changed, the cloud's state may replace the desk's.
        Assert.Equal(expected, _desk.Start());
    }

    [Theory]
    [InlineData(false, None)]
    [InlineData(true, RestoreFromCloud)]
    public void AnUploadWhoseConfirmationWasLostIsRecognisedAsOnesOwn(bool isCarriedOn, CloudSyncAction expected)
    {
        _desk.Begin();
        _desk.Apples = 5;
        var settings = _desk.Game.Runtime.Settings.FilePath;
        var asItWas = "";
        // Saved runs when the upload has arrived but before the controller learns of it, so this
        // copy of the settings knows nothing of a confirmation.
        var backend = new WatchedBackend(_desk.Game.Get<ICloudSaveBackend>()) { Saved = () => asItWas = File.ReadAllText(settings) };
        _desk.Await(_desk.Game.Runtime.Project.Create<CloudSyncController>(backend, new CloudClient("0.1.0", "Test")).SyncAtStartAsync());
        _desk.Kill();
        // Putting the copy back after the kill leaves the device as if it had died between the
        // upload and the note of it.
        File.WriteAllText(settings, asItWas);
        if (isCarriedOn)
        {
            Assert.Equal([RestoreFromCloud, Upload], [_laptop.Start(), _laptop.Start()]);
            _laptop.Apples = 6;
            _laptop.Quit();
        }

        // The cloud's content is the desk's own upload, so there is nothing to do. If the laptop
        // has built on it, the desk can follow without a question; a conflict here would mean that
        // it didn't know its own upload.
        Assert.Equal(expected, _desk.Start());
    }

    [Fact]
    public void WithAMistakeInTheSettingsNothingSyncsUntilItIsMended()
    {
        _desk.Begin();
        _desk.Quit();
        var (sound, hash) = (File.ReadAllText(_desk.Folder[StoredSettings.FileName]), Meta.snapshotHash);
        // Taking out the comma between two strings makes the file invalid JSON, while the sound
        // text is kept to mend it with.
        _desk.Folder.Write(StoredSettings.FileName, sound.Replace("\",\"", "\" \""));

        // The second start shows that the first did not replace the broken file with fresh
        // settings, which would have let the sync go on.
        Assert.Equal([None, None], [_desk.Start(), _desk.Start()]);
        _desk.Apples = 5;
        Assert.Equal(CloudSyncStatus.SettingsUnreadable, _desk.Sync.Status);
        _desk.Quit();
        Assert.Equal(hash, Meta.snapshotHash);

        _desk.Folder.Write(StoredSettings.FileName, sound);
        Assert.Equal((Upload, 5), (_desk.Start(), Meta.summary.apples));
    }

    [Theory]
    [InlineData("", null, 0)]
    [InlineData("ProtectedData", """{"key":"AA==","apples":"AA=="}""", 1)]
    [InlineData("PlayerData", """{"count":3}""", 1)]
    [InlineData("Gems", "{}", 1)]
    [InlineData("Gems", "garbage", 1)]
    [InlineData("Hats", """{"count":3}""", 20_000)]
    [InlineData("Hats", """{"count":3}""", 1, SnapshotCheck.MostBytes)]
    public void ASnapshotOfNoUseIsRefusedAndThePlayerCanReplaceIt(string record, string? json, int copies, int length = 0)
    {
        // The padding is white space, which leaves the JSON valid. In the last case this one file
        // reaches the size limit by itself, so the length is the reason for the refusal.
        ForgeCloud(record, json?.PadRight(length), copies);

        _desk.Start();

        Assert.Equal(("Restore unreadable", false), (_desk.Events[^1], _desk.Game.Runtime.WantsRestart));
        // The refused snapshot must not lock the player out: choosing this device still replaces
        // it.
        _desk.Await(_desk.Sync.SyncNowAsync());
        _desk.Await(_desk.Sync.ResolveConflictAsync(keepCloud: false));
        Assert.Equal("Upload ok", _desk.Events[^1]);
    }

    [Theory]
    [InlineData("Registries", """{"registry":[{"backupIndex":-77,"type":"Gems"},{}]}""")]
    [InlineData("MigrationStatuses0", """{"statuses":[null]}""")]
    public void ARecordOfNonsenseInASnapshotDoesNotStopTheGame(string record, string json)
    {
        ForgeCloud(record, json, copies: 1);

        // The snapshot is accepted as a whole in spite of the odd record, so the second start is
        // the one that has to cope with it.
        Assert.Equal(RestoreFromCloud, _desk.Start());
        _desk.Start();

        Assert.Null(_desk.Game.Runtime.ExitCode);
    }

    [Fact]
    public void ADeviceThatCannotNoteItsRestoreDoesNotRestartForEver()
    {
        _desk.Begin();
        _desk.Quit();
        Assert.Equal([RestoreFromCloud, Upload], [_laptop.Start(), _laptop.Start()]);
        _laptop.Apples = 5;
        _laptop.Quit();
        // A folder where the settings' draft would go makes them impossible to write, so the desk
        // cannot note that it has restored.
        Directory.CreateDirectory(_desk.Folder[StoredSettings.FileName + SafeFile.DraftExtension]);

        // The second start must see from the saves themselves that the restore is done; relying on
        // the missing note would restore and restart each time.
        Assert.Equal([RestoreFromCloud, Upload], [_desk.Start(), _desk.Start()]);
    }

    [Fact]
    public void WhatIsPlayedAfterARestoreThatFailedIsNotReplacedUnasked()
    {
        _desk.Start();
        _desk.Apples = 10;
        _desk.Quit();
        _laptop.Start();
        _laptop.Quit();
        // Without the marker the fetched files are not swapped in, so the next run goes on with
        // the laptop's old saves although a restore was begun.
        File.Delete(_laptop.Folder[SaveSwap.ReadyMarkerName]);
        _laptop.Start(new CancellationToken(canceled: true));
        // The marker returns while the game runs, after the moment at which this start could have
        // acted on it.
        _laptop.Folder.Write(SaveSwap.ReadyMarkerName, "");

        Assert.Equal(Conflict, _laptop.Await(_laptop.Sync.SyncAtStartAsync()));
        _laptop.Apples = 3;
        _laptop.Quit();

        Assert.Equal(Conflict, _laptop.Start());
        // The 3 apples are still there, so the marker has not led to a swap over them, and the
        // cloud keeps its 10.
        Assert.Equal((3, 10), (_laptop.Apples, Meta.summary.apples));
    }

    [Fact]
    public void AStartThatRanOutOfTimeUploadsNothingForTheRestOfTheRun()
    {
        _desk.Start(new CancellationToken(canceled: true));
        _desk.Quit();

        // The quit would normally upload. After a start that was cut short the device doesn't know
        // what the cloud holds, so it sends nothing.
        Assert.Equal("Start cancelled", _desk.Events[^1]);
        Assert.Null(cloud.Content);
    }

    [Fact]
    public void LosingTheFocusUploadsButNotWithinTheIntervalWhateverTheClockSays()
    {
        var time = new SettableTime();
        _desk.Start();
        _desk.Start();
        _desk.Apples = 1;
        _desk.Await(_desk.Sync.SyncNowAsync());
        _desk.Apples = 2;
        var sync = _desk.Game.Runtime.Project.Create<CloudSyncController>(time, new CloudClient("0.1.0", "Test"));
        _desk.Game.Runtime.Project.Create<CloudSyncLifecycle>(sync).Initialize();
        _desk.Await(sync.SyncAtStartAsync());
        _desk.Apples = 5;

        // The sync at the start uploaded 2 apples. After 59 seconds losing the focus uploads
        // nothing; after 61 it sends the 5. Slip goes back an hour each round and must make no
        // difference.
        foreach (var (seconds, expected) in ((int, int)[])[(59, 2), (2, 5)])
        {
            time.Now += TimeSpan.FromSeconds(seconds);
            time.Slip -= TimeSpan.FromHours(1);
            _desk.Game.Runtime.SetFocus(true);
            _desk.Game.Runtime.SetFocus(false);
            _desk.Game.Test.Until(() => sync.Status == CloudSyncStatus.Idle);
            Assert.Equal(expected, Meta.summary.apples);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheLastUploadIsWaitedForAlsoBehindAnother(bool isBusy)
    {
        _desk.Start();
        _desk.Start();
        var project = _desk.Game.Runtime.Project;
        var sync =
            project.Create<CloudSyncController>(new SlowCloud(project.Resolve<ICloudSaveBackend>()), new CloudClient("0.1.0", "Test"));
        var start = sync.SyncAtStartAsync();
        _desk.Game.Test.UntilOutside(() => start.IsCompleted);
        var lifecycle = project.Create<CloudSyncLifecycle>(sync);
        if (isBusy)
        {
            _desk.Apples = 5;
            // Deliberately not awaited: the upload of 5 apples is still under way when the count
            // becomes 7 and the lifecycle ends.
            _ = sync.SyncNowAsync();
        }

        _desk.Apples = 7;
        // Dispose has to block until the latest state is uploaded, as the cloud is read right
        // after it. With another upload running, it must wait for that one and then still send the
        // 7.
        lifecycle.Dispose();

        Assert.Equal(7, Meta.summary.apples);
    }

    [Fact]
    public void DeletionLeavesNothingAndOptingBackInNeverRestarts()
    {
        _laptop.Start();
        Assert.True(_laptop.Await(_laptop.Sync.DeleteCloudDataAsync()));
        Assert.Null(cloud.Content);

        _desk.Start();
        _desk.Apples = 5;
        _desk.Await(_desk.Sync.SyncNowAsync());
        // The cloud now holds the desk's progress, which a start could have restored. In a running
        // game it becomes a question instead, so that opting in doesn't force a restart.
        Assert.Equal(Conflict, _laptop.Await(_laptop.Sync.EnableAsync()));
        Assert.False(_laptop.Game.Runtime.WantsRestart);

        _laptop.Await(_laptop.Sync.DeleteCloudDataAsync());
        // Opting out is remembered across the restart, and with the cloud empty again, enabling
        // simply uploads.
        _laptop.Start();
        Assert.Equal(CloudSyncStatus.OptedOut, _laptop.Sync.Status);
        Assert.Equal(Upload, _laptop.Await(_laptop.Sync.EnableAsync()));
    }

    [Fact]
    public void ATransferCodeBringsTheSendersLatestProgress()
    {
        ShareTenApples();
        _desk.Start();
        _desk.Start();
        _desk.Apples = 77;
        string? code = null;
        _laptop.Sync.TransferCodeReceived += shown => code = shown;
        using var scope = _laptop.Game.Runtime.Enter();
        // Not awaited yet, because receiving ends only once the desk has sent its progress with
        // the code that this call brings out.
        var receiving = _laptop.Sync.ReceiveProgressAsync("laptop", default);

        Assert.False(_desk.Await(_desk.Sync.SendProgressAsync("WRONG-WRONG-WRONG-WRONG")));
        _laptop.Game.Test.UntilOutside(() => code is not null);
        _laptop.Game.Test.Run(2);
        Assert.False(receiving.IsCompleted);
        // The desk's 77 apples are not in the cloud yet, so sending has to upload them first. The
        // spaces stand for a carelessly pasted code.
        Assert.True(_desk.Await(_desk.Sync.SendProgressAsync($" {code} ")));

        Assert.Equal(CloudTransferResult.Done, _laptop.Await(receiving));
        Assert.DoesNotContain(_laptop.Game.Test.Logged(LogKind.Info), line => line.Contains(code!));
        _laptop.Start();
        Assert.Equal(77, _laptop.Apples);
    }

    /// <summary>
    /// Passes each call on and runs the two hooks around a save. Saved is skipped when the save
    /// throws, so it marks an upload that has really arrived.
    /// </summary>
    protected sealed class WatchedBackend(ICloudSaveBackend backend) : ICloudSaveBackend
    {
        public Action? Saving { get; init; }

        public Action? Saved { get; init; }

        public Task<CloudSnapshotMeta?> LoadMetaAsync() => backend.LoadMetaAsync();

        public Task<byte[]?> LoadSnapshotAsync() => backend.LoadSnapshotAsync();

        public Task DeleteAllAsync() => backend.DeleteAllAsync();

        public async Task SaveAsync(byte[] snapshot, CloudSnapshotMeta meta)
        {
            Saving?.Invoke();
            await backend.SaveAsync(snapshot, meta);
            Saved?.Invoke();
        }
    }

    /// <summary>
    /// Delays just the loading of the meta and the saving, long enough for a test to act while an
    /// upload is under way.
    /// </summary>
    private sealed class SlowCloud(ICloudSaveBackend drive) : ICloudSaveBackend
    {
        public async Task<CloudSnapshotMeta?> LoadMetaAsync()
        {
            await Task.Delay(100);
            return await drive.LoadMetaAsync();
        }

        public Task<byte[]?> LoadSnapshotAsync() => drive.LoadSnapshotAsync();

        public async Task SaveAsync(byte[] snapshot, CloudSnapshotMeta meta)
        {
            await Task.Delay(100);
            await drive.SaveAsync(snapshot, meta);
        }

        public Task DeleteAllAsync() => drive.DeleteAllAsync();
    }
}
