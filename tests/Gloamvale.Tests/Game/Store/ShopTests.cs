/*
 * Plays through the shop as a customer would: opening it, turning pages, buying, renting and
 * watching ads, and then checks purse, inventory, windows and pause. Most tests start a game with
 * ShopTesting.Start on the folder of saves that the test class owns, act by clicks, keys or direct
 * calls, let time pass with Step (frames) or Run (seconds), and assert at the end. The last two
 * tests leave the shop window aside and drive the rent classes with clocks of their own. A purse
 * starts empty, so the expected apples follow from what a test gives and spends.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Config;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Maps;
using Gloamvale.Game.Inventory.Rent;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Store.Shops;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Tests.Game.Store;

public sealed class ShopTests : IDisposable
{
    /// <summary>
    /// Remote records in which good and bad entries are mixed. The page lists eleven ids, among
    /// them one without an item, products that have no payouts, a negative price or a negative
    /// count, and contents whose data can't be read. ABadEntryCostsThatEntryAndALineInTheLog
    /// expects just apples_small and door to survive, so an entry added here also changes the ids
    /// and the number of errors expected there.
    /// </summary>
    private const string BadRecords = """
        "ProductCatalogConcreteV2": { "correctParseMarker": true, "products": [
          { "id": "apples_small", "saleType": "RealMoney", "payouts": [{ "id": "GoldenApple", "count": 1 }] },
          { "id": "apples_small", "saleType": "Apples" }, null,
          { "id": "empty", "saleType": "Apples", "price": 1, "payouts": [] },
          { "id": "gift", "saleType": "Apples", "price": -5, "payouts": [{ "id": "GoldenApple", "count": 1 }] },
          { "id": "theft", "saleType": "Apples", "price": 5, "payouts": [{ "id": "GoldenApple", "count": -1 }] } ] },
        "ShopsConfig": { "correctParseMarker": true,
          "shops": { "MainShop": { "pages": [{ "id": 2, "key": "Page", "showBack": true, "infoButtonName": "../Apple",
            "items": ["lost", "unlisted", "empty", "gift", "theft", "skin", "view", "redirect", "past", "apples_small", "door"] }] } },
          "items": [
            { "storeId": "lost" }, { "storeId": "gift" }, { "storeId": "theft" }, { "storeId": "apples_small" }, null,
            { "storeId": "empty", "contents": [{ "type": "Image" }] },
            { "id": "skin", "contents": [{ "type": "Text" }, { "type": "NeighborSkin", "data": { "data": "nobody" } }] },
            { "id": "view", "view": { "view": "Apple" } },
            { "id": "redirect", "contents": [{ "type": "RedirectButton", "data": { "data": "{" } }] },
            { "id": "past", "contents": [{ "type": "Timer", "data": { "data": "01.01.2020" } }] },
            { "id": "door",
              "contents": [{ "type": "RedirectButton", "data": { "data": "{ \"windowType\": 9200, \"data\": \"Hello\" }" } }] }
          ] }
        """;

    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no two cases share saves.
    /// </summary>
    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void EveryItemOfBothShopsHasItsPictureAndItsNameAndAllViewsGoBack()
    {
        using var game = ShopTesting.Start(_folder);
        var shops = game.Get<ShopsConfigHolder>();
        HashSet<SaleType> sold = [];

        // Both shops are opened twice, so the second round also covers cards built after an
        // earlier shop was closed.
        foreach (var name in (string[])["MainShop", "VendingMachine", "MainShop", "VendingMachine"])
        {
            game.OpenShop(name);
            var cards = game.Cards();
            // Compares sequences, so a missing card, an extra one or a changed order fails, across
            // all pages and not just the one in view.
            Assert.Equal(shops.GetShopConfig(name)!.pages!.SelectMany(page => page.items!), cards.Select(card => card.ShopItemConfig.id));
            Assert.All(cards, card => Assert.True(game.Runtime.Texts.Has(card.TitleKey!), card.ShopItemConfig.id));
            sold.UnionWith(cards.Select(card => card.ShopItemConfig.ProductConcrete!.saleType));

            game.Test.Press(Key.Escape);
            // One view per card is let through by Skip(1); whatever else was placed inside a card
            // must have left it once the window is closed.
            Assert.All(cards, card => Assert.Empty(card.Object.GetAllInChildren<View>(includeInactive: true).Skip(1)));
            Assert.False(game.Get<TimeManager>().IsPaused);
        }

        // Gems can't be earned.
        Assert.Equal(Enum.GetValues<SaleType>().Except([SaleType.None, SaleType.Gems]), sold.Order());
        // A missing picture or text may show up as no more than a warning, so the log has to be
        // free of them too.
        Assert.Empty(game.Test.Logged(LogKind.Warning));
    }

    /// <summary>
    /// The note belongs to the page where real money is asked for: it is absent after "see more"
    /// and there exactly once on the apples page.
    /// </summary>
    [Fact]
    public void WhereTheLocalStoreAsksForMoneyItSaysThatNothingIsCharged()
    {
        using var game = ShopTesting.Start(_folder);
        game.OpenShop();
        game.Test.Run(1);
        game.Test.Click("SHOP_SEE_MORE");
        Assert.Empty(game.Test.Texts("PAYMENT_NOTE"));
        game.Test.Click("SHOP_PAGE_APPLES");
        game.Test.Run(0.5f);
        Assert.Single(game.Test.Texts("PAYMENT_NOTE"));
    }

    /// <summary>
    /// The button vanishes under the first press, and what appears in its place must not take the
    /// presses that follow. The case is run for mouse, keyboard and pad, as each reaches the button
    /// in its own way. The 1000 apples matter: with an empty purse an accidental purchase could
    /// fail unnoticed.
    /// </summary>
    [Theory]
    [InlineData(Key.MouseLeft)]
    [InlineData(Key.Return)]
    [InlineData(Key.PadSouth)]
    public void WhoeverPressesSeeMoreTwiceBuysNothing(Key key)
    {
        using var game = ShopTesting.Start(_folder);
        game.Give(PayoutId.GoldenApple, 1000);
        game.OpenShop();
        game.Test.Run(1);
        var apples = game.Get<IApplesHolder>().GetGoldenApplesCount();
        // The point is taken before the first press, because ClickPoint gives null once the button
        // is gone.
        var more = game.Runtime.Interface.ClickPoint("SHOP_SEE_MORE")!.Value;
        game.Runtime.Input.FeedPointer(more);
        // The mouse needs no more than the pointer resting on the button. For the others a key of
        // the same device is pressed first, and then the focus is put on the button found under
        // that point, whatever the key had moved it to.
        if (key != Key.MouseLeft)
        {
            game.Test.Press(key == Key.Return ? Key.Tab : Key.PadDown);
            game.Runtime.Interface.Focused = game.Runtime.Interface.ObjectAt(more)!.GetInParents<Button>();
            game.Test.Run(0.5f);
        }

        // Four presses, 0.06 seconds apart, make up about a quarter of a second of hasty pressing.
        for (var press = 0; press < 4; press++)
        {
            game.Test.Press(key);
            game.Test.Run(0.06f);
        }

        Assert.Null(game.Runtime.Interface.ClickPoint("SHOP_SEE_MORE"));
        // The shop must be the sole window, so a purchase that merely opened a dialog fails as
        // well as one that took apples.
        Assert.Equal((nameof(WindowType.Shop), apples), (game.ShownWindows(), game.Get<IApplesHolder>().GetGoldenApplesCount()));
    }

    [Fact]
    public void ABadEntryCostsThatEntryAndALineInTheLog()
    {
        using var game = ShopTesting.Start(_folder, BadRecords);

        game.OpenShop();

        // Cards also returns inactive cards, hence the filter on Shown: an entry may have a card
        // as long as it isn't shown.
        Assert.Equal(["apples_small", "door"], game.Cards().Where(card => card.Root.Shown).Select(card => card.ShopItemConfig.id));
        Assert.Equal(8, game.Test.TakeErrors().Count);
        // The door's data is JSON within a JSON string. That "Hello" appears proves that it was
        // read and handed to the window it opens.
        game.Test.Click("door");
        Assert.Contains("Hello", game.Test.Texts());
    }

    /// <summary>
    /// Clearing the remote configuration after a purchase must cost neither cards nor ownership:
    /// the count of cards is the same as before, and the starter pack, paid for earlier, still
    /// reads as acquired.
    /// </summary>
    [Fact]
    public void AReloadOfTheRecordsLeavesEverythingOnSaleAndOwned()
    {
        using var game = ShopTesting.Start(_folder);
        game.OpenShop();
        var count = game.Cards().Count;
        game.Test.Click("SHOP_PAGE_APPLES");
        game.Test.Step(60);
        game.Test.Click("starter_pack");
        game.Test.Click("Pay");
        game.Test.Step(3);
        game.Test.Click("Back");

        game.Get<ConfigHolderRemote>().Clear();
        game.OpenShop();

        Assert.Equal(count, game.Cards().Count);
        Assert.Equal(game.Test.Text("BUTTON_ACQUIRED"), game.Card("starter_pack").BuyButton!.Button.Caption!.Text);
    }

    /// <summary>
    /// These records lack correctParseMarker, so the shop opens without a usable configuration. It
    /// is closed first, and the configuration arrives after that; a wait that went on regardless
    /// would bring back a window or leave the time paused.
    /// </summary>
    [Fact]
    public void AShopThatIsClosedWhileItWaitsForItsRecordLeavesTheGameRunning()
    {
        using var game = ShopTesting.Start(_folder, """ "ShopsConfig": { "shops": {} } """);
        game.OpenShop();
        game.Test.Click("Back");

        game.Get<ShopsConfigHolder>().Config1 = new ShopsConfig { correctParseMarker = true };
        game.Test.Step(3);

        Assert.Equal(("", false), (game.ShownWindows(), game.Get<TimeManager>().IsPaused));
    }

    [Fact]
    public void TabsKeysAndALackOfApplesTurnThePages()
    {
        using var game = ShopTesting.Start(_folder);
        game.OpenShop();

        // No apples were given, so a click on something that costs apples turns to the page that
        // sells them and puts the focus on a tab.
        game.Test.Click("skinbox_3");
        game.Test.Step();
        Assert.Equal("Tab", game.Runtime.Interface.Focused?.Object.Name);
        Assert.Contains(game.Test.Text("apples_big"), game.Test.Texts());

        game.Test.Click("SHOP_PAGE_ITEMS");
        game.Test.Step();
        // The bath skin serves as a marker: it is out of view at the start of the items page, so
        // seeing it later proves that the page has scrolled.
        Assert.DoesNotContain(game.Test.Text("SKIN_NEIGHBOUR_1_BATH"), game.Test.Texts());

        // The pointer still rests on the tab.
        game.Runtime.Input.FeedWheel(new Vector2(0, -18));
        game.Test.Step(2);
        Assert.Contains(game.Test.Text("SKIN_NEIGHBOUR_1_BATH"), game.Test.Texts());
        game.Test.Click("SHOP_PAGE_ITEMS");
        game.Test.Press(Key.PadDown);
        game.Test.Press(Key.PadDown);
        // Moves right until the skin is in view, but gives up after 20 presses, so a focus that is
        // stuck fails the assertion below instead of looping forever.
        for (var press = 0; press < 20 && !game.Runtime.Interface.Shows("SKIN_NEIGHBOUR_1_BATH"); press++)
            game.Test.Press(Key.PadRight);
        Assert.Contains(game.Test.Text("SKIN_NEIGHBOUR_1_BATH"), game.Test.Texts());

        // The focus goes to the first card of a page that is turned to, and from the button in its heading back to that card.
        game.Test.Click("SHOP_PAGE_APPLES");
        game.Test.Press(Key.PadLeftShoulder);
        game.Test.Step(2);
        var first = game.Runtime.Interface.Focused;
        Assert.Equal("skinbox", first?.Object.Name);
        game.Test.Press(Key.PadUp);
        Assert.Equal("BoxInfo", game.Runtime.Interface.Focused?.Object.Name);
        game.Test.Press(Key.PadDown);
        Assert.Same(first, game.Runtime.Interface.Focused);
        game.Test.Click("SHOP_PAGE_APPLES");
        // A click on the purse while the apples page is open turns away from that page.
        game.Test.Click("Purse");
        Assert.DoesNotContain(game.Test.Text("apples_big"), game.Test.Texts());
        game.Test.Press(Key.Escape);
        Assert.Equal("", game.ShownWindows());
    }

    /// <summary>
    /// Two ads are watched with a pause of 10 seconds and a limit of two a day. The pause holds for
    /// both cards, the limit just for the free apples: after the second ad the pan can be rented
    /// again while the apples stay barred.
    /// </summary>
    [Fact]
    public void AnAdMakesAllAdsWaitAndTheDailyLimitHoldsUntilMidnight()
    {
        using var game = ShopTesting.Start(
            _folder, """ "AdsConfig": { "correctParseMarker": true, "adsWatchCountDownSec": 10, "freeApplesAdsDailyLimit": 2 } """);
        // Keeps midnight out of the test. The two rounds take 2 × (5.5 + 10 + 1) = 33 seconds, so
        // more than 60 must be left of the day; if fewer are, waiting up to 62 seconds carries the
        // game into the next one.
        game.Test.Until(() => UntilMidnight() > 60, seconds: 62);
        game.OpenShop(Const.VendingMachineShopName);
        var (apples, pan) = (game.Card("apples_free"), game.Card("pan_rent"));

        for (var ad = 0; ad < 2; ad++)
        {
            apples.BuyButton!.Button.Click();
            game.Test.Run(5.5f);
            Assert.Equal(("00:10", false), (pan.BuyButton!.Button.Caption!.Text, pan.BuyButton.Button.Interactable));
            game.Test.Run(10);
            // At 00:00 the button is still barred, and it takes the extra second below to free it.
            Assert.Equal(("00:00", false), (pan.BuyButton.Button.Caption!.Text, pan.BuyButton.Button.Interactable));
            game.Test.Run(1);
            Assert.Equal((true, ad == 0), (pan.BuyButton.Button.Interactable, apples.BuyButton!.Button.Interactable));
        }

        Assert.Equal((10, UntilMidnight()), (game.Apples(), game.Get<ShopViewedAdsController>().GetDailyLimitTimeLeft("apples_free")));

        // Reads the game's calendar anew on each call, so the value moves along with the time
        // played.
        long UntilMidnight() => DailyAdLimit.SecondsUntilNextUtcDay(game.Runtime.Calendar.GetUtcNow().UtcDateTime);
    }

    /// <summary>
    /// One skin of the bundle is owned beforehand, so buying the bundle first shows that skin as a
    /// duplicate to sell. The 60 apples at the end equal the amount that the bundle's card names in
    /// TheShopSaysWhatOneHasAlready.
    /// </summary>
    [Fact]
    public void ABundlePaysForTheSkinThatIsOwnedAndThenLeavesTheShop()
    {
        using var game = ShopTesting.Start(_folder);
        game.Give(PayoutId.GoldenApple, 555);
        game.Get<SkinsController>().UnlockSkin("SKIN_POLICEMAN_2_SWAN", null);
        game.OpenShop();

        game.Card("costumes_police").BuyButton!.Button.Click();
        game.Test.Step();
        Assert.Contains(game.Test.Text("SKIN_POLICEMAN_2_SWAN"), game.Test.Texts());
        game.Test.Click("Sell");
        game.Test.Run(4);

        Assert.Equal((60, 4), (game.Apples(), game.Get<SkinsController>().GetUnlockedSkins(NpcType.Policeman).Count));
        // With the bundle's skins unlocked no card for a policeman's skin may remain, though the
        // shop itself stays open.
        Assert.DoesNotContain(game.Cards(), card => card.ShopItemConfig.GetFirstSkinId()?.Contains("POLICEMAN") == true);
        Assert.Equal("Shop", game.ShownWindows());
        // Unlocking is not wearing: the policeman keeps his default skin.
        Assert.Equal(SkinRarity.DEFAULT, game.Get<SkinsController>().GetSelectedSkin(NpcType.Policeman).Rarity);
    }

    /// <summary>
    /// Sets up one state for each kind of label before the shop is opened: a pan that is owned, a
    /// trap in the chest, one skin of a bundle and a running rent. Pan and trap keep their price
    /// next to the label, since having one doesn't rule out buying another.
    /// </summary>
    [Fact]
    public void TheShopSaysWhatOneHasAlready()
    {
        using var game = ShopTesting.Start(_folder);
        game.Get<IInventoryProvider>().Payout(ItemType.Pan, 1);
        game.Get<SkinsController>().UnlockSkin("SKIN_POLICEMAN_2_SWAN", null);
        game.Get<InventoryItemRentManager>().Rent(ItemType.Katana);

        game.Get<IInventoryProvider>().PlaceInInventory(game.Get<IInventoryProvider>().CreateItem(ItemType.IceTrap), InventoryType.Chest);

        game.OpenShop();
        Assert.Contains(game.Test.Text("SHOP_OWNED", 1), TextsOn("pan"));
        Assert.Contains("100<sprite=0>", TextsOn("pan"));
        Assert.Contains(game.Test.Text("SHOP_IN_CHEST", 1), TextsOn("ice_trap"));
        Assert.Contains("25<sprite=0>", TextsOn("ice_trap"));
        Assert.Contains(game.Test.Text("SHOP_BUNDLE_OWNED", 1, 3, "60<sprite=0>"), TextsOn("costumes_police"));
        // The window is closed before each change of shop or state, so the next opening has to
        // build its cards from the current state.
        game.Windows().CloseWindow(WindowType.Shop);

        game.OpenShop(Const.VendingMachineShopName);
        Assert.Contains(game.Test.Text("SHOP_RENTED", 30), TextsOn("katana_rent"));
        Assert.Contains(game.Test.Text("SHOP_RENT_MINUTES", 30), TextsOn("pan_rent"));
        game.Windows().CloseWindow(WindowType.Shop);

        // A rented weapon that was thrown away can be rented again.
        game.Get<IMap>().TryRemoveFromMap(game.Get<ItemsHolder>().GetItem(ItemType.Katana)!);
        game.OpenShop(Const.VendingMachineShopName);
        Assert.Contains(game.Test.Text("SHOP_RENT_MINUTES", 30), TextsOn("katana_rent"));

        IEnumerable<string> TextsOn(string item) => game.Card(item).Object.GetAllInChildren<Label>().Select(label => label.Text);
    }

    /// <summary>
    /// A purchase that the purse can't cover, made with no shop open, brings up an offer of apples.
    /// Paying for one pack ends it: 20 apples, no window left and the time running.
    /// </summary>
    [Fact]
    public void ALackOfApplesOutsideTheShopOffersSomeAndEndsWithTheFirstTry()
    {
        using var game = ShopTesting.Start(_folder);

        game.Get<IStoreProvider>().BuyProduct("inventoryslots_10");
        game.Test.Step(2);

        // A hasty press neither pays nor starts a commercial.
        game.Test.Press(Key.PadGuide);
        game.Test.Step();
        Assert.Equal("Close", game.Runtime.Interface.Focused?.Object.Name);
        game.Test.Click("apples_small");
        game.Test.Click("Pay");
        game.Test.Step(4);

        Assert.Equal((20, "", false), (game.Apples(), game.ShownWindows(), game.Get<TimeManager>().IsPaused));
    }

    /// <summary>A quick second click must not buy anything.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AClickAnywhereOnACardCountsAsOneOnItsPrice(bool isOnThePrice)
    {
        using var game = ShopTesting.Start(_folder);
        game.Give(PayoutId.GoldenApple, 100);
        game.OpenShop();
        var card = game.Card("sound_trap");
        game.Test.Run(0.5f);
        // Both clicks follow each other without a pause. Of 100 apples 85 remain, so 15 were paid
        // once; a second purchase would leave 70.
        for (var click = 0; click < 2; click++)
            game.Test.Click((isOnThePrice ? card.BuyButton!.Button : card.Content).ScreenRect.Center);
        game.Test.Run(0.5f);

        Assert.Equal(85, game.Apples());
    }

    /// <summary>
    /// Covers an idle shop and one whose pointer rests on a card, since pointing may set off work
    /// in each frame.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("skinbox_3")]
    [InlineData("pan")]
    public void AnOpenShopAllocatesNothing(string? pointedAt)
    {
        using var game = ShopTesting.Start(_folder);
        game.OpenShop();
        if (pointedAt is not null)
            game.Runtime.Input.FeedPointer(game.Card(pointedAt).Card.ScreenRect.Center);
        // Four seconds let the opening and the first reaction to the pointer pass, so what is
        // measured is the steady state.
        game.Test.Run(4);

        // Counts the current thread alone, so garbage made by other threads doesn't disturb the
        // result.
        var before = GC.GetAllocatedBytesForCurrentThread();
        game.Test.Run(1);

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>
    /// Renting again adds to the time left: 4 seconds, 2 played, 4 more make an end at second 8. At
    /// second 6 there are 2 seconds left and two pans, the owned one and a single rented one. At
    /// second 9 the rent is over and the owned pan remains.
    /// </summary>
    [Fact]
    public void ARentIsExtendedWhileItRunsAndItsItemLeavesWhenItEnds()
    {
        using var game = ShopTesting.Start(_folder);
        var (rents, inventory) = (game.Get<InventoryItemRentManager>(), game.Get<IInventoryProvider>());
        inventory.Payout(ItemType.Pan, 1);

        rents.Rent(ItemType.Pan, 4);
        game.Test.Run(2);
        rents.Rent(ItemType.Pan, 4);
        game.Test.Run(4);
        Assert.Equal((2, 2), (inventory.GetInventoryItemsCount(ItemType.Pan), rents.GetRentTimeLeft(ItemType.Pan)));

        game.Test.Run(3);
        Assert.Equal((1, 0), (inventory.GetInventoryItemsCount(ItemType.Pan), rents.GetValidRentsCount()));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ARentKeepsItsTimeWhenThePlayerTravelsAndWhenItWasSavedByHisWallClock(bool isOld)
    {
        using var game = ShopTesting.Start(_folder);
        // Clock and wall clock share one traveller, so a change of his Hours reaches both.
        var (project, here) = (game.Runtime.Project, new Traveller { Hours = 2 });
        var clock = project.Create<ActualTime>(here);
        var wallClock = project.Create<TimeHelper>(clock, here);
        var now = wallClock.NowSeconds;
        if (isOld)
        {
            // An old rent has no isUtc and holds wall clock seconds. 500 of its 600 seconds are
            // left, the same as for the new rent below, so both cases end in one expectation.
            game.Get<InventoryRentDataHolder>().SetRent(
                new() { itemType = ItemType.Pan, creationTime = now - 100, expirationTime = now + 500, duration = 600 });
            game.Test.Step();
        }

        // A second holder has to find the old rent in what was stored. It is made while Hours is
        // still 2, the zone in which those times were written.
        var saved = project.Create<InventoryRentDataHolder>(clock, wallClock);
        var rents = project.Create<InventoryItemRentManager>(saved, clock, wallClock);
        if (!isOld)
            rents.Rent(ItemType.Pan, 500);
        // Flying from +2 to -7 sets the wall clock back by 9 hours, or 32,400 seconds. A rent
        // measured by it would have 32,900 seconds left instead of 500.
        here.Hours = -7;

        Assert.Equal((500, true), (rents.GetRentTimeLeft(ItemType.Pan), rents.IsRent(ItemType.Pan)));
    }

    /// <summary>
    /// Small corrections of the clock are followed, large ones are not. At 10,010 the rent has 890
    /// seconds left. With the clock back by 20 it is 9,990, before the rent even began, yet it
    /// stays valid and still has 890, so its end has moved to 10,880. Back by 3600 it is invalid,
    /// though it can still be looked up.
    /// </summary>
    [Theory]
    [InlineData(20, false, true)]
    [InlineData(20, true, true)]
    [InlineData(3600, false, false)]
    public void AClockThatIsPutRightNeitherEndsARentNorMakesItLonger(int secondsBack, bool restarts, bool isValid)
    {
        using var game = new TestGame(_folder.Path);
        var rents = game.Get<InventoryRentDataHolder>();
        rents.SetRent(new() { itemType = ItemType.Pan, creationTime = 10_000, expirationTime = 10_900, duration = 900, isUtc = true });
        rents.FollowClock(10_010);
        game.Test.Step();
        // After a restart the new holder knows the rent and the last clock just from what the
        // first one stored.
        if (restarts)
            rents = game.Runtime.Project.Create<InventoryRentDataHolder>();

        var now = 10_010 - secondsBack;
        rents.FollowClock(now);
        Assert.True(rents.TryGetRent(ItemType.Pan, out var rent));
        Assert.Equal(isValid, rent.IsValidAt(now));
        if (isValid)
            Assert.Equal(890, rent.expirationTime - now);
    }

    /// <summary>
    /// A clock whose moment stands still while its time zone can be changed, so a test sees the
    /// effect of travelling without a second going by.
    /// </summary>
    private sealed class Traveller : TimeProvider
    {
        private readonly DateTimeOffset _now = DateTimeOffset.UtcNow;

        public int Hours { get; set; }

        /// <summary>
        /// Built on each read, so a new value of Hours counts at once. The platform accepts offsets
        /// of at most 14 hours either way.
        /// </summary>
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.CreateCustomTimeZone("Here", TimeSpan.FromHours(Hours), null, null);

        public override DateTimeOffset GetUtcNow() => _now;
    }
}
