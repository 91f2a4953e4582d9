using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Tests.Game.Data.Cloud;

/// <summary>A computer of its own, whose game uses the given cloud.</summary>
public sealed class Device(TestCloud cloud) : IDisposable
{
    private TestGame? _game;

    public TempFolder Folder { get; } = new();

    public TestGame Game => _game!;

    /// <summary>Enters this device's runtime, so that what a test awaits resumes in its frames and not in another device's.</summary>
    public CloudSyncController Sync
    {
        get
        {
            Game.Runtime.Enter();
            return Game.Get<CloudSyncController>();
        }
    }

    public List<string> Events { get; } = [];

    public TestCloud Cloud { get; set; } = cloud;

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
        _game = new TestGame(Folder.Path, Cloud.Connect);
        Sync.EventOccurred += (syncEvent, result) => Events.Add($"{syncEvent} {result}");
        return Game.Test.Await(Sync.SyncAtStartAsync(token));
    }

    /// <summary>Starts the game for the first time, and does and uploads something: a game in which nothing has been done isn't.</summary>
    public void Begin()
    {
        Start();
        Game.Get<QuestPropertyDataHolder>().SetProperty("begun", true);
        Await(Sync.SyncNowAsync());
    }

    public void Await(Task task) => Game.Test.Await(task);

    public T Await<T>(Task<T> task) => Game.Test.Await(task);

    public void Quit()
    {
        _game?.Dispose();
        _game = null;
    }

    /// <summary>Ends the run and puts disk and cloud back as they were at this moment, as if nothing had run after it.</summary>
    public void Kill()
    {
        var (files, content) = (Files().ToDictionary(path => path, File.ReadAllBytes), Cloud.Content);
        Quit();
        foreach (var path in Files())
            File.Delete(path);
        foreach (var (path, bytes) in files)
            File.WriteAllBytes(path, bytes);
        Cloud.Content = content;

        IEnumerable<string> Files() => Directory.GetFiles(Folder.Path, "*", SearchOption.AllDirectories)
            .Where(path => Path.GetExtension(path) is not (".txt" or ".jsonl"));
    }

    public void Dispose()
    {
        Quit();
        Folder.Dispose();
    }
}
