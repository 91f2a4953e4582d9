using Gloamvale.Game.Data;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Benchmarks.Saves;

/// <summary>A record whose every line follows from its number, so that a mix of two versions shows.</summary>
public struct Ledger
{
    public int number;
    public string[]? lines;

    public static Ledger Of(int number, int lines = 100) =>
        new() { number = number, lines = number == 0 ? null : [.. Enumerable.Range(number, lines).Select(line => $"Entry {line:D30}")] };
}

public sealed class LedgerStore(ILocalDataProvider files, FilenameHashProvider hashes) : MultiStorageDataHolder<Ledger>(files, hashes)
{
    protected override Ledger CreateDefault() => default;

    protected override IEnumerable<DataStorageInfo> GetDataStorageInfos() => [new("_variant")];
}

/// <summary>The game's own save classes over a folder, with one record for each way of saving.</summary>
public sealed class SaveFolder : IDisposable
{
    private readonly Runtime _runtime;
    private readonly DataHolder<Ledger> _slots;
    private readonly ProtectedDataHolder _apples;
    private readonly LedgerStore _store;

    public SaveFolder(string path)
    {
        _runtime = new Runtime(new RuntimeOptions { DataFolder = path });
        var project = _runtime.Project;
        project.Install(new DataSystemInstaller());
        project.BindDataHolder<Ledger>();
        project.BindDataHolder<ProtectedDataHolder, ProtectedData>();
        project.Start();
        _slots = project.Resolve<DataHolder<Ledger>>();
        _apples = project.Resolve<ProtectedDataHolder>();
        _store = project.Create<LedgerStore>();
        EndFrame();
    }

    public Ledger InSlots => _slots.Data;

    public Ledger InStore => _store.Load(PathType.Persistent, "_variant");

    public int Apples => _apples.GetApples();

    public void SaveInSlots(Ledger ledger)
    {
        _slots.Data = ledger;
        _slots.Save();
    }

    public void SaveInStore(Ledger ledger) => _store.Save(ledger, PathType.Persistent, "_variant", saveToFile: true);

    /// <summary>Leaves the saving to the end of the frame, as most of the game does.</summary>
    public void SaveApples(int count) => _apples.AddApples(count - Apples);

    public void EndFrame() => _runtime.Step(0.02f);

    public void Dispose() => _runtime.Dispose();
}
