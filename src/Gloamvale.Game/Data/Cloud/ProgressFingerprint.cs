using System.Collections.Frozen;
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

    // What updates have added, as it reads while nothing is in it. It doesn't count then: else an update alone would pass for progress, and
    // make the next change of computer a question.
    private static readonly string[] AddedFields = ["\"isTutorialPutOff\":false,", ",\"leftSeasons\":null", ",\"leftSeasons\":[]"];
    private static readonly string[] AddedRecords = ["DataContainer[QuestHints]{\"containers\":[]}"];

    private static readonly FrozenDictionary<string, Type> WithBookkeeping = Heirs.Of<IHasBookkeeping>(typeof(IHasBookkeeping).Assembly)
        .ToFrozenDictionary(type => type.FormattedName());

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
        if (!WithBookkeeping.TryGetValue(file.TypeName, out var type) || file.TryRead(type) is not IHasBookkeeping record)
            return AddedRecords.Contains(file.Record + file.json) ? null : file.json;

        return record.GetProgress() is { } progress
            ? AddedFields.Aggregate(Json.Write(progress), static (json, field) => json.Replace(field, "", StringComparison.Ordinal))
            : null;
    }
}
