/*
 * Plays the way from the start scene to the menu through Road, which clicks texts and waits for
 * others to appear. The tests cover the policy, the first reward, the notices, a failed preload
 * and progress from the cloud. Where something has to survive a restart, one Road is disposed
 * before the next opens the same TempFolder, and remote records or settings are handed in through
 * prepare so that they are there before the first scene loads. The store's update is tested alone,
 * on a TestRuntime without the game.
 */
using Gloamvale.Game.Boot.Menu;
using Gloamvale.Game.Boot.Start;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Payouts;

namespace Gloamvale.Tests.Game.Boot;

public sealed class StartTests
{
    [Fact]
    public void ThePolicyAndTheApplesComeOnceAndTheApplesFlyOnlyWhenTheMenuIsSeen()
    {
        using var folder = new TempFolder();
        // The first Road must be closed before the second opens its folder, as the second reads
        // what the first has saved.
        using (var first = new Road(folder).ToMenu())
        {
            Assert.Contains("0", first.Test.Texts());
            Assert.Equal(MenuEntrance.Theme, first.Get<IAudioSystem>().CurrentThemeClip);
            // The balance above still reads 0 with the menu open. Only now do the coins appear,
            // and the counter reaches 50 once they have landed.
            first.Test.Until(() => first.Runtime.Scenes.Active.GetAll<Coin2dProjectile>().Count > 0);
            first.Test.Run(2.5f);
            Assert.Contains("50", first.Test.Texts());
        }

        using var second = new Road(folder);
        // Nothing is clicked here: if the policy came up again, the menu would not appear and the
        // wait would fail.
        second.Await("MENU_PLAY");
        Assert.Contains("50", second.Test.Texts());
        second.Test.Run(1);
        Assert.Empty(second.Runtime.Scenes.Active.GetAll<Coin2dProjectile>(includeInactive: true));
    }

    [Fact]
    public void OnlyAcceptingGetsPastThePolicy()
    {
        using var road = new Road(prepare: runtime => runtime.Settings.SetString("Link.TermsOfUse", "https://example.org/terms"));
        road.Click("PRIVACY_TERMS");
        Assert.Equal(["https://example.org/terms"], ((HeadlessDesktop)road.Runtime.Desktop).OpenedLinks);
        Assert.DoesNotContain(road.Test.Text("PRIVACY_POLICY"), road.Test.Texts());

        // Closing the window from code is not consent. The flag stays false, and ToMenu can only
        // succeed because the accept button can still be clicked afterwards.
        road.Game.Windows().CloseWindow(WindowType.PrivacyPolicy);
        road.Test.Run(2);
        Assert.False(road.Get<GlobalDataHolder>().Data.privacyPolicyAccepted);
        road.ToMenu();
    }

    [Fact]
    public void AllNoticesAreShownInTurnAndTheGameStartsOffline()
    {
        using var road = new Road(prepare: runtime => runtime.SetRemoteRecords("""
            {
              "DeviceRequirementsConfig": { "correctParseMarker": true, "RequiredRam": 99999999 },
              "VersionConfig": { "correctParseMarker": true, "version": "9.1" }
            }
            """));
        road.Runtime.Settings.SetString("Link.Store", "https://example.org/store");
        road.Get<InternetCheckerController>().PretendOffline = true;

        // The numbers from the records appear in the notices and so identify them. Each notice has
        // to be confirmed before the next is shown: memory, then network, then version.
        road.Click("PRIVACY_ACCEPT").Await("99999999");
        road.Click("POP_BUT_GOT_IT").Await("POP_TITLE_NO_INTERNET");
        road.Click("POP_BUT_GOT_IT").Await("9.1");
        road.Click("UPDATE_NOW");
        // Choosing to update does not let the player past the notice; only UPDATE_LATER leads on
        // to the menu.
        Assert.Equal(Scenes.StartScene, road.SceneName);
        road.Click("UPDATE_LATER").Await("MENU_PLAY");
    }

    [Fact]
    public void AFullDiskEndsTheGame()
    {
        using var road = new Road(prepare: runtime => runtime.SetRemoteRecords("""
            { "DeviceRequirementsConfig": { "correctParseMarker": true, "RequiredFreeSpace": 2000000000 } }
            """));
        // The policy has not been accepted at this point, so this notice must appear without
        // waiting for it.
        road.Click("POP_BUT_GOT_IT");
        Assert.NotNull(road.Runtime.ExitCode);
    }

    [Fact]
    public void ABrokenRecordDoesNotUseTheRewardUp()
    {
        using var folder = new TempFolder();
        // The record lacks correctParseMarker, so its 7 apples are not paid out, and neither is
        // the built-in reward: the balance stays 0.
        using (var broken = new Road(folder, runtime => runtime.SetRemoteRecords("""{ "CommonConfig": { "firstEnterReward": 7 } }"""))
            .ToMenu())
            Assert.Equal(0, broken.Get<IApplesHolder>().GetGoldenApplesCount());

        // With no CommonConfig in the remote document the built-in record applies. Its 50 apples
        // arrive only if the earlier run did not mark the reward as given.
        using var mended = new Road(folder, runtime => runtime.SetRemoteRecords("{}"));
        mended.Await("MENU_PLAY");
        Assert.Equal(50, mended.Get<IApplesHolder>().GetGoldenApplesCount());
    }

