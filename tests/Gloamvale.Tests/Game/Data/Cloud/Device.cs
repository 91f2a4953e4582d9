using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Tests.Game.Data.Cloud;

/// <summary>A computer of its own, whose game uses the given cloud folder.</summary>
public sealed class Device(TempFolder cloud) : IDisposable
{
    private TestGame? _game;

    public TempFolder Folder { get; } = new();

    public TestGame Game => _game!;

    public CloudSyncController Sync => Game.Get<CloudSyncController>();

    public List<string> Events { get; } = [];

    public string CloudPath { get; set; } = cloud.Path;

    public int Apples
    {
        get => Game.Get<ProtectedDataHolder>().GetApples();
        set => Game.Get<ProtectedDataHolder>().AddApples(value - Apples);
    }

    /// <summary>Starts the game, after closing it if it runs, and syncs as the start does.</summary>
    public CloudSyncAction Start(CancellationToken token = default)
    {
        Quit();
        Events.Clear();
        _game = new TestGame(Folder.Path, runtime => runtime.Settings.SetString(CloudFolder.Setting, CloudPath));
        Sync.EventOccurred += (syncEvent, result) => Events.Add($"{syncEvent} {result}");
        return Game.Test.Await(Sync.SyncAtStartAsync(token));
    }

    public void Await(Task task) => Game.Test.Await(task);

    public T Await<T>(Task<T> task) => Game.Test.Await(task);

    public void Quit()
    {
        _game?.Dispose();
        _game = null;
    }

    /// <summary>Ends the run and puts the disks back as they were at this moment, as if nothing had run after it.</summary>
    public void Kill()
    {
        var files = Files(Folder.Path).Concat(Files(cloud.Path)).ToDictionary(path => path, File.ReadAllBytes);
        Quit();
        foreach (var path in Files(Folder.Path).Concat(Files(cloud.Path)))
            File.Delete(path);
        foreach (var (path, bytes) in files)
            File.WriteAllBytes(path, bytes);

        static IEnumerable<string> Files(string folder) =>
            Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Where(path => Path.GetExtension(path) is not (".txt" or ".jsonl"));
    }

    public void Dispose()
    {
        Quit();
        Folder.Dispose();
    }
}
