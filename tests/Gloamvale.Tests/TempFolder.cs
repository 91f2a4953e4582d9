namespace Gloamvale.Tests;

/// <summary>An empty folder that is gone when the test is.</summary>
public sealed class TempFolder : IDisposable
{
    /// <summary>In memory where there is room, since every start of the game writes a hundred small files.</summary>
    private static readonly string Parent =
        Directory.Exists("/dev/shm") && new DriveInfo("/dev/shm").AvailableFreeSpace > 1L << 30 ? "/dev/shm" : System.IO.Path.GetTempPath();

    public string Path { get; } = Directory.CreateDirectory(System.IO.Path.Combine(Parent, $"gloamvale-{Guid.NewGuid():N}")).FullName;

    public string this[string relativePath] => System.IO.Path.Combine(Path, relativePath);

    public void Write(string relativePath, string text)
    {
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(this[relativePath])!);
        File.WriteAllText(this[relativePath], text);
    }

    public void Dispose() => Directory.Delete(Path, recursive: true);
}
