/*
 * Tests the looks of the town: which bundle each quarter and category wears, how a choice is saved
 * and announced, how looks are bought, which sounds they bring, and how their ids and prices are
 * spelt. Most tests start a TestGame on the test's own temporary folder, and a second game on the
 * same folder shows what the first one saved. Where remote records matter, the game comes from
 * Start, which hands them over before it loads an empty scene. A few tests need no game and call
 * CitySkinMap or IdParser directly.
 */
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Skins.City;
using Gloamvale.Game.Store;

namespace Gloamvale.Tests.Game.Skins;

public sealed class CitySkinTests : IDisposable
{
    /// <summary>
    /// The text has no outer braces, because Start and the tests themselves put them round it. It
    /// holds three elements at 15 apples and one winter bundle at 30.
    /// </summary>
    private const string Products = """
        "ProductCatalogConcreteV2": { "correctParseMarker": true, "products": [
          { "id": "city_skin_cafe_decor_winter", "saleType": "Apples", "price": 15, "payouts": [{ "id": "CitySkinElement" }] },
          { "id": "city_skin_bank_decor_winter", "saleType": "Apples", "price": 15, "payouts": [{ "id": "CitySkinElement" }] },
          { "id": "city_skin_bank_decor_summer", "saleType": "Apples", "price": 15, "payouts": [{ "id": "CitySkinElement" }] },
          { "id": "city_skin_all_winter", "saleType": "Apples", "price": 30, "payouts": [{ "id": "CitySkinBundle" }] }] }
        """;

    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so no case sees the saves of
    /// another.
    /// </summary>
    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void AnOldOrBrokenSaveKeepsItsChoicesAndGainsWhatItLacks()
    {
        // In this save 1000 is the café, 300 its decor and 700, as a bundle, winter. As a quarter
        // 700 is the bank, and its categories are null as in a damaged file.
        var map = Json.Read<CitySkinMap>(
            """{"quarters":[{"quarterId":1000,"categories":[{"categoryId":300,"bundleId":700}]},{"quarterId":700,"categories":null}]}""");
        map.Init(new CitySkinConfig { quarters = [Config(QuarterId.Neighbor), Config(QuarterId.Cafe), Config(QuarterId.Bank)] });

        // Saved quarters keep their order and the missing neighbour is appended, although the
        // config names him first.
        Assert.Equal([QuarterId.Cafe, QuarterId.Bank, QuarterId.Neighbor], map.Quarters.Select(quarter => quarter.quarterId));
        // Init completes whole quarters and not their categories: the café does not gain the
        // building from the config, and the bank with its null list yields no slot instead of
        // throwing.
        Assert.Equal([(QuarterId.Cafe, CategoryId.Decor), (QuarterId.Neighbor, CategoryId.Building)], map.Slots);
        Assert.Equal(BundleId.Winter, map.BundleOf(QuarterId.Cafe, CategoryId.Decor));
        // Set demands a quarter that the map already has; it does not add one.
        Assert.Throws<KeyNotFoundException>(() => map.Set(QuarterId.Mary, CategoryId.Building, BundleId.Winter));

        static QuarterConfig Config(QuarterId quarter) =>
            new() { quarterId = quarter, categories = [new() { categoryId = CategoryId.Building, bundleId = BundleId.Default }] };
    }

    [Fact]
    public void AChoiceIsToldOnceAndIsThereAtTheNextStart()
    {
        List<(BundleId, QuarterId, CategoryId)> heard = [];
        using (var game = new TestGame(_folder.Path))
        {
            var town = game.Get<CitySkinDataHolder>();
            Assert.Equal(33, town.Data.Slots.Count());
            town.Data.SkinChangedEvent += (bundle, quarter, category) => heard.Add((bundle, quarter, category));
            town.Data.Set(QuarterId.Cafe, CategoryId.Decor, BundleId.Winter);
            // The second, equal choice changes nothing, so it must raise no event; the list below
            // expects a single entry.
            town.Data.Set(QuarterId.Cafe, CategoryId.Decor, BundleId.Winter);
            game.Test.Step();
        }

        Assert.Equal([(BundleId.Winter, QuarterId.Cafe, CategoryId.Decor)], heard);
        // The first game is disposed by now, so this one can know the choice only from the folder.
        using var next = new TestGame(_folder.Path);
        Assert.Equal(BundleId.Winter, next.Get<CitySkinDataHolder>().Data.BundleOf(QuarterId.Cafe, CategoryId.Decor));
    }

