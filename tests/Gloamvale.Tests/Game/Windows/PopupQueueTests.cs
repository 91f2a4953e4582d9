/*
 * Checks when windows may open: the popup queue with its priorities, conditions and waiting time,
 * and the rules that hold back, replace or refuse a window. Most tests register probe windows,
 * load the game with queue entries, call PopulateQueue and start a run with
 * OpenMostPrioritizedWindow. Play does the last step for a whole run and returns what it saw as
 * one string, in which "last X" marks the event raised for the run's final popup. Probes.Add comes
 * before LoadWithWindows wherever both are used.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Store.Local;
using Gloamvale.Game.Store.Platform;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Queue;
using static Gloamvale.Game.Ui.Framework.Windows.WindowAttribute;
using static Gloamvale.Game.Ui.Framework.Windows.WindowType;
using static Gloamvale.Game.Ui.Popups.Queue.WindowQueueCondition;

namespace Gloamvale.Tests.Game.Windows;

public sealed class PopupQueueTests
{
    [Fact]
    public void ThreePopupsComeInARowByPriorityAndThenOneEveryFiveMinutes()
    {
        using var game = new TestGame();
        WindowType[] types = [Shop, Missions, Chapters, GameMode, TripBook];
        Probes.Add(game, [.. types.Select(type => (type, new[] { AsTransient }))]);
        var clock = new SettableTime();
        // Chapters has priority 9 and comes first; the other four share priority 1 and keep the
        // order of the array. RateUs would beat them all with 99, but its condition does not hold
        // here, so it is neither shown nor counted.
        var entries = types.Select(type => new WindowQueueSettings(type, type == Chapters ? 9 : 1, Always));
        game.LoadWithWindows(
            build: scene => scene.Container.BindInstance<TimeProvider>(clock),
            queue: [.. entries, new(RateUs, 99, RateUsToShow)]);
        var queue = game.Get<WindowHandlerWrapper>();
        queue.PopulateQueue();
        // Filling the queue a second time must not double it: of five entries three are shown, and
        // PopupsToShow has to be 2 afterwards.
        queue.PopulateQueue();

        Assert.Equal("Chapters, Shop, last Missions, Missions", Play(game));
        Assert.Equal(2, queue.PopupsToShow);
        // The wait ends at exactly 300 seconds: after 299 nothing opens, and one second later a
        // single popup does.
        clock.Now += TimeSpan.FromSeconds(299);
        Assert.Equal("", Play(game));
        clock.Now += TimeSpan.FromSeconds(1);
        Assert.Equal("last GameMode, GameMode", Play(game));
    }

    /// <summary>
    /// In "skips", the flag on Missions ends the run after it, so Chapters is left out. In the
    /// refused cases NoInternetInfo takes the place of Missions, first or last according to its
    /// priority of 2 or 0. In "is broken" neither window can be built, and an ErrorPopup is all
    /// that shows.
    /// </summary>
    [Theory]
    [InlineData("skips", "last Missions, Missions")]
    [InlineData("is refused", "NoInternetInfo, last Chapters, Chapters")]
    [InlineData("is refused last", "Chapters, last Missions, NoInternetInfo")]
    [InlineData("is broken", "last Chapters, ErrorPopup")]
    public void EveryQueueOfPopupsComesToItsEndThoughSomeCannotOpen(string entry, string expected)
    {
        using var game = new TestGame();
        var probes = Probes.Add(game, (Missions, [AsTransient, InternetDependable]), (Chapters, [AsTransient]));
        game.LoadWithWindows(
            queue: [new(Missions, entry == "is refused last" ? 0 : 2, Always, entry == "skips"), new(Chapters, 1, Always)]);
        // The prefix covers both "is refused" and "is refused last".
        game.Get<InternetCheckerController>().PretendOffline = entry.StartsWith("is refused");
        probes.FailsIn = entry == "is broken" ? "New" : null;
        game.Get<WindowHandlerWrapper>().PopulateQueue();

        // Tuple elements are evaluated from left to right, so the run is over before its
        // exceptions are counted. Two are expected when broken, one for each queue entry.
        var (seen, failures) = (Play(game), game.Test.TakeExceptions().Count);

        Assert.Equal(expected, seen);
        Assert.Equal(entry == "is broken" ? 2 : 0, failures);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AFullDiskIsExplainedAndEndsTheGameHoweverThePopupIsClosed(bool withEscape)
    {
        using var game = new TestGame();
        game.LoadWithWindows(
            build: scene => scene.Container.Bind<IDeviceInfo, FullDisk>(), queue: new WindowQueueSettings(ErrorPopup, 1, NoFreeSpace));
        var queue = game.Get<WindowHandlerWrapper>();
        queue.PopulateQueue();
        // Play is not used here, because it would close the popup by code, while this test needs a
        // key to do it.
        game.Test.Await(queue.OpenMostPrioritizedWindow());
        game.Test.Run(0.5f);
        Assert.Contains(game.Runtime.Texts.Get("POP_TEXT_NO_SPACE_PHONE"), game.Test.Texts());

        game.Test.Press(withEscape ? Key.Escape : Key.Return);

        Assert.Equal(0, game.Runtime.ExitCode);
    }

    [Fact]
    public void ModalWindowsWaitForTheHudWithTheirDataButAnErrorDoesNot()
    {
        using var game = new TestGame();
        Probes.Add(game, (HudTopBar, [AsTransient]), (HudBeltBar, [AsTransient]), (Missions, [AsTransient, Modal]),
            (Chapters, [AsTransient, Modal]));
        // Hud names two windows, and modal windows wait until both are open. Missions comes from
        // the queue and Chapters from a direct call, so both ways in are held back.
        game.LoadWithWindows(build: scene => scene.Container.Bind<IHudLoader, Hud>(), queue: new WindowQueueSettings(Missions, 1, Always));
        var (windows, queue) = (game.Windows(), game.Get<WindowHandlerWrapper>());

        queue.PopulateQueue();
        game.Test.Await(queue.OpenMostPrioritizedWindow());
        windows.OpenWindow(Chapters, "kept");
        windows.OpenWindow(HudTopBar);
        windows.OpenWindow(ErrorPopup);
        game.Test.Step(3);
        // One bar is not enough to release the modal windows, and the queue counts as running
        // while its popup waits. ErrorPopup gets through regardless.
        Assert.Equal(("HudTopBar ErrorPopup", true), (game.ShownWindows(), queue.IsShowingWindowQueue));

        windows.CloseWindow(ErrorPopup);
        windows.OpenWindow(HudBeltBar);
        // Opening the second bar releases both at once, in the order in which they were asked for,
        // and Chapters still has the data it was given.
        Assert.Equal("HudTopBar HudBeltBar Missions Chapters", game.ShownWindows());
        Assert.Equal("kept", ((ProbeWindow)windows.GetTopWindow()!).Data);
    }

    [Fact]
    public void PromptsWaitForTheLastBlockerAndTheShopForItsStore()
    {
        using var game = new TestGame();
        Probes.Add(game, (PopupText, [AsTransient, PromptMessage]), (Shop, [AsTransient]));
        game.LoadWithWindows();
        // The fault is set before the store is initialized again, so that the provider meets it;
        // Shop then ends in an ErrorPopup.
        game.Get<LocalStore>().Fault = StoreFault.ConnectionFails;
        game.Test.Await(game.Get<StoreProvider>().Initialize(force: true));
        var prompts = game.Get<PromptMessageWindowValidator>();

        // Blocks are counted by their owner: after the first Unblock the other owner still holds
        // the prompt back, and only the last one lets it open, with its data intact.
        prompts.Block(game);
        prompts.Block(this);
        game.Windows().OpenWindow(PopupText, "Locked");
        game.Windows().OpenWindow(Shop);
        prompts.Unblock(game);
        Assert.Equal("ErrorPopup", game.ShownWindows());

        prompts.Unblock(this);
        Assert.Equal("Locked", ((ProbeWindow)game.Windows().GetTopWindow()!).Data);
        Assert.Equal("ErrorPopup PopupText", game.ShownWindows());
    }

    [Fact]
    public void AnExperimentPutsOneWindowInThePlaceOfAnother()
    {
        using var game = new TestGame(prepare: runtime => runtime.SetRemoteRecords("""
            { "AbConfig": { "correctParseMarker": true, "windowTypeOverride": [{ "original": "Shop", "override": "Missions" }] } }
            """));
        Probes.Add(game, (Shop, []), (Missions, []));
        game.LoadWithWindows();

        game.Windows().OpenWindow(Shop);
        // The probe's button closes its window, so the next opening starts from nothing.
        game.Test.Click("Probe");
        game.Windows().OpenWindow(Shop);
        // Shop already stands for Missions, so this must not add a second window. Asking for or
        // closing Shop acts on Missions too, and closing it twice does no harm.
        game.Windows().OpenWindow(Missions);

        Assert.Equal("Missions", game.ShownWindows());
        Assert.True(game.Windows().IsOpen(Shop));
        game.Windows().CloseWindow(Shop);
        game.Windows().CloseWindow(Shop);
        Assert.False(game.Windows().IsOpen(Missions));
    }

    /// <summary>Starts a run and closes whatever it shows, one window at a time.</summary>
    private static string Play(TestGame game)
    {
        var (queue, seen) = (game.Get<WindowHandlerWrapper>(), new List<string>());
        // Subscribed before the run starts, since the event comes before its window is noted
        // below. Every call fills a list of its own, so a handler from an earlier run cannot alter
        // a later result.
        queue.OnLastAutoPopupShowed += type => seen.Add($"last {type}");
        game.Test.Await(queue.OpenMostPrioritizedWindow());
        for (var round = 0; round < 6; round++)
        {
            game.Test.Step(3);
            // A round without a window is passed over, not taken as the end, because the next
            // popup may need more frames to appear.
            if (game.Windows().GetTopWindow() is not { } top)
                continue;

            seen.Add(game.ShownWindows());
            top.Close();
        }

        // Six rounds must be enough for the queue to finish; a run that got stuck fails here even
        // if the windows seen were right.
        Assert.False(queue.IsShowingWindowQueue);
        return string.Join(", ", seen);
    }

    private sealed class FullDisk : IDeviceInfo
    {
        /// <summary>
        /// Zero is what makes the NoFreeSpace condition hold.
        /// </summary>
        public long HasFreeSpace => 0;

        public long HasRAM => 64_000;
    }

    private sealed class Hud : IHudLoader
    {
        public IReadOnlyList<WindowType> Windows => [HudTopBar, HudBeltBar];
    }
}
