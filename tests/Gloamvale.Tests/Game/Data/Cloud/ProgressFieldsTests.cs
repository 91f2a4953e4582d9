using System.Reflection;
using System.Text.Json.Nodes;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Rent;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Rewards.Television;
using Gloamvale.Game.Rewards.Wheel;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.City;
using Gloamvale.Game.Skins.Houses;

namespace Gloamvale.Tests.Game.Data.Cloud;

/// <summary>
/// These records list what of them is progress, so a field that nobody thought of would be none, and the cloud would replace it unasked.
/// </summary>
public sealed class ProgressFieldsTests
{
    /// <param name="progress">What a player would miss, with something in each field. A new one belongs here, or below.</param>
    /// <param name="bookkeeping">What changes by merely starting the game, or is cheap to lose.</param>
    [Theory]
    [InlineData(typeof(ProtectedData), """
        { "key": "AAAAAAAAAAAAAAAAAAAAAA==", "apples": "AAAAAAAAAAAAAAAAAAAAAPGRGSmCegD+kHYVTUtwexE=",
          "boughtSlotsNumber": "AAAAAAAAAAAAAAAAAAAAADAWIwPsGy2ph7EWv+X3Ppg=" }
        """, "{}")]
    [InlineData(typeof(SkinsData), """
        { "skinContainers": [{ "id": "SKIN", "state": "UNLOCKED" }], "skinboxesNeedToOpen": 1,
          "otherSkinboxesNeedToOpen": { "Policeman": 1 }, "drawnSkinIds": ["SKIN"] }
        """, """{ "seenSkinIds": ["SKIN"], "notificationSeenSkinIds": ["SKIN"], "seenSkinsInitialized": true }""")]
    [InlineData(typeof(HouseSkinSaveData), """
        { "equippedSkinId": "HOUSE", "boughSkinId": ["HOUSE"], "sourceOfReceiptSkins": [{ "id": "HOUSE", "sourceOfReceipt": ["Wheel"] }],
          "sourcesOfBoughtSkins": { "OLD": "Shop" } }
        """, """{ "seenSkinIds": ["HOUSE"], "notificationSeenSkinIds": ["HOUSE"], "seenSKinsInitialized": true }""")]
    [InlineData(typeof(CitySkinMap), """
        { "quarters": [{ "quarterId": "Shop", "categories": [{ "categoryId": "Decor", "bundleId": "Circus" }] }] }
        """, "{}")]
    [InlineData(typeof(ProductStatus), """{ "boughProducts": ["product"] }""", "{}")]
    [InlineData(typeof(InventoryRentData), """
        { "rentItems": [{ "itemType": "Gun", "expirationTime": 1 }], "votedItems": ["Gun"] }
        """, """{ "lastSeen": 1 }""")]
    [InlineData(typeof(FortuneData), """{ "winSectors": [1] }""",
        """{ "restEnd": 1, "lastSpeedUpTime": 1, "bundles": [1], "areSpinsPaid": true }""")]
    [InlineData(typeof(VexelTvDto), """{ "amountWatchedVideos": 1 }""", """{ "lastWatchedVideoAds": 1, "trap": "IceTrap" }""")]
    [InlineData(typeof(VexelPassSaveData), """
        { "startDate": "1.1.2026", "points": 1, "anchors": [{ "freeClaimed": true }], "eventTasks": [{ "progress": 1 }],
          "endedPasses": [{ "pointsAfterwards": 1 }], "leftSeasons": [{ "points": 1 }] }
        """, """
        { "endDate": "2.1.2026", "completed": true, "lastDailyBonusDay": 1, "tutorialCompleted": true, "dailyTasks": [{ "progress": 1 }] }
        """)]
    public void EveryFieldIsKnownToBeProgressOrNot(Type record, string progress, string bookkeeping)
    {
        string[] counted = Names(progress), others = Names(bookkeeping);
        var whole = $"{progress.TrimEnd()[..^1]}{(others is [] ? "" : ",")}{bookkeeping.TrimStart()[1..]}";

        var fields = record.GetFields(BindingFlags.Public | BindingFlags.Instance).Select(field => field.Name);
        Assert.Equal(fields.Order(), Names(whole).Order());
        Assert.Equal(counted, Names(whole).Where(IsMissed));

        bool IsMissed(string field)
        {
            var rest = JsonNode.Parse(whole)!.AsObject();
            rest.Remove(field);
            return Fingerprint(rest.ToJsonString()) != Fingerprint(whole);
        }

        string Fingerprint(string json) => ProgressFingerprint.Of(
            new SaveSnapshot { files = [new SaveSnapshotFile { path = $"{record.FormattedName()}0.data", json = json }] });
    }

    private static string[] Names(string json) => [.. JsonNode.Parse(json)!.AsObject().Select(field => field.Key)];
}
