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

    public void Dispose()
    {
        Quit();
        Folder.Dispose();
    }
}
