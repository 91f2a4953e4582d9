using System.Text.Json.Nodes;
using Gloamvale.Benchmarks.Saves;

namespace Gloamvale.Benchmarks.Breaks;

/// <summary>The data folders of all runs of the game. They are deleted at the end.</summary>
internal sealed class Folders : IDisposable
{
    private readonly DirectoryInfo _root = Directory.CreateTempSubdirectory("gloamvale-breaks-");
    private int _count;

    // Every run must bring the same: clips without a pause between them, and no costume twice. Rents must last until a
    // worker is free for the trial.
    public Folders() => Records = SetRecords.In(
        _root.FullName, ("AdsConfig", "adsWatchCountDownSec", 0), ("RentConfig", "meleeRentDuration", 86400),
        ("SkinboxConfig", "dublicateReroll", new JsonObject { ["tier1"] = 1000, ["tier2"] = 1000, ["tier3"] = 1000 }));

    public string Records { get; }

    public string New() => _root.CreateSubdirectory($"{Interlocked.Increment(ref _count)}").FullName;

    public string CopyOf(string folder)
    {
        var copy = New();
        StoryAudit.Copy(folder, copy);
        return copy;
    }

    public void Dispose() => _root.Delete(recursive: true);
}