    [Fact]
    [MayLog("is broken")]
    public void AFailedPreloadIsShownAndTheRoadGoesOn()
    {
        using var road = new Road();
        road.Runtime.Content.Add<Template>("Broken", () => throw new InvalidDataException());
        // The label puts the failing template among the things that are loaded ahead, so its
        // exception strikes during the start.
        road.Runtime.Content.Label("ShopUI", "Broken");

        road.Click("PRIVACY_ACCEPT").Await("POP_TEXT_ERROR_FATAL");
        // A second without a click shows that the start waits for the message to be confirmed and
        // does not slip past it.
        road.Test.Run(1);
        Assert.Equal(Scenes.StartScene, road.SceneName);
        road.Click("POP_BUT_GOT_IT").Await("MENU_PLAY");
        Assert.Single(road.Test.TakeExceptions());
    }

    /// <summary>
    /// The old computer leaves its progress in the cloud folder, a new one fetches it and asks for
    /// a restart, and a third Road on the new computer's folder shows the result. In the second
    /// case that folder already holds progress of its own, which must give way to the cloud's.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ANewComputerRestartsWithTheCloudsProgressAlsoWhenTheGameWasOpenedThereBefore(bool wasOpened)
    {
        using TempFolder cloud = new(), newComputer = new();
        void UseCloud(Runtime runtime) => runtime.Settings.SetString(CloudFolder.Setting, cloud.Path);
        using (var old = new Road(prepare: UseCloud).ToMenu())
        {
            // Added to the first reward of 50, these make the 57 that is expected at the end.
            old.Get<IApplesHolder>().AddGoldenApples(7, product: null);
            old.Test.Await(old.Get<CloudSyncController>().SyncNowAsync());
        }

        // This run works without the cloud and leaves an accepted policy in the folder, which is
        // why the policy is clicked below only in the other case.
        if (wasOpened)
            new Road(newComputer).ToMenu().Dispose();
        using (var fresh = new Road(newComputer, UseCloud))
        {
            if (!wasOpened)
                fresh.Click("PRIVACY_ACCEPT");
            fresh.Test.Until(() => fresh.Runtime.WantsRestart);
            // While the restart is pending the start must not go on to the menu, so the scene is
            // checked again after a second.
            fresh.Test.Run(1);
            Assert.Equal(Scenes.StartScene, fresh.SceneName);
        }

        using var restarted = new Road(newComputer);
        restarted.Await("MENU_PLAY");
        Assert.Contains("57", restarted.Test.Texts());
    }

    [Fact]
    public void ACloudThatNeverAnswersHoldsTheStartForTenSeconds()
    {
        using var road = new Road();
        // Road has already loaded its start scene in the constructor. The replacement takes effect
        // only when the scene is loaded again, as is done below.
        road.Replace(Scenes.StartScene, scene =>
        {
            scene.Container.Install(new StartInstaller());
            scene.Container.Bind<ICloudSaveBackend, SilentCloud>();
            scene.Container.Bind<CloudSyncController>().WithArguments(new CloudClient("1.0.0", "Test"));
        });
        road.Test.Load(Scenes.StartScene);

        // Waiting for Busy makes the 9.5 seconds count from the beginning of the sync, so they end
        // just short of the ten-second limit.
        road.Click("PRIVACY_ACCEPT").Test.Until(() => road.Get<CloudSyncController>().Status == CloudSyncStatus.Busy);
        road.Test.Run(9.5f);
        Assert.False(road.Runtime.Scenes.IsLoading);
        road.Await("MENU_PLAY");
        Assert.Contains("CloudSync: start sync timed out, loading the game with local progress", road.Test.Logged(LogKind.Info));
    }

    /// <summary>
    /// The three cases are a store that never replies, one without an update, and one whose update
    /// fails. The call has to end within six seconds each time and leave a line in the log instead
    /// of an exception.
    /// </summary>
    [Theory]
    [InlineData(null, "no answer", 0)]
    [InlineData(UpdateAvailability.UpdateNotAvailable, "UpdateNotAvailable", 0)]
    [InlineData(UpdateAvailability.UpdateAvailable, "The store broke down", 1)]
    public void WhateverTheStoreDoesTheStartGoesOn(UpdateAvailability? answer, string logged, int updates)
    {
        using var test = new TestRuntime();
        var store = new Store(answer);
        test.Await(new StoreInAppUpdate(store, test.Runtime.Scheduler, test.Runtime.Log).TryImmediateUpdate(), seconds: 6);

        Assert.Equal(updates, store.Updates);
        Assert.Contains(test.Logged(LogKind.Info).Concat(test.Logged(LogKind.Warning)), line => line.Contains(logged));
    }

    private sealed class SilentCloud : ICloudSaveBackend
    {
        /// <summary>
        /// This task never completes, so only the caller's own time limit can end the wait. The
        /// other methods throw, as the test does not expect to get that far.
        /// </summary>
        public Task<CloudSnapshotMeta?> LoadMetaAsync() => new TaskCompletionSource<CloudSnapshotMeta?>().Task;

        public Task<byte[]?> LoadSnapshotAsync() => throw new NotSupportedException();

        public Task SaveAsync(byte[] snapshot, CloudSnapshotMeta meta) => throw new NotSupportedException();

        public Task DeleteAllAsync() => throw new NotSupportedException();
    }

    private sealed class Store(UpdateAvailability? answer) : IUpdateService
    {
        public int Updates { get; private set; }

        /// <summary>
        /// Without an answer the task stays open for good; otherwise it is complete at once.
        /// </summary>
        public Task<UpdateInfo> GetUpdateInfo() => answer is { } known
            ? Task.FromResult(new UpdateInfo(known, AllowsImmediateUpdate: true))
            : new TaskCompletionSource<UpdateInfo>().Task;

        public Task<(string Status, string? Error)> UpdateImmediately()
        {
            // Counted before the exception, so that a failed attempt is seen by the test as well.
            Updates++;
            throw new IOException("The store broke down");
        }
    }
}