    [Fact]
    public void ARemoteRecordWithoutQuartersLeavesTheTownItsLooks()
    {
        // The record parses but carries no quarters, so the eleven that the game has without it
        // must remain.
        using var game = Start("""  "CitySkinConfig": { "correctParseMarker": true } """);
        Assert.Equal(11, game.Get<CitySkinDataHolder>().Config1.quarters?.Length);
    }

    [Fact]
    public void WhatIsBoughtIsOwnedAndABundleBringsItsElements()
    {
        using var game = Start(Products);
        // The two purchases cost 15 + 30 = 45 apples, so 100 are enough for both.
        game.Get<IApplesHolder>().AddGoldenApples(100, null);
        var owned = game.Get<CitySkinProductHolder>();
        var catalogue = Json.Read<Dictionary<string, ProductCatalogConcreteV2>>($"{{{Products}}}").Values.Single();
        string[] ids = [.. catalogue.products!.Select(product => product.id)];

        Assert.DoesNotContain(ids, owned.IsBought);
        Assert.True(game.Test.Await(game.Get<IStoreProvider>().BuyAsync("city_skin_bank_decor_summer")));
        Assert.Equal(["city_skin_bank_decor_summer"], ids.Where(owned.IsBought));
        // The bundle's own id and its two winter elements join the summer bank bought before,
        // which makes all four ids owned.
        Assert.True(game.Test.Await(game.Get<IStoreProvider>().BuyAsync("city_skin_all_winter")));
        Assert.All(ids, id => Assert.True(owned.IsBought(id)));
        // Four entries also mean that nothing was recorded twice.
        Assert.Equal(ids.Length, owned.Data.boughProducts!.Length);
        // This winter element is not in the catalogue, and owning the winter bundle does not make
        // it bought.
        Assert.False(owned.IsBought("city_skin_mary_decor_winter"));
    }

    [Fact]
    public void ANewCatalogueIsInForceAtOnce()
    {
        using var game = Start(Products);
        // Replacing 15 by 25 raises the three elements and leaves the bundle at 30. The records
        // change while the game runs, so the holder must take up the new catalogue without a
        // restart.
        game.Runtime.SetRemoteRecords($"{{{Products.Replace("15", "25")}}}");
        game.Test.Run(2);

        Assert.Equal(25, game.Get<CitySkinProductHolder>().Find("city_skin_bank_decor_summer")?.price);
    }

    [Fact]
    public void ASnowmanIsHeardByWhoeverComesNear()
    {
        const string Ice = "event:/InventoryItems/Impacts/Ice";
        using var game = new TestGame(_folder.Path);
        game.Get<CitySkinDataHolder>().Data.Set(QuarterId.Cafe, CategoryId.Decor, BundleId.Winter);
        var town = game.Load("Town", scene => scene.Container.Install(new CitySkinInstaller(isLevel: true)));
        var player = town.Add("Player");
        player.Layer = Layers.Player;
        player.Add<SphereCollider>();
        player.Add(new Body { IsKinematic = true });
        // Silence proves something only once the town is dressed; before that there might be no
        // snowman to hear.
        game.Test.Until(() => game.Get<CitySkinSpawnHandler>().IsDressed);
        game.Test.Run(1);
        Assert.False(game.Runtime.Sounds.IsPlaying(Ice));

        // The player is moved only now, so the sound must come from the approach and not from the
        // dressing.
        player.Position = new Vector3(8, 1, -31);
        game.Test.Until(() => game.Runtime.Sounds.IsPlaying(Ice));
    }

