/*
 * Covers the way of a record from the remote document or the built-in file to those who use it:
 * merging, rejecting broken input, limits, notification and the stored download. Most tests hand a
 * document to WithRemote and read the result from the started game. Where listeners or observers
 * are involved, the services are started only after these have been attached, since that start is
 * what delivers the first records.
 */
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Config;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using IGameConfigs = Gloamvale.Game.Configs.IConfigHolder;
using IRemoteConfigs = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Tests.Game.Core;

public sealed class ConfigTests
{
    [Fact]
    public void AHarderModeKeepsEveryValueOfNormalThatItDoesNotName()
    {
        using var game = WithRemote("""
            { "DifficultySettingsHard": { "stunnedDuration": 9, "rebornSettings": { "rebornPrice": 1 } } }
            """);
        var difficulty = game.Get<DifficultyDataHolder>();
        // Only the two named values are changed from Normal. Comparing the JSON of both covers all
        // the other fields, including the rest of rebornSettings, so the merge has to reach into
        // nested objects and not replace them whole.
        var expected = difficulty.GetDiffSettingsByMode(DifficultyMode.Normal);
        expected.stunnedDuration = 9;
        expected.rebornSettings.rebornPrice = 1;

        Assert.Equal(Json.Write(expected), Json.Write(difficulty.GetDiffSettingsByMode(DifficultyMode.Hard)));
    }

    [Fact]
    [MayLog("DifficultySettings record was passed by", "Json deserialization error", "is no Int32")]
    public void BrokenRemoteRecordsStayEmptyAndSpoilNoOther()
    {
        // Each record is a case of its own: text that is no JSON, a valid record without its
        // version, one without the marker, and one with a word where a number belongs.
        using var game = WithRemote("""
            {
              "DifficultySettingsHard": "{ oops",
              "VersionConfig": { "correctParseMarker": true },
              "AdsConfig": { "showBanner": true },
              "SlotsConfig": { "correctParseMarker": true, "additionalBackpackSlots": "many" }
            }
            """);
        var configs = game.Get<IGameConfigs>();

        Assert.False(configs.AdsConfig.showBanner);
        Assert.Equal(4, configs.SlotsConfig.GetConfByType(InventoryType.Belt).count); // The built-in record, as the game needs a belt.
        Assert.False(configs.DifficultySettingsHard.correctParseMarker);
        // A missing version counts as up to date, and NotificationsConfig, which the document does
        // not name, still arrives intact beside the broken ones.
        Assert.True(configs.VersionConfig.IsUpToDate && configs.NotificationsConfig.correctParseMarker);
        Assert.Contains(game.Test.Logged(LogKind.Error), line => line.StartsWith("Json deserialization error: "));
    }

    [Fact]
    public void AnAreaOfAMillionCellsDoesNotKeepTheGameFromStarting()
    {
        using var game = WithRemote("""
            { "SlotsConfig": { "correctParseMarker": true, "inventorySlotConfigs": [
                { "inventoryType": "Belt", "count": 4 }, { "inventoryType": "Chest", "count": 1000000 },
                { "inventoryType": "Backpack", "count": -1 }] } }
            """);

        // A count within the limits is kept, a million is cut to 100, and -1 becomes 0.
        Assert.Equal(
            (4, 100, 0), (CellsOf(InventoryType.Belt), CellsOf(InventoryType.Chest), CellsOf(InventoryType.Backpack)));

        int CellsOf(InventoryType area) => game.Get<InventoryMapper>().GetInventorySlots(area).Count;
    }

    [Fact]
    public void AListenerThatFailsKeepsTheRecordFromNoOther()
    {
        using var game = new TestGame(startServices: false);
        var reward = 0;
        game.Get<IGameConfigs>().CommonConfigEvent += _ => throw new InvalidDataException();
        game.Get<IGameConfigs>().CommonConfigEvent += config => reward = config.firstEnterReward;

        game.StartServices();

        Assert.Equal(50, reward);
        // The failure of the first listener is still reported once, though the second got its 50.
        Assert.Single(game.Test.TakeExceptions());
    }

