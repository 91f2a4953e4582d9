using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Benchmarks.Saves;

/// <summary>Keeps the game from writing one record, or all of them, until it is disposed of.</summary>
internal sealed class Refusal : IDisposable
{
    public const string Everything = "";

    private static readonly string[] Slots = ["", "0", "1", "2"];

    private readonly List<DirectoryInfo> _obstacles;

    /// <param name="data">The game's folder.</param>
    public Refusal(string data, string record)
    {
        // The game first writes a temporary file. That fails where a folder has its name.
        var refused = RecordsIn(data).Where(name => record is Everything || name == record);
        var drafts = refused.SelectMany(_ => Slots, (name, slot) => Path.Combine(SavesOf(data), $"{name}{slot}.data.tmp"));
        _obstacles = [.. drafts.Select(Directory.CreateDirectory)];
    }

    public static IEnumerable<string> RecordsIn(string data) => FilesIn(data).Select(RecordOf).Distinct();

    /// <summary>The records that are not the same in both folders.</summary>
    public static IEnumerable<string> Changed(string before, string after) =>
        FilesIn(after).Where(file => !IsIn(before, file)).Select(RecordOf).Distinct().Order(StringComparer.Ordinal);

    public void Dispose() => _obstacles.ForEach(obstacle => obstacle.Delete());

    private static string SavesOf(string data) => Path.Combine(data, LocalDataProvider.PathFolder);

    private static string[] FilesIn(string data) => Directory.GetFiles(SavesOf(data), "*" + LocalDataProvider.Extension);

    private static string RecordOf(string file) => new SaveSnapshotFile { path = Path.GetFileName(file) }.Record;

    private static bool IsIn(string data, string file) =>
        Path.Combine(SavesOf(data), Path.GetFileName(file)) is var other && File.Exists(other)
        && File.ReadAllBytes(other).AsSpan().SequenceEqual(File.ReadAllBytes(file));
}