    [Fact]
    public void ASleighIsHeardAsLongAsAnyQuarterHasItsWinterLook()
    {
        const string Sleigh = "event:/Looks/Sleigh";
        using var game = new TestGame(_folder.Path);
        var town = game.Get<CitySkinDataHolder>();
        town.Data.Set(QuarterId.Cafe, CategoryId.Decor, BundleId.Winter);
        game.Load("Town", scene => scene.Container.Install(new CitySkinInstaller(isLevel: true, scene.Add("Player"))));
        game.Test.Until(() => game.Runtime.Sounds.IsPlaying(Sleigh), 95);

        // The café was the one quarter that the test had put into winter, so the sleigh has no
        // reason left to sound.
        town.Data.Set(QuarterId.Cafe, CategoryId.Decor, BundleId.Summer);
        game.Test.Until(() => !game.Runtime.Sounds.IsPlaying(Sleigh));
        var isHeard = false;
        // Looking at the end of each frame catches even a short sound during the run, which a
        // single check afterwards would miss.
        game.Runtime.FrameEnded += () => isHeard |= game.Runtime.Sounds.IsPlaying(Sleigh);
        game.Test.Run(100);
        Assert.False(isHeard);
    }

    /// <summary>
    /// The name after the prefix is matched without regard to case, so winter gives Winter. An
    /// unknown name, an empty one or a missing prefix gives null, and so does 700: it is winter's
    /// number in the saves, which a plain enum parse would accept.
    /// </summary>
    [Theory]
    [InlineData("city_skin_all_winter", BundleId.Winter)]
    [InlineData("city_skin_all_Colors1", BundleId.Colors1)]
    [InlineData("city_skin_all_snow", null)]
    [InlineData("city_skin_all_", null)]
    [InlineData("city_skin_all_700", null)]
    [InlineData("winter", null)]
    public void ABundleIsReadBackFromItsProduct(string id, BundleId? bundle) => Assert.Equal(bundle, IdParser.BundleOf(id));

    [Fact]
    public void IdsAreSpeltAsCataloguesAndSavesKnowThem()
    {
        // Sprite names keep the case of the enum names, product names are lower case and text
        // terms upper case. Catalogues and saves hold such strings, so another spelling would no
        // longer match them.
        var (quarter, category, bundle) = (QuarterId.PoliceStation, CategoryId.Building, BundleId.Winter);
        Assert.Equal(
            ["CsWinter-PoliceStationBuilding", "CsWinter", "city_skin_policestation_building_winter", "city_skin_all_winter",
             "CITY_SKIN_POLICESTATION", "CITY_SKIN_CATEGORY_BUILDING", "CITY_SKIN_WINTER_COLLECT"],
            [IdParser.SpriteName(quarter, category, bundle), IdParser.SpriteName(bundle), IdParser.ProductName(quarter, category, bundle),
             IdParser.BundleProductName(bundle), IdParser.QuarterEquipTerm(quarter),
             IdParser.CategoryTerm(category), IdParser.ElementTerm(bundle)]);
    }

    [Fact]
    public void APriceShowsWhatIsPaid()
    {
        var money = new ProductConcrete { saleType = SaleType.RealMoney, discount = 50 };
        // The store's price is the one already reduced. At a discount of 50 the former price is
        // 1.5 / (1 - 0.5) = 3, written in the same format as the store's own text.
        money.Product = new StoreProduct("all", ProductType.NonConsumable, "", 1.5m, "€1,50", "EUR");
        Assert.Equal("€1,50", IdParser.SimplePriceText(money));
        Assert.Equal(("€3,00", "€1,50"), IdParser.DiscountedText(money));
        Assert.Equal("150<sprite=0>", IdParser.SimplePriceText(new() { saleType = SaleType.Apples, price = 150 }));
        // The same rule holds for gems: 10 is paid, and 10 / 0.5 = 20 is shown as the former
        // price.
        Assert.Equal(("20<sprite=1>", "10<sprite=1>"),
            IdParser.DiscountedText(new() { saleType = SaleType.Gems, price = 10, discount = 50 }));
        Assert.Throws<ArgumentOutOfRangeException>(() => IdParser.SimplePriceText(new() { saleType = SaleType.Rent }));
    }

    /// <summary>
    /// Takes the records without their outer braces and sets them in the runtime callback, ahead of
    /// the scene. The caller disposes the game.
    /// </summary>
    private TestGame Start(string records)
    {
        var game = new TestGame(_folder.Path, runtime => runtime.SetRemoteRecords("{" + records + "}"));
        game.Load("Empty");
        return game;
    }
}
