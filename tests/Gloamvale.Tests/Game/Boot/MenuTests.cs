using System.Reflection;
using System.Text.RegularExpressions;
using Gloamvale.Engine.Texts;
using Gloamvale.Game.Boot.Menu;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Notifications.Commands;
using Gloamvale.Game.Store.Offers;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Menu.Starting;
using Gloamvale.Game.Ui.Popups.Payouts;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Tests.Game.Boot;

public sealed class MenuTests
{
    [Fact]
    public void TheMenuStaysCoveredUntilItsViewIsReadyToDraw()
    {
        using var road = new Road();
        road.Click("PRIVACY_ACCEPT").Test.Until(() => road.SceneName == Gloamvale.Game.Core.Scenes.MenuScene, seconds: 60);

        // As the renderer does it, after the scene's first step.
        road.Runtime.Drawing.IsPreparing = true;
        // Time passes with the scene loaded but the view still preparing, so the missing play
        // button is due to the cover and not to loading.
        road.Test.Run(2);
        Assert.False(road.Runtime.Interface.Shows("MENU_PLAY"));

        road.Runtime.Drawing.IsPreparing = false;
        road.Await("MENU_PLAY");
    }

    /// <summary>
    /// Quests only ever raise the count in these cases: completing 7 lifts 0 to 2, while an
    /// accepted quest leaves 3 and 1 as they were.
    /// </summary>
    [Theory]
    [InlineData(7, QuestStatus.Completed, 0, 2)]
    [InlineData(7, QuestStatus.Accepted, 3, 3)]
    [InlineData(9, QuestStatus.Accepted, 1, 1)]
    public void QuestsRaiseTheCountOfLevelsUntilANewGame(int quest, QuestStatus status, int saved, int repaired)
    {
        using var road = new Road();
        var player = road.Get<PlayerDataHolder>();
        player.Data.availableLevelsCount = saved;
        road.Get<QuestStatusHolder>().SetData(quest, status);

        // The count and the quest must be set before this, as the repair is expected to be done on
        // arrival in the menu.
        road.ToMenu();
        Assert.Equal(repaired, player.Data.availableLevelsCount);
        road.Click("MENU_PLAY", "DIFFICULTY_NEW_GAME", "LOADING_CONTINUE").BackToMenu();
        Assert.Equal(1, player.Data.availableLevelsCount);
    }

    /// <summary>
    /// The last level and the quest decide together. With quest 9 completed, Level3 leads back to
    /// Level1, but Level2 stays Level2.
    /// </summary>
    [Theory]
    [InlineData("Level1", 7, QuestStatus.Accepted, "Level1")]
    [InlineData("Level1", 7, QuestStatus.Completed, "Level2")]
    [InlineData("Level1", 8, QuestStatus.Accepted, "Level1")]
    [InlineData("Level3", 9, QuestStatus.Accepted, "Level3")]
    [InlineData("Level3", 9, QuestStatus.Completed, "Level1")]
    [InlineData("Level2", 9, QuestStatus.Completed, "Level2")]
    [InlineData("", 0, QuestStatus.None, "Level1")]
    public void ContinueLeadsWhereTheStoryGoesOnAlsoWhenTheWayThereWasCutShort(string last, int quest, QuestStatus status, string next)
    {
        using var road = new Road();
        road.ToMenu();
        road.Get<PlayerDataHolder>().Data.lastLevelName = last;
        // Quests before the given one are completed, so the story has no gaps: for quest 9 as
        // accepted, 8 is completed and only 9 is accepted.
        for (var number = QuestStatusHolder.TownQuest; number <= quest; number++)
            road.Get<QuestStatusHolder>().SetData(number, number < quest ? QuestStatus.Completed : status);
        Assert.Equal(next, road.Get<StoryStart>().NextLevel);
    }

