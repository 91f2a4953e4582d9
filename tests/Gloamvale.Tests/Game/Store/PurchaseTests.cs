/*
 * Checks that what is paid for is granted exactly once, across ways of paying and ways in which a
 * purchase can be cut short. The largest test combines sale types with endings: Buy plays the
 * purchase in a real shop, Spoil prepares the fault beforehand, and the snapshot of the saves is
 * then started twice and compared through Goods. The others cover restored and deferred orders, a
 * store that fails to start, bad payouts, price texts and what is written in a single save. Most
 * work on a temporary folder, which lets a later game continue from the saves of an earlier one.
 */
using Gloamvale.Game.Ads;
using Gloamvale.Game.Ads.Local;
using Gloamvale.Game.Boot.Start;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Rent;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Store;
using Gloamvale.Game.Store.Local;
using Gloamvale.Game.Store.Platform;
using Gloamvale.Game.Store.Shops;
using Gloamvale.Game.Store.Shops.Items;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Tests.Game.Store;

public sealed class PurchaseTests
{
    /// <summary>
    /// The starting amount of both apples and gems, enough for each price used here.
    /// </summary>
    private const int Purse = 100;

    /// <summary>
    /// How a purchase ends. What an ending means depends on the sale type: Spoil sets up faults
    /// before the click, and Buy acts out the rest during the purchase.
    /// </summary>
    public enum Ending
    {
        Success,
        Refusal,
        Failure,
        NoAnswer,
        DoubleClick,
        ClosedWindow,
        SceneChange,
        KillBeforeTheGrant,
    }

    /// <summary>
    /// Pairs each sale type except the first enum value with every ending, so a new member of
    /// either enum adds cases by itself.
    /// </summary>
    public static IEnumerable<object[]> EveryWayToEnd =>
        from sale in Enum.GetValues<SaleType>().Skip(1) from ending in Enum.GetValues<Ending>() select new object[] { sale, ending };

    [Theory]
    [MemberData(nameof(EveryWayToEnd))]
    [MayLog("is not on sale")]
    public void WhatIsPaidOnceIsGrantedOnceAndNothingStaysBlocked(SaleType sale, Ending ending)
    {
        using var folder = new TempFolder();
        using var saves = Buy(folder, sale, ending);

        var isSoft = sale is SaleType.Apples or SaleType.Gems;
        // Counts how often the goods are expected. A kill before the grant still yields them for
        // real money, because the paid order is found again at the next start. For the other types
        // neither the goods nor the price may have changed hands.
        var times = ending switch
        {
            Ending.Refusal or Ending.Failure or Ending.NoAnswer => 0,
            Ending.KillBeforeTheGrant => sale == SaleType.RealMoney ? 1 : 0,
            _ => 1,
        };
        // Five is less than the 10 apples or 20 gems asked, so a soft purchase is refused for lack
        // of money. Buy hands out the same amount and must stay in step with this line.
        var purse = isSoft && ending == Ending.Refusal ? 5 : Purse;
        // Price and goods both scale with times. An apple purchase with a double click gives 100 -
        // 10 = 90 apples, 100 gems and 2 batteries, while a failed one leaves 100, 100 and none.
        var expected = sale switch
        {
            SaleType.Apples => new Goods(purse - 10 * times, purse, Batteries: 2 * times),
            SaleType.Gems => new Goods(purse, purse - 20 * times, Swords: times),
            SaleType.RealMoney => new Goods(purse + 20 * times, purse),
            SaleType.ForAds => new Goods(purse + 5 * times, purse),
            SaleType.Rent => new Goods(purse, purse, Pans: times, RentSeconds: 1800 * times),
            _ => new Goods(purse, purse, HasVoted: times > 0),
        };
        // The second start from the same saves would show a grant that is repeated at each launch.
        for (var start = 0; start < 2; start++)
        {
            // A test's calendar goes by its frames, so it first has to catch up with the run before.
            using var game = new TestGame(saves.Path);
            game.Test.Run(10);
            game.LoadShopScene();
            Assert.Equal(expected, Goods.Of(game));
        }
    }