    [Fact]
    public void AnEditedFileReachesEveryObserverEvenPastOneThatFails()
    {
        // The document is unreadable at first, so the first delivery holds the built-in reward of
        // 50.
        using var game = WithRemote("not JSON", startServices: false);
        var remote = game.Get<IRemoteConfigs>();
        List<int> rewards = [];
        var leaver = new Observer(_ => Assert.Fail("Told after detaching"));
        remote.Attach(new Observer(_ => throw new InvalidDataException()));
        remote.Attach(new Observer(config => rewards.Add(config.firstEnterReward)));
        remote.Attach(leaver);
        remote.Detach(leaver);
        // Attaching alone tells an observer nothing; the first record comes with the start of the
        // services.
        Assert.Empty(rewards);

        game.StartServices();
        var file = Path.Combine(game.Runtime.DataFolder, "remote.json");
        File.WriteAllText(file, """{ "CommonConfig": { "correctParseMarker": true, "firstEnterReward": 7 } }""");
        // Sets the write time clearly apart from that of the first version, which may have been
        // written only moments before.
        File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddMinutes(1));
        game.Test.Run(3);

        Assert.Equal([50, 7], rewards);
        // The failing observer throws at both deliveries and stays attached in between, without
        // keeping the next one from its record.
        Assert.Equal(2, game.Test.TakeExceptions().OfType<InvalidDataException>().Count());
    }

    [Fact]
    public void TheLastDownloadServesAStartWithoutNetwork()
    {
        using var game = new TestGame(startServices: false);
        game.Runtime.Settings.SetString(ServiceAddresses.RemoteConfigsKey, "https://example.org/records");
        var web = new FakeWeb(new WebAnswer(200, """{ "AbConfig": { "a": 1 } }"""));
        Assert.True(game.Test.Await(game.Runtime.Project.Create<RemoteConfigDocument>(web).Fetch(bypassCache: false)));

        web.Answer = FakeWeb.Silence;
        // A new instance has nothing in memory, so with the network silent its value can only come
        // from what the first one stored.
        var nextStart = game.Runtime.Project.Create<RemoteConfigDocument>(web);

        Assert.True(game.Test.Await(nextStart.Fetch(bypassCache: false)));
        // Bypassing the cache needs the network and therefore fails, but the value read before
        // remains available below.
        Assert.False(game.Test.Await(nextStart.Fetch(bypassCache: true)));
        Assert.Equal("""{ "a": 1 }""", nextStart.GetValue("AbConfig"));
    }

    /// <summary>
    /// Parts are compared as numbers, so 1.10 is newer than 1.9. A version that ends early is older
    /// than one that goes on, as 1.2 against 1.2.1, and a published text that is no version never
    /// asks for an update.
    /// </summary>
    [Theory]
    [InlineData("2.0.0", "1.5.0", true)]
    [InlineData("1.10", "1.9", true)]
    [InlineData("1.2.3", "1.2.4", false)]
    [InlineData("1.2", "1.2.1", false)]
    [InlineData("1.2.3", "soon", true)]
    public void VersionsAreComparedFromTheLeft(string running, string published, bool isUpToDate) =>
        Assert.Equal(isUpToDate, new VersionConfig { version = published }.IsMetBy(running));

    private static TestGame WithRemote(string document, bool startServices = true) =>
        new(prepare: runtime => runtime.SetRemoteRecords(document), startServices: startServices);

    /// <summary>
    /// The holder notifies by setting Config1, so whatever take throws reaches the holder from the
    /// setter.
    /// </summary>
    private sealed class Observer(Action<CommonConfig> take) : IConfigObserver<CommonConfig>
    {
        public CommonConfig Config1
        {
            set => take(value);
        }
    }
}
