using System.Diagnostics;

namespace Gloamvale.Benchmarks.Saves;

/// <summary>A disk of a few megabytes, which others can fill. Only root may make one, and only on Linux.</summary>
internal sealed class SmallDisk : IDisposable
{
    private const int Megabytes = 16;
    private const int Block = 4096;

    private readonly CancellationTokenSource _hasRoom = new();
    private Task? _filling;

    private SmallDisk(string folder) => Folder = folder;

    public string Folder { get; }

    /// <summary>Mounts one on the folder; null where that isn't allowed.</summary>
    public static SmallDisk? TryMake(string folder)
    {
        Directory.CreateDirectory(folder);
        var isMade = OperatingSystem.IsLinux() && Do("mount", "-t", "tmpfs", "-o", $"size={Megabytes}m", "tmpfs", folder);
        return isMade ? new SmallDisk(folder) : null;
    }

    /// <summary>Leaves no block free, also when something is deleted, until <see cref="MakeRoom"/>.</summary>
    public void Fill() => _filling ??= Task.Run(() =>
    {
        using var filler = File.OpenHandle(Filler, FileMode.Create, FileAccess.Write);
        while (!_hasRoom.IsCancellationRequested)
        {
            try
            {
                RandomAccess.Write(filler, new byte[Block], RandomAccess.GetLength(filler));
            }
            catch (IOException)
            {
                Thread.Sleep(1);
            }
        }
    });

    public void MakeRoom()
    {
        _hasRoom.Cancel();
        _filling?.Wait();
        File.Delete(Filler);
    }

    public void Dispose()
    {
        MakeRoom();
        Do("umount", Folder);
    }

    private string Filler => Path.Combine(Folder, "filler");

    private static bool Do(string program, params string[] arguments)
    {
        using var process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardError = true })!;
        process.WaitForExit();
        return process.ExitCode == 0;
    }
}