    [Theory]
    [InlineData(OrderState.Pending)]
    [InlineData(OrderState.Confirmed)]
    public void AnOwnedProductRepeatsOnlyWhatIsHarmlessAndAnOrderIsConfirmedOnlyOnceGranted(OrderState found)
    {
        using var folder = new TempFolder();
        // The block ends the first game before the next one opens the same folder.
        using (var game = ShopTesting.Start(folder))
        {
            Assert.True(Pay(game, "starter_pack") && Pay(game, "gloamvale_noads"));
            Assert.False(game.Test.Await(game.Get<IStoreProvider>().BuyAsync("starter_pack")));
            // Two purchases were reported, so the refused repeat has left no third line.
            Assert.Equal(2, game.Test.Logged(LogKind.Info).Count(line => line.StartsWith("[Analytics] Purchase")));
            // Takes the premium state away, so that NoAds can be true in the next game only if the
            // owned order gave it back.
            game.Get<PremiumHolder>().Clear();

            // The saves as after a kill between the grant and the confirmation, or with a damaged record of the grant.
            var orders = game.Get<DataHolder<LocalStoreData>>().Data.orders!;
            Assert.All(orders, order => Assert.Equal(OrderState.Confirmed, order.state));
            orders[0] = orders[0] with { state = found };
            // A pending order keeps its record of the grant and only lacks the confirmation. For a
            // confirmed order it is the other way round: the record is wiped and the confirmation
            // stays.
            if (found == OrderState.Confirmed)
                game.Get<DataHolder<GrantedOrders>>().Data.transactionIds!.Clear();
        }

        using var next = ShopTesting.Start(folder);
        var store = next.Get<IStoreProvider>();
        store.RestorePurchases();

        // These are the contents of one starter pack. A second grant during the start or the
        // restore would raise them.
        Assert.Equal((50, 1), (next.Apples(), next.Get<IInventoryProvider>().GetInventoryItemsCount(ItemType.IceTrap)));
        Assert.True(next.Get<PremiumHolder>().NoAds && store.IsProductBoughtSafe("starter_pack"));
        // The player already owns the ad-free product, so its sale version may not be bought on
        // top.
        Assert.False(store.IsBuyAllowed(store.GetProduct("gloamvale_noads_sale")));
        Assert.All(next.Get<DataHolder<LocalStoreData>>().Data.orders!, order => Assert.Equal(OrderState.Confirmed, order.state));
        // Repeating an owned order must not be reported as new income.
        Assert.DoesNotContain(next.Test.Logged(LogKind.Info), line => line.StartsWith("[Analytics] Purchase"));
    }

    [Fact]
    public void ADeferredPurchaseAnswersNoAndArrivesAtTheNextStart()
    {
        using var folder = new TempFolder();
        using (var game = ShopTesting.Start(folder))
        {
            game.Get<LocalStore>().Fault = StoreFault.PaymentIsDeferred;
            // The answer is no, nothing is granted yet, and the player is told so by a popup.
            Assert.Equal((false, 0, "SimplePopupText"), (Pay(game, "apples_big"), game.Apples(), game.ShownWindows()));
        }

        using var next = ShopTesting.Start(folder);
        // The paid order arrives by itself, without a call to restore purchases.
        Assert.Equal(130, next.Apples());
    }

    /// <summary>
    /// The first two rows fail because of the connection, which the test repairs later. The last
    /// two have a catalogue that is empty or of the wrong type, and it stays that way.
    /// </summary>
    [Theory]
    [InlineData(StoreFault.ConnectionFails, "")]
    [InlineData(StoreFault.ConnectionHangs, "")]
    [InlineData(StoreFault.None, """ "ProductCatalog": { "products": [] } """)]
    [InlineData(StoreFault.None, """ "ProductCatalog": { "products": 7 } """)]
    [MayLog("atalog")]
    public void AStoreThatCannotStartSaysSoAndTriesAgainWhenTheInternetIsBack(StoreFault fault, string records)
    {
        using var folder = new TempFolder();
        using var game = ShopTesting.Start(folder, records, startServices: false);
        var store = game.Get<IStoreProvider>();
        game.Get<LocalStore>().Fault = fault;

        // The long limit leaves room for a connection that hangs until the start gives up on it.
        game.Test.Await(game.Get<StartServices>().Run(), seconds: 40);
        game.Give(PayoutId.Skin, name: "SKIN_NEIGHBOUR_1_BATH");
        Assert.True(store is { IsInitFailed: true, IsInitializing: false });
        // A skin can be granted and unlocked although the store did not start.
        Assert.False(game.Get<SkinsController>().IsSkinLocked("SKIN_NEIGHBOUR_1_BATH"));

        game.Get<LocalStore>().Fault = StoreFault.None;
        // The store tries again on the change from offline to online, so the connection has to be
        // lost first.
        game.Get<InternetCheckerController>().PretendOffline = true;
        game.Get<InternetCheckerController>().PretendOffline = false;
        game.Test.Run(1);
        // Only the rows with sound records recover. A broken catalogue fails again on the second
        // try.
        Assert.Equal(records == "", store.IsInit);
    }