    [Fact]
    public void NothingInTheMenuStaysInTheOldLanguage()
    {
        using var road = new Road();
        road.ToMenu();
        road.Click("MENU_SETTINGS").Test.Click("Language");
        road.Click("Español");
        road.Test.Step(2);
        var texts = road.Runtime.Texts;

        var spanish = texts.TermsOf(texts.Language);
        // Terms that read the same in both languages are left out, as they would prove nothing. A
        // term with no Spanish entry is kept, because its lookup gives null.
        var old = Shapes(texts.TermsOf(Language.English).Where(term => spanish.GetValueOrDefault(term.Key) != term.Value));
        var current = Shapes(spanish);
        // A text is old only if it fits an English shape and no Spanish one. Shapes drops tags and
        // turns placeholders into wildcards, so "Level {0}" would match "Level 2".
        Assert.DoesNotContain(road.Test.Texts(), text => old.Exists(shape => shape.IsMatch(text))
            && !current.Exists(shape => shape.IsMatch(text)));

        // A term's placeholders may stand for any text, so only terms with a word of their own can be recognised.
        static List<Regex> Shapes(IEnumerable<KeyValuePair<string, string>> terms) =>
            [.. terms.Select(term => Regex.Replace(term.Value, "<[^>]*>", ""))
                .Where(text => Regex.IsMatch(Regex.Replace(text, "{[^}]*}", ""), @"\p{L}{3}"))
                .Select(text => new Regex($"^{Regex.Replace(Regex.Escape(text), @"\\{[^}]*}", ".*")}$"))];
    }

    [Fact]
    public void ADeviceThatHasJustBeenGivenItsRoleIsAskedToStartAgain()
    {
        using var folder = new TempFolder();
        string id;
        // The first game creates the id in the shared folder and is disposed before the second one
        // opens the same files. The second then finds its own id in the remote list.
        using (var first = new TestGame(folder.Path))
            id = first.Get<DeviceId>().GetId();

        using var road = new Road(folder, runtime => runtime.SetRemoteRecords($$"""
            { "CommonConfig": { "correctParseMarker": true, "bloggerDeviceIds": ["{{id}}"] } }
            """));
        road.Click("PRIVACY_ACCEPT").Await("POP_TEXT_NEW_ROLE");
    }

    [Fact]
    public void TheShopCountsWhatIsBoughtThereAlsoInTheMenuWhichHasACounterOfItsOwn()
    {
        using var road = new Road().ToMenu();
        road.Click("MENU_SHOP", "SHOP_PAGE_APPLES", "$3.99", "PAYMENT_ACCEPT").Test.Run(5);

        // The expected number is read after the purchase, and one of the texts on screen must
        // equal it exactly.
        Assert.Contains($"{road.Get<IApplesHolder>().GetGoldenApplesCount()}", road.Test.Texts());
    }

    [Fact]
    public void ApplesThatHaveFlownInTheShopDoNotFlyAgainInTheMenuWhenSomeWereSpent()
    {
        using var road = new Road().ToMenu();
        road.Test.Run(3);
        road.Click("MENU_SHOP", "SHOP_PAGE_APPLES", "$3.99", "PAYMENT_ACCEPT").Test.Run(5);
        // Spending while the shop is still open makes the count differ from the one the shop has
        // just shown, so the menu has a change to display on return, but no gain.
        road.Get<IApplesHolder>().ReduceGoldenApples(20, ResourceItemType.MainMenu, ItemId.HuaweiGift);

        road.Test.Press(Key.Escape);
        road.Test.Run(1.5f);

        Assert.Empty(road.Runtime.Scenes.Active.GetAll<Coin2dProjectile>());
        Assert.Contains($"{road.Get<IApplesHolder>().GetGoldenApplesCount()}", road.Test.Texts());
    }

    /// <summary>
    /// Without other data in the cloud the calendar comes first; with it, the conflict question
    /// appears instead, and the badge has to wait for either one.
    /// </summary>
    [Theory]
    [InlineData(false, WindowType.DailyBonusPopup, "Close")]
    [InlineData(true, WindowType.ConfirmationPopup, "CLOUD_CONFLICT_KEEP_LOCAL")]
    public void TheSeasonsBadgeComesAfterTheCalendarOrAfterTheQuestionThatTakesItsPlace(bool isOtherInCloud,
        WindowType first, string wayOut)
    {
        using TempFolder cloud = new(), here = new();
        void UseCloud(Runtime runtime) => runtime.Settings.SetString(CloudFolder.Setting, cloud.Path);
        if (isOtherInCloud)
        {
            // Another installation, with a folder of its own, uploads 7 apples. The sync is
            // awaited so that the cloud folder is filled before this game is disposed.
            using var there = new Road(prepare: UseCloud).ToMenu();
            there.Get<IApplesHolder>().AddGoldenApples(7, product: null);
            there.Test.Await(there.Get<CloudSyncController>().SyncNowAsync());
        }

        // The local save gets 9 apples without the cloud setting, so it differs from the uploaded
        // 7 when the last game brings both together.
        using (var before = new Road(here).ToMenu())
        {
            before.Get<GlobalDataHolder>().Data.isTutorialActive = false;
            before.Get<IApplesHolder>().AddGoldenApples(9, product: null);
            before.Test.Step();
        }

        using var road = new Road(here, UseCloud, hasCalendar: true);
        road.Test.Until(() => road.Game.Windows().IsOpen(first), seconds: 60);
        road.Test.Run(2);
        // Nothing but the menu bar and the first window may be shown, even after some time, and
        // the badge must still be closed.
        Assert.Equal(($"MainMenuCenterBar {first}", false),
            (road.Game.ShownWindows(), road.Game.Windows().IsOpen(WindowType.MainMenuVexelPassBar)));

        road.Test.Click(wayOut);
        road.Test.Until(() => road.Game.Windows().IsOpen(WindowType.MainMenuVexelPassBar));
        Assert.False(road.Game.Windows().IsCovered);
    }

    [Fact]
    public void TheBackKeyClosesAnOfferThatIsThereBeforeTheSeasonsBadge()
    {
        using var road = new Road();
        road.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        road.ToMenu().Get<SettingsHolder>().Data.countMainMenuLoad = 7;
        // The count is set in the menu and the menu is then loaded again, because the offer is
        // awaited on this second arrival.
        road.Get<SceneController>().LoadMainMenu();
        road.Click("LOADING_CONTINUE").Test.Until(() => road.Game.Windows().IsCovered);
        road.Test.Run(2);

        road.Test.Press(Key.Escape);
        road.Test.Until(() => road.Game.Windows().IsOpen(WindowType.MainMenuVexelPassBar));
        Assert.False(road.Game.Windows().IsCovered);
    }

    [Fact]
    public void AnOfferThatANotePromisedComesAfterTheCalendarInPlaceOfTheMenusOwn()
    {
        using var road = new Road(hasCalendar: true);
        road.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        road.Get<SettingsHolder>().Data.countMainMenuLoad = 7;
        List<OfferPlaces> offered = [];
        road.Get<OffersDataHolder>().ShowOfferEvent += (_, place) => offered.Add(place);
        road.Click("PRIVACY_ACCEPT").Test.Until(() => road.Game.Windows().IsOpen(WindowType.DailyBonusPopup), seconds: 60);
        // The command comes while the calendar is open. The offer must neither cover it nor get
        // lost, so the windows are checked before Escape closes the calendar.
        road.Get<CommandManager>().ExecuteCommand("ShowSpecialOffer", null);
        road.Test.Run(1);
        Assert.Equal("MainMenuCenterBar DailyBonusPopup", road.Game.ShownWindows());

        road.Test.Press(Key.Escape);
        road.Test.Until(() => offered.Count > 0);
        road.Test.Run(1);
        // Comparing the whole list also rules out a second offer from the menu itself, which would
        // add another place.
        Assert.Equal([OfferPlaces.Notification], offered);
    }

    [Fact]
    public void APopupThatFailsKeepsNoOtherFromComing()
    {
        using var road = new Road();
        // The replacement must be in place before the menu loads. It keeps the normal installer
        // and then binds a calendar whose property throws when asked.
        road.Replace(Scenes.MenuScene, scene =>
        {
            scene.Container.Install(new MainMenuInstaller());
            scene.Container.Bind<IDailyBonusShower, BrokenCalendar>();
        });
        road.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        road.ToMenu();
        road.Test.Until(() => road.Game.Windows().IsOpen(WindowType.MainMenuVexelPassBar));
        // The failure is still reported, and once only, although the badge came.
        Assert.Single(road.Test.TakeExceptions());
    }

    /// <summary>
    /// Each expected value is one arrival in the menu. With the app open ad enabled, the first two
    /// arrivals show nothing, the third shows that ad and the fourth an interstitial.
    /// </summary>
    [Theory]
    [InlineData(true, "", "", "app open", "main_menu")]
    [InlineData(false, "main_menu", "main_menu", "main_menu", "main_menu")]
    public void TheAppOpenAdComesAtItsEntryAndInterstitialsOnlyAfterIt(bool showsAppOpenAd, params string[] expected)
    {
        using var game = new TestGame();
        var (scene, entries) = (game.Load("Menu"), new MainMenuEntries());
        // All arrivals share one MainMenuEntries, which carries the count from one to the next,
        // while the ads are new each time so that Shown holds a single arrival.
        Assert.All(expected, ad =>
        {
            var ads = DispatchProxy.Create<IAdvertisementHandler, Ads>();
            ((Ads)ads).ShowsAppOpenAd = showsAppOpenAd;
            game.Test.Await(new MenuEntrance(scene, game.Get<IAudioSystem>(), ads, entries).Greet());
            Assert.Equal(ad, ((Ads)ads).Shown);
        });
    }

    private sealed class BrokenCalendar : IDailyBonusShower
    {
        public bool CanShowOnceBySession => throw new InvalidOperationException("The calendar is broken");
    }

    /// <summary>
    /// DispatchProxy derives a class from this one at run time, so it must not be sealed and needs
    /// a parameterless constructor.
    /// </summary>
    public class Ads : DispatchProxy
    {
        public bool ShowsAppOpenAd { get; set; }

        public string Shown { get; private set; } = "";

        /// <summary>
        /// Calls not named here count as showing an ad, recorded under their first argument; a call
        /// without arguments would fail in that arm.
        /// </summary>
        protected override object Invoke(MethodInfo? targetMethod, object?[]? args) => targetMethod!.Name switch
        {
            "get_ShowAppOpenAd" => ShowsAppOpenAd,
            "get_AppOpenShowEntranceNumber" => 3,
            nameof(IAdvertisementHandler.TryShowAppOpenAd) => Show("app open"),
            _ => Show($"{args![0]}"),
        };

        /// <summary>
        /// Names are appended rather than replaced, so two ads in one arrival would give "app
        /// openmain_menu" and fail the comparison.
        /// </summary>
        private Task Show(string ad)
        {
            Shown += ad;
            return Task.CompletedTask;
        }
    }
}
