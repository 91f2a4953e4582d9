using System.Collections.Frozen;
using System.Text.Json;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Data.Cloud;

/// <summary>
/// A hash of the progress in a snapshot: the newest version of every record, without its bookkeeping. It goes by the files, so it
/// needs to be told of no record. What it can't make sense of counts as progress, which at worst costs the player a question.
/// </summary>
public static class ProgressFingerprint
{
    private const string RegistryPath = nameof(Registries) + LocalDataProvider.Extension;

    // What is empty doesn't count, or an update that adds a record or a field would pass for progress, and make the next change of computer
    // a question. These do count, since players compare with copies that were made so. Nothing new belongs here.
    private static readonly FrozenSet<string> CountedRecords = Words("""
        BatteriesSpawnStatuses CommonData ConfiguredItemSpawnerSavedData DailyBonusSaveData DataContainer[ConditionHubStatus]
        DataContainer[ProgressData] DataContainer[QuestStatus] DataContainer[QuestTaskStatuses] EnergyCellContainerDto Gems GrantedOrders
        InventoryDto ItemDataContainer KingToyDuckContainer Level3ProgressData LocalStoreData LockSavedData PlayerData
        PoliceCamerasPersistentData PremiumData PromocodesSaveData PvPSaveData PvPTaskStats QuestPropertyData QuestRewardStatus
        SaveComponentData ShopViewedAds SkinboxesData TutorData
        """);

    private static readonly FrozenSet<string> CountedFields = Words("""
        Item1 Item2 anchors anchorsAfterwards completed count creationTime customData dailyTasks day drawnSkinIds duration endDate
        endedPasses eventOverTextKey eventTasks expirationTime firstEntryRewardReceived freeClaimed freeRewards gameLaunchCount
        goldenClaimed goldenPassProductId goldenRewards id index isFirstLaunch isTutorialActive isUtc itemType lastApplicationVersion
        lastDailyBonusDay lastPlayedDifficulty name notificationSeenSkinIds order otherSkinboxesNeedToOpen padDownloadedVersion
        padPathsCache passStartDate points pointsAfterwards privacyPolicyAccepted progress savesVersion seenSkinIds seenSkinsInitialized
        selectAdModeShowedAtLaunch skinContainers skinboxesNeedToOpen solarSystemSkinboxReceived sourceOfReceipt specialOfferFreeReceived
        specialOfferPurchased startDate state status tutorialCompleted view
        """);

    private static readonly FrozenDictionary<string, Type> WithBookkeeping =
        DerivedTypes.Of<IHasBookkeeping>(typeof(IHasBookkeeping).Assembly).ToFrozenDictionary(type => type.FormattedName());

    public static string Of(SaveSnapshot snapshot)
    {
        var files = snapshot.files ?? [];
        var newest = NewestSlots(files);
        var progress = files
            .Where(file => file.path != RegistryPath && !file.IsBackup && newest.GetValueOrDefault(file.Record, file.path!) == file.path)
            .Select(file => (file.Record, Json: ProgressIn(file)))
            .Where(record => record.Json is not null)
            .OrderBy(record => record.Record, StringComparer.Ordinal);
        return SnapshotCodec.Hash(Json.WriteBytes(progress.ToArray()));
    }

    /// <summary>By record, the path of the slot that the registry names.</summary>
    private static Dictionary<string, string> NewestSlots(SaveSnapshotFile[] files)
    {
        Dictionary<string, string> newest = [];
        var registries = (Registries?)Array.Find(files, file => file.path == RegistryPath).TryRead(typeof(Registries));
        foreach (var unit in registries?.registry ?? [])
        {
            var record = $"{unit.folder}/{unit.type}".TrimStart('/');
            newest[record] = $"{record}{unit.backupIndex}{LocalDataProvider.Extension}";
        }

        return newest;
    }

    private static string? ProgressIn(SaveSnapshotFile file)
    {
        if (WithBookkeeping.TryGetValue(file.TypeName, out var type) && file.TryRead(type) is IHasBookkeeping record)
            return record.GetProgress() is { } progress ? Write(progress) : null;

        var isEmpty = file.TryRead(typeof(Dictionary<string, JsonElement>)) is Dictionary<string, JsonElement> fields
            && fields.Values.All(static field => IsEmpty(field.GetRawText()));
        return isEmpty && !CountedRecords.Contains(file.TypeName) ? null : file.json;
    }

    private static string Write(object? progress) =>
        Json.Write(progress, static (field, value) => !CountedFields.Contains(field) && IsEmpty(Write(value)));

    private static bool IsEmpty(string json) => json is "null" or "false" or "0" or "\"\"" or "[]" or "{}";

    private static FrozenSet<string> Words(string text) => text.Split([' ', '\n'], StringSplitOptions.RemoveEmptyEntries).ToFrozenSet();
}
