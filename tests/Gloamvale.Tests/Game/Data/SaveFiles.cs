using Gloamvale.Game.Data;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Tests.Game.Data;

/// <summary>A data folder that outlives several runs of the save system, and ways to mistreat its files.</summary>
public sealed class SaveFiles : IDisposable
{
    public TempFolder Folder { get; } = new();

    public string this[string name] => Folder[$"AppData/{name}.data"];

    public string[] SetAside => Directory.Exists(Folder[LocalDataProvider.DamagedFolder])
        ? Directory.GetFileSystemEntries(Folder[LocalDataProvider.DamagedFolder])
        : [];

    /// <summary>The save files alone, without the game's holders and migrations.</summary>
    public TestRuntime Start(Action<Container>? bind = null)
    {
        var test = new TestRuntime(Folder.Path);
        test.Runtime.Project.Install(new DataSystemInstaller());
        bind?.Invoke(test.Runtime.Project);
        test.Runtime.Project.Start();
        return test;
    }

    /// <summary>Damages a file but keeps its time, as a failing disk would. Times tell the slots apart when the registry is lost.</summary>
    public static void Damage(FileInfo file)
    {
        var (bytes, saved) = (File.ReadAllBytes(file.FullName), file.LastWriteTimeUtc);
        bytes[^20] ^= 0xFF;
        File.WriteAllBytes(file.FullName, bytes);
        File.SetLastWriteTimeUtc(file.FullName, saved);
    }

    public void Damage(string name) => Damage(new FileInfo(this[name]));

    /// <summary>Another program has the file open, so that it can't be read.</summary>
    public FileStream Lock(string name) => File.Open(this[name], FileMode.Open, FileAccess.Read, FileShare.None);

    /// <summary>Writing the file fails, as on a full disk, until the returned obstacle is deleted.</summary>
    public DirectoryInfo Obstruct(string name) => Directory.CreateDirectory(this[name] + ".tmp");

    public void Dispose() => Folder.Dispose();
}
