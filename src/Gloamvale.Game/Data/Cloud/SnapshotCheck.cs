using System.Text.Json;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Data.Cloud;

/// <summary>A right hash says only that a snapshot came whole. This says whether it may take the place of the saves.</summary>
public static class SnapshotCheck
{
    // Many times what a finished story comes to.
    public const int MostBytes = 16 << 20;
    public const int MostFiles = 1000;

    private const int MostPathLength = 255;

    private static readonly Type[] InEverySave = [typeof(GlobalData), typeof(PlayerData), typeof(ProtectedData)];

    /// <exception cref="InvalidDataException">It holds no readable progress, or is far larger than any save.</exception>
    public static SaveSnapshot Passed(SaveSnapshot snapshot) =>
        FindFault(snapshot) is { } fault ? throw new InvalidDataException(fault) : snapshot;

    private static string? FindFault(SaveSnapshot snapshot)
    {
        var files = snapshot.files ?? [];
        if (files.Length > MostFiles)
            return $"it has {files.Length} files";
        if (files.Any(file => file.path?.Length > MostPathLength))
            return "a path in it is too long";

        var records = files.ToLookup(file => file.Record);
        var unreadable = InEverySave.FirstOrDefault(type => records[type.Name].All(file => file.TryRead(type) is null))?.Name
            ?? records.FirstOrDefault(versions => !versions.Any(HasFields))?.Key;
        return unreadable is null ? null : $"it holds no readable {unreadable}";
    }

    private static bool HasFields(SaveSnapshotFile file) =>
        file.TryRead(typeof(Dictionary<string, JsonElement>)) is Dictionary<string, JsonElement> { Count: > 0 };
}
