/*
 * Tests the windows and texts for saves in the cloud: conflicts, deletion, restarts and the time
 * of the last save. The cloud is a folder that several Devices can share, so a second Device
 * leaves a save there and the fixture's own _device then runs into it. Most tests sync, enter the
 * menu, click through the windows by their text keys and check which text is shown. Where the
 * usual parts can't give the wanted case, a test builds its own CloudSyncController with a small
 * double from the end of the class.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Menu.Cloud;
using Gloamvale.Tests.Game.Data.Cloud;

namespace Gloamvale.Tests.Game.Ui;

public sealed class CloudWindowTests : IDisposable
{
    private readonly FolderCloud _cloud = new();
    private readonly Device _device;

    public CloudWindowTests()
    {
        _cloud.Folder.Write("keep.txt", "");
        _device = new Device(_cloud);
    }

    private TestRuntime Test => _device.Game.Test;

    /// <summary>
    /// The device goes first, since it works on the folder that the cloud then disposes of.
    /// </summary>
    public void Dispose()
    {
        _device.Dispose();
        _cloud.Dispose();
    }

    private void EnterMenu() =>
        _device.Game.LoadWithWindows(Scenes.MenuScene, scene => scene.Container.Bind<CloudSaveConflictPresenter>().AndInterfaces());

    private void Click(params string[] names)
    {
        // Each click waits half a second first, so that the window opened by the click before is
        // ready.
        foreach (var name in names)
        {
            Test.Run(0.5f);
            Test.Click(name);
        }
    }

    private void AssertShown(string term)
    {
        Test.Run(0.5f);
        Assert.Single(Test.Texts(term));
    }

    [Fact]
    public void AConflictFoundInALevelIsAskedInTheMenuAndCannotBeEscaped()
    {
        _device.Start();
        _device.Game.LoadWithWindows("SomeLevel");
        using (var other = new Device(_cloud))
        {
            other.Start();
            other.Start();
            other.Apples = 222;
        }

        _device.Apples = 111;
        _device.Await(_device.Sync.SyncNowAsync());
        // The conflict is already known here, but no window may open during a level. It is kept
        // until the menu asks for it.
        Assert.Equal("", _device.Game.ShownWindows());

        EnterMenu();
        var presenter = _device.Game.Get<CloudSaveConflictPresenter>();
        // The first call opens the question. The second returns false because it is already open,
        // so it can't be stacked twice.
        Assert.True(presenter.TryShowPendingConflict());
        Assert.False(presenter.TryShowPendingConflict());
        Test.Press(Key.Escape);
        Test.Run(0.5f);
        // Escape has left the question open. Its text must name the local 111 before the cloud's
        // 222, and the pattern forbids an opening brace, so an unfilled placeholder would fail.
        Assert.Matches("^[^{]*111[^{]*222[^{]*$", Test.Texts().Find(text => text.Contains("111")));

        Click("CLOUD_CONFLICT_KEEP_LOCAL");
        Assert.Equal((false, CloudSyncStatus.Idle, ""), (presenter.IsShowing, _device.Sync.Status, _device.Game.ShownWindows()));
    }

    [Fact]
    public void KeepingACloudThatHasNotFullyArrivedSaysSo()
    {
        using (var other = new Device(_cloud))
        {
            other.Start();
            other.Apples = 222;
        }

        // Only the snapshot is replaced, while its meta file still describes the other device's
        // save. The two no longer match, as when a folder has synced just in part.
        _cloud.Folder.Write(FileCloudSaveBackend.SnapshotFileName, "the one before");
        _device.Start();
        EnterMenu();
        _device.Await(_device.Sync.SyncNowAsync());

        Click("CLOUD_CONFLICT_KEEP_CLOUD");

        AssertShown("CLOUD_CHOICE_FAILED");
    }

    [Fact]
    public void AServerThatTakesItsTimeKeepsThePlayerFromPlayingOn()
    {
        using (var other = new Device(_cloud))
        {
            other.Start();
            other.Apples = 222;
        }

        _device.Start(new CancellationToken(canceled: true));
        EnterMenu();
        var project = _device.Game.Runtime.Project;
        var server = new PatientServer(project.Resolve<ICloudSaveBackend>());
        var sync = project.Create<CloudSyncController>(server, new CloudClient("99.0", "Test", IsJustRestored: true));
        using var presenter = project.Create<CloudSaveConflictPresenter>(sync, _device.Game.Windows());
        // The presenter is initialized before the sync starts, so that it is there when the
        // conflict is found.
        presenter.Initialize();
        _device.Await(sync.SyncAtStartAsync());

        Click("CLOUD_CONFLICT_KEEP_CLOUD");
        AssertShown("LOADING_WAIT");

        // Null means that there is no snapshot. The waiting text must then give way to the failure
        // and not stay beneath it.
        server.Answer.SetResult(null);
        AssertShown("CLOUD_CHOICE_FAILED");
        Assert.Empty(Test.Texts("LOADING_WAIT"));
    }

    [Fact]
    public void AFailedDeletionCanBeTriedAgainAndTheSettingsFollow()
    {
        _device.Begin();
        EnterMenu();
        _device.Game.Windows().OpenWindow(WindowType.SettingsPopup);
        AssertShown("CLOUD_STATUS_SYNCED");
        Click("CloudMore", "CLOUD_DELETE_BUTTON", "CLOUD_DELETE_CANCEL");
        Assert.Equal(CloudSyncStatus.Idle, _device.Sync.Status);

        File.Delete(_cloud.Folder[FileCloudSaveBackend.MetaFileName]);
        // A directory in place of the meta file makes the deletion fail, because File.Delete can't
        // remove a directory.
        var obstacle = Directory.CreateDirectory(_cloud.Folder[FileCloudSaveBackend.MetaFileName]);
        Click("CLOUD_DELETE_BUTTON", "Accept");
        AssertShown("CLOUD_DELETE_FAILED");

        obstacle.Delete();
        // With the directory gone the same button works. The failure message has to be closed
        // first, as it covers the settings.
        Click("Close", "CLOUD_DELETE_BUTTON", "Accept");
        AssertShown("CLOUD_DELETE_DONE");
        Click("Close");
        // The settings were open all along, so their status line must have followed the deletion.
        AssertShown("CLOUD_STATUS_OFF");

        Click("CLOUD_ENABLE");
        AssertShown("CLOUD_STATUS_SYNCED");
    }

    [Fact]
    public void WithoutARestarterThePlayerIsAskedAgainAndAgain()
    {
        using (var other = new Device(_cloud))
            other.Begin();
        _device.Start(new CancellationToken(canceled: true));
        EnterMenu();
        var project = _device.Game.Runtime.Project;
        var sync = project.Create<CloudSyncController>(new NoRestarter(), new CloudClient("99.0", "Test"));
        project.Create<CloudSaveRestartPresenter>(sync).Initialize();

        _device.Await(sync.SyncAtStartAsync());
        AssertShown("CLOUD_RESTART_TEXT");
        Test.Press(Key.Escape);

        // Escape may close the window, but it must be back within the half second that AssertShown
        // waits.
        AssertShown("CLOUD_RESTART_TEXT");
    }

    /// <summary>
    /// Two hours east, 21:50 is 23:50. At 23:55 it is still the same day and the time is enough,
    /// while at 00:10 the day has changed and the date is put in front.
    /// </summary>
    [Theory]
    [InlineData("2026-03-01T21:55:00Z", "23:50")]
    [InlineData("2026-03-01T22:10:00Z", "01.03 23:50")]
    public void TheDateIsShownAfterLocalMidnight(string now, string expected) =>
        Assert.Equal(
            expected, CloudSaveStatusText.FormatTime(DateTimeOffset.Parse("2026-03-01T21:50Z").UtcDateTime, new TwoHoursEast(now)));

    private sealed class NoRestarter : IAppRestarter
    {
        public bool CanRestart => false;

        public void Restart()
        {
        }
    }

    /// <summary>
    /// Passes everything on to the real backend except loading the snapshot, which stays pending
    /// until the test sets Answer.
    /// </summary>
    private sealed class PatientServer(ICloudSaveBackend drive) : ICloudSaveBackend
    {
        public TaskCompletionSource<byte[]?> Answer { get; } = new();

        public Task<CloudSnapshotMeta?> LoadMetaAsync() => drive.LoadMetaAsync();

        public Task<byte[]?> LoadSnapshotAsync() => Answer.Task;

        public Task SaveAsync(byte[] snapshot, CloudSnapshotMeta meta) => drive.SaveAsync(snapshot, meta);

        public Task DeleteAllAsync() => drive.DeleteAllAsync();
    }

    /// <summary>
    /// Fixes both the clock and the zone, so that the result doesn't depend on the machine that
    /// runs the test.
    /// </summary>
    private sealed class TwoHoursEast(string now) : TimeProvider
    {
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.CreateCustomTimeZone("East", TimeSpan.FromHours(2), null, null);

        public override DateTimeOffset GetUtcNow() => DateTimeOffset.Parse(now).ToUniversalTime();
    }
}