    /// <summary>
    /// The battery costs 10 of 100 apples and gives 2. The name "Batery" matches no item, so that
    /// purchase must take nothing and give nothing.
    /// </summary>
    [Theory]
    [InlineData("battery", 90, 2)]
    [InlineData("broken", 100, 0)]
    public void APurchaseIsPaidAndGrantedTogetherThoughAListenerThrows(string productId, int apples, int batteries)
    {
        using var folder = new TempFolder();
        using var game = ShopTesting.Start(folder, """
            "ProductCatalogConcreteV2": { "correctParseMarker": true, "products": [
              { "id": "battery", "saleType": "Apples", "price": 10, "payouts": [{ "id": "BackPackItem", "name": "Battery", "count": 2 }] },
              { "id": "broken", "saleType": "Apples", "price": 10, "payouts": [{ "id": "BackPackItem", "name": "Batery", "count": 2 }] }] }
            """);
        game.Give(PayoutId.GoldenApple, Purse);
        // Attached after the gift of apples, so that it throws only for changes made by the
        // purchase.
        game.Get<IApplesHolder>().OnApplesChange += () => throw new InvalidOperationException("A counter is broken.");

        var isGranted = game.Test.Await(game.Get<IStoreProvider>().BuyAsync(productId));

        // Exactly one problem may be reported in each row, whether as an error or as an exception.
        Assert.Equal(1, game.Test.TakeErrors().Count + game.Test.TakeExceptions().Count);
        Assert.Equal(
            (batteries > 0, apples, batteries),
            (isGranted, game.Apples(), game.Get<IInventoryProvider>().GetInventoryItemsCount(ItemType.Battery)));
    }

    [Fact]
    public void ABadPayoutDoesNotKeepBackTheOthers()
    {
        using var folder = new TempFolder();
        using var game = ShopTesting.Start(folder);

        // Four of the five payouts are bad: an id made by a cast, a negative count, a number
        // instead of an item name, and a slot pack in capitals where lower case is used elsewhere.
        // The number matters because enum parsing in .NET accepts numeric text. The good payout
        // comes last, so it is reached only if the others do not stop the loop.
        game.Get<IPayoutProvider>().GivePayout("Test",
        [
            new() { id = (PayoutId)7 }, new() { id = PayoutId.GoldenApple, count = -5 },
            new() { id = PayoutId.BackPackItem, name = "2", count = 1 },
            new() { id = PayoutId.BackPackSlot, name = "INVENTORYSLOTS_10" }, new() { id = PayoutId.GoldenApple, count = 9 },
        ]);

        Assert.Equal(4, game.Test.TakeErrors().Count);
        Assert.Equal((9, 0), (game.Apples(), game.Get<IInventoryProvider>().GetItemsCount()));
    }

    [Fact]
    public void SlotPacksAreAddedInTheirOrderAndPremiumDaysAddUp()
    {
        using var folder = new TempFolder();
        using var game = ShopTesting.Start(folder);
        List<BackpackSlotProductId> added = [];
        game.Get<InventoryHandler>().OnAdditionalSlotsBuild += added.Add;

        // The packs are given out of order on purpose. The event must still report them in the
        // order of the enum.
        foreach (var pack in (string[])["inventoryslots_30", "inventoryslots_10", "inventoryslots_20"])
            game.Give(PayoutId.BackPackSlot, name: pack);
        game.Give(PayoutId.PremiumDay, 7);
        game.Give(PayoutId.PremiumDay, 1);
        game.Test.Step(3);

        Assert.Equal(Enum.GetValues<BackpackSlotProductId>(), added);
        // 7 and 1 make 8 days. Comparing to two decimals leaves room for the frames that have
        // passed.
        Assert.Equal(8, game.Get<PremiumHolder>().CurPremiumTime.TotalDays, 2);
    }

