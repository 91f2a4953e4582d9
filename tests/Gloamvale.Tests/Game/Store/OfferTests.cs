/*
 * Checks offers from the moment they are chosen to the moment their goods are in the saves. Tests
 * start a game through Start, which applies optional records to a save folder, and bring up offers
 * either directly with Show or through the places that trigger them. Purchases are played through
 * the real window or through PayFor, and Goods turns both a game's state and a product's payouts
 * into values that can be compared. Where a grant must survive a restart, a snapshot of the saves
 * is opened by a new game.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Notifications.Commands;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Store;
using Gloamvale.Game.Store.Offers;
using Gloamvale.Game.Store.Offers.Places;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Tests.Game.Store;

public sealed class OfferTests : IDisposable
{
    private static readonly string[] All = ["special_sum", "starter_pack", "lost_property", "lunch_box", "get_well"];

    /// <summary>
    /// The test class is created anew for each case, so each case starts with its own folder.
    /// Dispose removes it afterwards.
    /// </summary>
    private readonly TempFolder _folder = new();

    /// <summary>
    /// The ways a purchase can end. Buy acts them out, and only Refused is expected to grant
    /// nothing.
    /// </summary>
    public enum Ending
    {
        PressedTwice,
        Refused,
        WindowClosed,
        SceneLeft,
        KilledBeforeTheGrant,
    }

    public void Dispose() => _folder.Dispose();

    [Theory]
    [InlineData(Ending.PressedTwice)]
    [InlineData(Ending.Refused)]
    [InlineData(Ending.WindowClosed)]
    [InlineData(Ending.SceneLeft)]
    [InlineData(Ending.KilledBeforeTheGrant)]
    public void EachOfferIsGrantedOnceHoweverItsPurchaseEnds(Ending ending)
    {
        foreach (var id in All)
        {
            // Each offer gets a separate folder, because a purchase of one would otherwise show up
            // in the goods of the next.
            using var folder = new TempFolder();
            using var saves = Buy(folder, id, ending);
            // The first start may still have to grant a purchase that was cut off. The second uses
            // the same saves and would reveal goods that are granted again.
            for (var start = 0; start < 2; start++)
            {
                using var game = new TestGame(saves.Path);
                game.Test.Run(10);
                game.LoadShopScene("Anywhere");
                var payouts = game.Get<IStoreProvider>().GetProduct(id).Payouts;
                // The id stands on both sides only so that a failure names the offer. A purchase
                // killed before its grant is expected to pay out in full here.
                Assert.Equal((id, ending == Ending.Refused ? new Goods() : Goods.Of(payouts)), (id, Goods.Of(game)));
            }
        }
    }

    [Fact]
    public void APartOfTheSumIsFreeOnceAndTheRestCanStillBeBoughtOnce()
    {
        using var game = Start();
        var offers = game.Get<OffersProvider>();
        Show(game, "special_sum");
        game.Test.Run(1);
        game.Test.Click("Free");
        game.Test.Run(0.1f);
        Assert.Equal(new Goods(Apples: 20, Boxes: 1), Goods.Of(game));
        // The copy is taken while the first game still runs, so the free part must already be
        // recorded as taken by then. A second attempt from those saves yields nothing.
        using (var saves = _folder.Snapshot())
        using (var next = new TestGame(saves.Path))
            Assert.Empty(next.Get<SpecialOfferModel>().TakeFree(next.Get<IStoreProvider>().GetProduct("special_sum")));

        Assert.True(offers.IsAvailableOffer("special_sum"));
        Assert.True(game.Test.Await(PayFor(game, "special_sum")));
        // The totals include the free part: 20 apples and 1 box came first, so the payment added
        // the remaining 60 apples and 3 boxes.
        Assert.Equal((new Goods(Apples: 80, Boxes: 4), false), (Goods.Of(game), offers.IsAvailableOffer("special_sum")));
    }

    [Fact]
    public void ARecordWithoutAMultiplierGivesNothingAway()
    {
        using var game = Start("""
            "CommonConfig": { "correctParseMarker": true, "specialOffer": { "enabled": true, "productId": "special_sum" } }
            """);
        Assert.Empty(game.Get<SpecialOfferModel>().FreePart(game.Get<IStoreProvider>().GetProduct("special_sum")));
    }

    [Fact]
    public void WhatIsBoughtAgainWaitsThreeDaysAndAClockThatIsSetBackAddsNothing()
    {
        using var game = Start();
        var (holder, offers, time) = (game.Get<OffersDataHolder>(), game.Get<OffersProvider>(), game.Get<TimeHelper>());
        Assert.True(game.Test.Await(PayFor(game, "lunch_box")) && game.Test.Await(PayFor(game, "starter_pack")));

        // Only the lunch box is put on a delay. The starter pack is unavailable as well but has no
        // entry, so no waiting time brings it back.
        Assert.Equal(["lunch_box"], holder.Data.delayOffers!.Select(offer => offer.offerId));
        Assert.False(offers.IsAvailableOffer("lunch_box") || offers.IsAvailableOffer("starter_pack"));

        // Simulates a clock that was set back by placing the purchase 1000 hours in the future.
        SetBought(time.NowMilliseconds + TimeHelper.HoursToMilli(1000));
        Assert.False(offers.IsAvailableOffer("lunch_box"));
        // Asking for availability has pulled the future time back to the present at the latest.
        // Without that, the wait would last 1000 hours longer.
        Assert.InRange(holder.Data.delayOffers![0].timeOfPurchased, 0, time.NowMilliseconds);

        // Exactly 72 hours is already enough, and the question about availability also removes the
        // entry that has run out.
        SetBought(time.NowMilliseconds - TimeHelper.HoursToMilli(72));
        Assert.True(offers.IsAvailableOffer("lunch_box"));
        Assert.Empty(holder.Data.delayOffers!);

        // Replaces the first entry, so the list must not be empty when this is called.
        void SetBought(long when) => holder.Data.delayOffers![0] = holder.Data.delayOffers[0] with { timeOfPurchased = when };
    }

    /// <summary>
    /// Weights are written as "id:weight". In tiers, "|" separates one tier from the next and a
    /// space separates ids within a tier. A comma in the expected text means that either id may be
    /// drawn. For "a:1 c:1" with "a|b|c", the first tier gives a, the second has nothing with a
    /// weight, and so c follows.
    /// </summary>
    [Theory]
    [InlineData("a:1 b:1 c:1", "a|b|c", 3, "a b")] // The first tier, and the next one that has any.
    [InlineData("a:1 c:1", "a|b|c", 3, "a c")]
    [InlineData("b:5 c:0", "a|b c", 2, "b")] // An offer without weight is never drawn.
    [InlineData("b:0", "a|b", 1, "")]
    [InlineData("a:1 lost:1", "a lost", 2, "a")] // "lost" has no record.
    [InlineData("a:1 b:1", "a b", 1, "a,b")]
    [MayLog("\"lost\"")]
    public void APlaceShowsTheBestTiersEachOfferOnceAndOneAfterTheOther(string weights, string tiers, int amount, string expected)
    {
        using var game = Start(Records(weights, tiers, amount));
        List<string> shown = [];
        // Must be attached before the trigger, as the list is read straight after it.
        game.Get<OffersDataHolder>().ShowOfferEvent += (ids, _) => shown.AddRange(ids);

        game.Get<OffersDataHolder>().TriggerOffer(OfferPlaces.StartMainMenu);

        // With two equal weights and room for one, the draw is random, so the test accepts either
        // id but exactly one of them.
        if (expected.Contains(','))
            Assert.Contains(Assert.Single(shown), expected.Split(','));
        else
            Assert.Equal(expected, string.Join(' ', shown.Order()));
        // Declines the offers one by one. Only a single popup may be open at a time, so "a b"
        // takes two rounds, and the next offer has to appear within the second that each round
        // runs.
        for (var left = shown.Count; left > 0; left--)
        {
            game.Test.Run(1);
            Assert.Equal(("BaseOfferPopup", true), (game.ShownWindows(), game.Get<OfferShower>().IsShowing));
            game.Test.Press(Key.Return); // A hasty press declines.
        }
        game.Test.Step(2);
        Assert.Equal(("", false), (game.ShownWindows(), game.Get<OfferShower>().IsShowing));
    }

    [Fact]
    public void TheMenuOffersSomethingAtEveryEighthReturn()
    {
        using var game = Start();
        var settings = game.Get<SettingsHolder>();
        game.LoadShopScene("Level");
        game.LoadShopScene();
        var place = game.Get<StartMainMenuOfferPlace>();

        List<int> shown = [];
        // The saved counter is itself the loop variable, so each Check sees the value of that
        // round.
        for (settings.Data.countMainMenuLoad = 1; settings.Data.countMainMenuLoad <= 16; settings.Data.countMainMenuLoad++)
        {
            game.Test.Await(place.Check());
            game.Test.Run(1);
            if (!game.Get<OfferShower>().IsShowing)
                continue;
            shown.Add(settings.Data.countMainMenuLoad);
            // The offer has to be closed before the next round, or IsShowing would still be true
            // and the round would be counted too.
            game.Test.Click("Close");
            game.Test.Run(1);
        }
        Assert.Equal([8, 16], shown);
    }

    [Fact]
    public void AnOfferWhosePriceIsUnknownDoesNotSayThatItCostsNothing()
    {
        // The product is sold for real money but has no price in its record, so there is no amount
        // to write on the button.
        using var game = Start("""
            "ProductCatalogConcreteV2": { "correctParseMarker": true,
              "products": [{ "id": "new", "saleType": "RealMoney", "payouts": [] }] },
            "ShopsConfig": { "correctParseMarker": true, "shops": {}, "items": [] },
            "OffersConfig": { "correctParseMarker": true, "places": { "StartMainMenu": {} },
              "offers": [{ "productId": "new", "popupPrefabName": "SuppliesOffer" }] }
            """);
        Show(game, "new");
        game.Test.Run(1);

        Assert.Contains(game.Runtime.Texts.Get("BUY_KEY"), game.Test.Texts());
    }

    [Fact]
    public void AnOfferMayHaveAWindowOfItsOwnAboveTheLoadingScreen()
    {
        using var game = Start("""
            "OffersConfig": { "correctParseMarker": true, "places": { "LoadingScreen": { "setPause": true } },
              "offers": [{ "productId": "gloamvale_noads_sale", "customWindowType": "AdsSaleInfo" }] }
            """);
        game.Get<OffersDataHolder>().SetTriggerOfferAndShow(["gloamvale_noads_sale"], OfferPlaces.LoadingScreen);
        game.Test.Run(1);
        var window = game.Windows().GetTopWindow()!;
        // The record names a window type, so that window opens in place of the usual popup. It has
        // the top sort order and pauses the game as setPause demands.
        Assert.Equal((WindowType.AdsSaleInfo, Const.TopSortWindow, true),
            (window.Type, window.View.Canvas.Order, game.Get<TimeManager>().IsPaused));

        game.Test.Press(Key.Return);
        game.Test.Step(2);
        // Declining must also release the pause.
        Assert.Equal((false, false), (game.Get<OfferShower>().IsShowing, game.Get<TimeManager>().IsPaused));
    }

    [Fact]
    public void AnOfferThatWasPromisedComesAlsoWhenTheStoreIsSlowToStart()
    {
        using var game = ShopTesting.Start(_folder, startServices: false);
        game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        game.Get<SessionDataHolder>().Data.isGameplayLoaded = true;

        game.Get<CommandManager>().ExecuteCommand("ShowSpecialOffer", null);
        // The promise is made and the place begins while the store's services have not been
        // started, so the offer has to wait.
        game.Get<PushNotificationOfferPlace>().Begin();
        game.Test.Run(1);
        Assert.Equal("", game.ShownWindows());
        game.StartServices();
        game.Test.Run(1);

        // Which offer comes is left open, so either popup will do.
        Assert.Contains(game.ShownWindows(), new[] { "BaseOfferPopup", "DoubleOfferPopup" });
    }

    /// <summary>
    /// Builds the records for one theory row as named JSON members without outer braces. For
    /// example, "b:5 c:0" becomes two entries of availableProducts, and the tier "b c" becomes
    /// ["b", "c"].
    /// </summary>
    private static string Records(string weights, string tiers, int amount)
    {
        var products = weights.Split(' ').Select(pair => pair.Split(':')).ToList();
        var available = products.Select(pair => $$"""{ "Key": "{{pair[0]}}", "Value": {{pair[1]}} }""");
        var levels = tiers.Split('|').Select(tier => $$"""{ "productIds": ["{{tier.Replace(" ", "\", \"")}}"] }""");
        var offers = new[] { "a", "b", "c" }.Select(id => $$"""{ "productId": "{{id}}", "popupPrefabName": "SuppliesOffer" }""");
        // The product "lost" can be bought but is missing from the offers above, which makes it
        // the case of an offer without a record.
        var goods = new[] { "a", "b", "c", "lost" }.Select(id =>
            $$"""{ "id": "{{id}}", "saleType": "Apples", "price": 1, "payouts": [{ "id": "GoldenApple", "count": 1 }] }""");
        return $$"""
            "ProductCatalogConcreteV2": { "correctParseMarker": true, "products": [{{string.Join(',', goods)}}] },
            "ShopsConfig": { "correctParseMarker": true, "shops": {}, "items": [] },
            "OffersConfig": { "correctParseMarker": true, "hoursDelay": 72, "levels": [{{string.Join(',', levels)}}],
              "offers": [{{string.Join(',', offers)}}],
              "places": { "StartMainMenu": { "enable": true, "frequencyShow": 1, "amountShow": {{amount}},
                "availableProducts": [{{string.Join(',', available)}}] } } }
            """;
    }

    /// <summary>
    /// Names the offer itself, so the weights, tiers and counts of the place do not decide what is
    /// shown.
    /// </summary>
    private static void Show(TestGame game, string id) =>
        game.Get<OffersDataHolder>().SetTriggerOfferAndShow([id], OfferPlaces.StartMainMenu);

    /// <summary>
    /// The purchase is started without waiting for it, because it can finish only after the click
    /// on Pay. The caller awaits the answer.
    /// </summary>
    private static Task<bool> PayFor(TestGame game, string id)
    {
        var answer = game.Get<IStoreProvider>().BuyAsync(id);
        game.Test.Click("Pay");
        return answer;
    }

    /// <summary>Gives the saves as a kill at that moment would leave them.</summary>
    private static TempFolder Buy(TempFolder folder, string id, Ending ending)
    {
        using var game = Start(folder);
        Show(game, id);
        game.Test.Run(1);
        // With this flag off, the payment goes through but the goods are held back, as if the game
        // died between the two.
        if (ending == Ending.KilledBeforeTheGrant)
            game.Get<PurchaseHandler>().IsInitPurchaseHandle = false;

        // Looks only in the top window, and Single fails if that window does not have exactly one
        // button of this name.
        var button = game.Windows().GetTopWindow()!.View.Canvas.Object.GetAllInChildren<Button>().Single(each => each.Object.Name == "Buy");
        button.Click();
        // Both clicks fall before the next frame, so the window has had no frame in which to react
        // to the first.
        if (ending == Ending.PressedTwice)
            button.Click();
        game.Test.Step(2);
        // The window or the scene goes away while the payment is still open. The payment is
        // answered only afterwards, and its goods must arrive all the same.
        if (ending == Ending.WindowClosed)
            game.Windows().CloseWindow(game.Windows().GetTopWindow()!.Type);
        if (ending == Ending.SceneLeft)
            game.LoadShopScene("Next");
        game.Test.Click(ending == Ending.Refused ? "CancelPayment" : "Pay");
        game.Test.Run(1);

        // The offer stays open when the player declined to pay or the goods have not come yet. In
        // the other endings it must be gone.
        var isOpen = ending is Ending.Refused or Ending.KilledBeforeTheGrant;
        Assert.Equal(isOpen, game.Windows().IsOpen(WindowType.BaseOfferPopup) || game.Windows().IsOpen(WindowType.DoubleOfferPopup));
        // The copy is made before the game is disposed at the end of this method, so nothing saved
        // on a regular exit gets into it.
        return folder.Snapshot();
    }

    private static TestGame Start(TempFolder folder, string records = "")
    {
        var game = ShopTesting.Start(folder, records);
        game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        game.Get<SessionDataHolder>().Data.isGameplayLoaded = true;
        return game;
    }

    private TestGame Start(string records = "") => Start(_folder, records);

    /// <summary>
    /// As a record it compares by value, so one assertion covers apples, boxes and items.
    /// </summary>
    private sealed record Goods(int Apples = 0, int Boxes = 0, string Items = "")
    {
        /// <summary>
        /// Opened boxes are added to those still waiting, so the count stays the same if a granted
        /// box has been opened meanwhile.
        /// </summary>
        public static Goods Of(TestGame game) => new(
            game.Apples(),
            game.Get<SkinboxesDataHolder>().Data.skinboxesOpened
                + game.Get<SkinsDataHolder>().GetBoxCount(NpcType.Neighbor) + game.Get<SkinsDataHolder>().GetBoxCount(NpcType.Policeman),
            Named(Enum.GetValues<ItemType>().Select(kind => ($"{kind}", game.Get<IInventoryProvider>().GetInventoryItemsCount(kind)))));

        /// <summary>
        /// Gives the goods that a game with empty saves should hold after exactly one grant. Other
        /// kinds of payout are not counted.
        /// </summary>
        public static Goods Of(IReadOnlyList<ProductPayout> payouts) => new(
            payouts.Where(payout => payout.id == PayoutId.GoldenApple).Sum(payout => payout.count),
            payouts.Where(payout => payout.id is PayoutId.NeighborSkinBox or PayoutId.PolicemanSkinBox).Sum(payout => payout.count),
            Named(payouts.Where(payout => payout.id == PayoutId.BackPackItem).Select(payout => (payout.name!, payout.count))));

        /// <summary>
        /// Leaves out items with a count of zero and sorts the rest, so both sides give the same
        /// text whatever order they list items in.
        /// </summary>
        private static string Named(IEnumerable<(string Kind, int Count)> items) =>
            string.Join(' ', items.Where(item => item.Count > 0).Select(item => $"{item.Kind}:{item.Count}").Order());
    }
}
