/*
 * Guards the records that ship with the game. The first test takes each file by itself and
 * compares its fields with those of its type, the second looks at what a started game holds, and
 * the third follows the references between records: products, items, pages, texts and dates.
 * Record types are recognised by their marker field, so a new one is checked as soon as it exists
 * and fails if it has no file.
 */
using System.Text.Json.Nodes;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Time;
using IGameConfigs = Gloamvale.Game.Configs.IConfigHolder;
using IRemoteConfigs = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Tests.Game.Core;

/// <summary>The records are written by hand, and a misspelt field is ignored without an error.</summary>
public sealed class BuiltInRecordTests
{
    /// <summary>
    /// A public field of this name makes a type a record here, and its value must be true in each
    /// file.
    /// </summary>
    private const string Marker = "correctParseMarker";

    [Fact]
    public void EveryRecordTypeHasAValidFileThatNamesOnlyFieldsThatExist()
    {
        using var test = new TestRuntime();
        // PvPEntryConfig is left out, because its key serves as the file name for PvPRemoteConfig.
        // ProductCatalog is added by hand.
        var files = typeof(CommonConfig).Assembly.ExportedTypes
            .Where(type => type.GetField(Marker) is not null && type != typeof(PvPEntryConfig))
            .SelectMany(NamesOf, (type, name) => (type, name))
            .Append((typeof(ProductCatalog), nameof(ProductCatalog)));

        foreach (var (type, name) in files)
        {
            var text = test.Runtime.Content.Require<string>("RemoteConfigs/" + name);
            // The text is parsed once as it stands and once after a round trip through its type,
            // which drops unknown fields. A misspelt "firstEnterRewrad" would give the path
            // $.firstEnterRewrad only on the written side and so remain in the difference.
            var written = JsonNode.Parse(WithPlacesAsNumbers(text))!;
            var read = JsonNode.Parse(Json.Write(Json.Read(text, type)))!;

            Assert.True((bool)written[Marker]!, name);
            // The marker is excepted, so a type that has no such field can still carry it in its
            // file.
            Assert.Empty(Paths(written).Except(Paths(read)).Except(["$." + Marker]));
        }

        // DifficultySettings has a file for each mode, such as DifficultySettingsHard; other types
        // have a single one.
        static IEnumerable<string> NamesOf(Type type) =>
            type == typeof(DifficultySettings) ? Enum.GetNames<DifficultyMode>().Select(mode => type.Name + mode)
            : [type == typeof(PvPRemoteConfig) ? PvPEntryConfig.Key : type.Name];
    }

    [Fact]
    public void TheGameHoldsEveryRecordAfterItsStart()
    {
        using var game = new TestGame();
        var configs = game.Get<IGameConfigs>();
        var held = typeof(IGameConfigs).GetProperties().Select(property => (property.Name, Record: property.GetValue(configs)));

        // A record without a marker field only has to be present; one with the field must also
        // have it set to true.
        Assert.DoesNotContain(held, each => each.Record is null || each.Record.GetType().GetField(Marker)?.GetValue(each.Record) is false);
    }

    [Fact]
    public void WhatOneRecordNamesExistsInTheOthersAndInTheTexts()
    {
        using var game = new TestGame();
        var configs = game.Get<IGameConfigs>();
        var products = configs.ProductCatalogConcreteV2.products!;
        var (shops, offers, pass) = (Read<ShopsConfig>(), Read<OffersConfig>(), Read<VexelPassConfig>());
        var pages = shops.shops!.Values.SelectMany(shop => shop.pages!).ToList();
        // Collects the product ids that shops, offers, the pass and the ad setting refer to. Each
        // must be found in the product catalog.
        string?[] sold =
        [
            .. shops.items!.Select(item => item.storeId), .. offers.offers!.Select(offer => offer.productId),
            .. offers.places!.Values.SelectMany(place => place.availableProducts!).Select(product => product.Key),
            pass.goldenPassProductId, .. pass.nextPasses!.Select(next => next.goldenPassProductId), configs.AdsConfig.selectAdModeProductId,
        ];
        string?[] terms =
        [
            .. configs.ItemsConfig.items!.SelectMany(item => new[] { item.name, item.description }), .. pages.Select(page => page.key),
            .. pass.dailyTasks!.Concat(pass.eventTasks!).Select(task => task.descriptionKey), pass.eventOverTextKey,
            .. pass.nextPasses!.SelectMany(next => new[] { next.eventOverTextKey, next.goldenPassProductId }),
        ];

        Assert.Empty(sold.Except(products.Select(product => product.id)));
        Assert.Empty(pages.SelectMany(page => page.items!).Except(shops.items!.Select(item => item.id)));
        Assert.DoesNotContain(terms, term => !game.Runtime.Texts.Has(term!));
        // Compares whole sequences: each item type but the lowest value must occur exactly once,
        // so a missing or doubled item fails.
        Assert.Equal(Enum.GetValues<ItemType>().Skip(1), configs.ItemsConfig.items!.Select(item => item.type).Order());
        // The second catalog has to list just the products for real money, in the same order as
        // the first.
        Assert.Equal(
            products.Where(product => product.saleType == SaleType.RealMoney).Select(product => product.id),
            configs.ProductCatalog!.products!.Select(product => product.id));
        Assert.All([pass.startDate, pass.endDate, Read<RentConfig>().voteEndDate], date => Assert.True(TimeHelper.TryParse(date, out _)));

        // A record that cannot be had ends the test at once, instead of letting an empty struct
        // pass the checks.
        T Read<T>() where T : struct => game.Get<IRemoteConfigs>().Get(out T record) ? record : throw new InvalidDataException();
    }

    /// <summary>
    /// Gives the path of each leaf: {"a": {"b": 1}, "c": [2, 3]} yields $.a.b, $.c[0] and $.c[1].
    /// An empty object or array yields nothing, and a JSON null, being a null node, yields an empty
    /// path.
    /// </summary>
    private static IEnumerable<string> Paths(JsonNode? node) => node switch
    {
        JsonObject members => members.SelectMany(member => Paths(member.Value)),
        JsonArray items => items.SelectMany(Paths),
        _ => [node?.GetPath() ?? ""],
    };

    // A map whose keys are an enumeration is written back with numbers.
    private static string WithPlacesAsNumbers(string text) =>
        Enum.GetValues<OfferPlaces>().Aggregate(text, (all, place) => all.Replace($"\"{place}\":", $"\"{place:D}\":"));
}