    /// <summary>
    /// The old price is the present one divided by the share that is left: 75 / 0.75 = 100, and
    /// 1.99 / 0.5 = 3.98. A discount of 140 leaves no valid share, so the price stays 75. "1,99 €"
    /// lends its comma and sign to the result, while "¥2" shows no decimals to copy, so the plain
    /// number is written.
    /// </summary>
    [Theory]
    [InlineData(75, 25, null, "100")]
    [InlineData(75, 140, null, "75")]
    [InlineData(0, 50, "1,99 €", "3,98 €")]
    [InlineData(0, 50, "¥2", "3.98")]
    public void ThePriceBeforeADiscountIsWrittenLikeTheStoresOwn(int price, int discount, string? storeText, string expected)
    {
        // Without a store text there is no store product, and the price comes from the record
        // alone.
        var sold = storeText is null ? null : new StoreProduct("id", default, "", 1.99m, storeText, "");
        Assert.Equal(expected, new ProductConcrete { price = price, discount = discount, Product = sold }.GetOriginalPriceString());
    }

    [Theory]
    [InlineData("apples_free", "1000 apples, 0 ads; 1005 apples, 1 ads")]
    [InlineData("costumes_police", "475 apples, 0 ads")] // Includes the apples for a costume that the player had already.
    public void TheSideEffectsOfAPurchaseAreSavedInTheSameStep(string item, string expected)
    {
        using var folder = new TempFolder();
        using var game = ShopTesting.Start(folder);
        // Owning one costume beforehand makes the pack pay apples in its place.
        game.Get<SkinsController>().UnlockSkin("SKIN_POLICEMAN_1_HEDGE", null);
        game.Give(PayoutId.GoldenApple, 1000);
        game.OpenShop();
        HashSet<string> saved = [];
        // Notes the state at each save, and the set drops repeats. A state such as "1005 apples, 0
        // ads" would mean that the reward was saved apart from the record of the viewed ad.
        game.Get<IHoldersRegistry>().Flushing += () =>
            saved.Add($"{game.Apples()} apples, {game.Get<DataHolder<ShopViewedAds>>().Data.Items?.Count ?? 0} ads");

        game.Card(item).BuyButton!.Button.Click();
        game.Test.Run(6);

        Assert.Equal(expected, string.Join("; ", saved));
    }

    private static bool Pay(TestGame game, string productId)
    {
        // The task is awaited only after the click, since the payment cannot finish before it.
        var answer = game.Get<IStoreProvider>().BuyAsync(productId);
        game.Test.Click("Pay");
        return game.Test.Await(answer);
    }

    /// <summary>Plays the purchase in the shop, and gives the saves as a kill after it would leave them.</summary>
    private static TempFolder Buy(TempFolder folder, SaleType sale, Ending ending)
    {
        using var game = ShopTesting.Start(folder);
        var purse = sale is SaleType.Apples or SaleType.Gems && ending == Ending.Refusal ? 5 : Purse;
        game.Give(PayoutId.GoldenApple, purse);
        game.Get<GemsHolder>().AddGems(purse);
        var sword = game.Get<IStoreProvider>().GetProduct("glow_sword");
        (sword.saleType, sword.price) = (SaleType.Gems, 20);
        game.OpenShop(Const.VendingMachineShopName);
        // The pattern of ids is tested as a whole, and the sale type must match as well. That
        // picks the one card among these six that is sold in the way under test.
        var card = game.Cards().First(each => each.ShopItemConfig.id is "battery" or "glow_sword" or "apples_small" or "apples_free"
            or "pan_rent" or "vote_egg_gun" && each.ShopItemConfig.ProductConcrete!.saleType == sale);
        Spoil(game, card, sale, ending);

        card.BuyButton!.Button.Click();
        // Clicks again before any frame has run, so the first purchase has not moved on yet.
        if (ending == Ending.DoubleClick)
            card.BuyButton!.Button.Click();
        game.Test.Step(3);
        // Closing the shop or changing the scene comes after the purchase has begun and before it
        // is answered.
        if (ending == Ending.ClosedWindow)
            game.Windows().CloseWindow(WindowType.Shop);
        if (ending == Ending.SceneChange)
            game.LoadShopScene("Next");

        // Real money brings up the payment sheet, and an ad or a rent brings up the commercial.
        // Other sale types show neither and need no answer. A commercial that is not skipped plays
        // out during the run below.
        if (game.ShownWindows().Contains(nameof(PaymentSheet)))
            game.Test.Click(ending == Ending.Refusal ? "CancelPayment" : "Pay");
        else if (game.ShownWindows().Contains(nameof(CommercialScreen)) && ending == Ending.Refusal)
            game.Test.Click("Skip");
        game.Test.Run(6);

        // Returns before the checks on the shop, because this purchase is deliberately left
        // unfinished.
        if (ending == Ending.KillBeforeTheGrant)
            return folder.Snapshot();

        var isShopOpen = ending is not (Ending.ClosedWindow or Ending.SceneChange);
        // A message popup may be open as well, so its name is removed before the comparison.
        Assert.Equal(isShopOpen ? "Shop" : "", game.ShownWindows().Replace("SimplePopupText", "").Trim());
        // The open shop pauses the game, but no ending may leave the clock itself stopped.
        Assert.Equal((isShopOpen, false), (game.Get<TimeManager>().IsPaused, game.Runtime.Clock.IsStopped));
        // After a purchase that came to nothing, the player must be able to press the button
        // again.
        if (ending is Ending.Refusal or Ending.Failure or Ending.NoAnswer && sale != SaleType.Vote)
            Assert.True(card.BuyButton!.Button.Interactable);
        return folder.Snapshot();
    }

    /// <summary>
    /// Sets up the fault before the first click. Combinations without a case are left alone, either
    /// because they should succeed or because Buy acts them out later.
    /// </summary>
    private static void Spoil(TestGame game, ShopItem card, SaleType sale, Ending ending)
    {
        var product = card.ShopItemConfig.ProductConcrete!;
        switch (ending, sale)
        {
            case (Ending.KillBeforeTheGrant, _):
                // Stops the handling of paid orders, so a real payment stays recorded without its
                // goods.
                game.Get<PurchaseHandler>().IsInitPurchaseHandle = false;
                break;
            case (Ending.Failure, SaleType.RealMoney):
                game.Get<LocalStore>().Fault = StoreFault.PaymentFails;
                break;
            case (Ending.Failure, SaleType.ForAds or SaleType.Rent):
                game.Get<LocalAdMediation>().HasAds = false;
                break;
            case (Ending.NoAnswer, SaleType.ForAds or SaleType.Rent):
                // Without focus the commercial does not reach its end, so no reward comes.
                game.Runtime.SetFocus(false);
                break;
            case (Ending.NoAnswer, SaleType.RealMoney):
                product.Product = product.Product! with { IsAvailable = false };
                break;
            case (Ending.Refusal, SaleType.Vote):
                // A vote has no window that could be declined, so losing the connection takes the
                // place of a refusal.
                game.Get<InternetCheckerController>().PretendOffline = true;
                break;
            // Must stand below the more specific failures, since the first matching case wins. It
            // serves the types that need neither the store nor ads.
            case (Ending.Failure, _):
                // Turns any price from zero up into a negative one: 10 becomes -11, and 0 becomes
                // -1.
                product.price = -product.price - 1;
                break;
            case (Ending.NoAnswer, _):
                // Limits the product to a country that does not exist, so it is not on sale for
                // this player.
                product.allowedCountries = ["Atlantis"];
                break;
        }
    }

    /// <summary>
    /// Compares by value. The defaults let an expectation name only the goods that its sale type
    /// changes.
    /// </summary>
    private sealed record Goods(
        int Apples, int Gems, int Batteries = 0, int Swords = 0, int Pans = 0, long RentSeconds = 0, bool HasVoted = false)
    {
        public static Goods Of(TestGame game)
        {
            var (inventory, saved) = (game.Get<IInventoryProvider>(), game.Get<InventoryRentDataHolder>());
            // Rents are summed by their full duration, not by the time left, so 1800 still matches
            // exactly after the game has run for some seconds.
            return new Goods(
                game.Apples(), game.Get<GemsHolder>().GemsCount, inventory.GetInventoryItemsCount(ItemType.Battery),
                inventory.GetInventoryItemsCount(ItemType.LightSaberBlue), inventory.GetInventoryItemsCount(ItemType.Pan),
                saved.Rents.Sum(rent => rent.duration), saved.IsVoted(ItemType.EggGun));
        }
    }
}
