using Microsoft.Win32.SafeHandles;

namespace Gloamvale.Engine.Storage;

public static class SafeFile
{
    public const string DraftExtension = ".tmp";

    /// <summary>Writes beside the file and renames, so that a crash or a full disk leaves the old content whole.</summary>
    /// <param name="forceDisk">Also survives a power cut, at the price of some milliseconds.</param>
    /// <param name="isPrivate">Only the user himself can read it.</param>
    public static void Write(string path, ReadOnlySpan<byte> bytes, bool forceDisk = false, bool isPrivate = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var draft = path + DraftExtension;
        using (var file = OpenDraft(draft))
        {
            // On Windows the folder of the user's data says so already.
            if (isPrivate && !OperatingSystem.IsWindows())
                File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
            RandomAccess.Write(file, bytes, 0);

            // Not emptied before, as ext4 would then wait for the disk at every close.
            if (RandomAccess.GetLength(file) > bytes.Length)
                RandomAccess.SetLength(file, bytes.Length);

            Stamp(file);
            if (forceDisk)
                RandomAccess.FlushToDisk(file);
        }

        File.Move(draft, path, overwrite: true);
        if (!forceDisk)
            return;

        // The new name must reach the disk, too. Some network drives open no file for writing that is there already, and Windows flushes
        // no other.
        using var renamed = File.OpenHandle(path, FileMode.Open, OperatingSystem.IsWindows() ? FileAccess.Write : FileAccess.Read);
        RandomAccess.FlushToDisk(renamed);
    }

    /// <summary>Whether the error is the file system saying no (locked, full, forbidden) and not a fault of the program.</summary>
    public static bool IsDiskError(Exception error) => error is IOException or UnauthorizedAccessException;

    /// <summary>Whether it says that the disk, or what the user may have of it, is full.</summary>
    public static bool IsDiskFull(Exception error)
    {
        const int WindowsHandleDiskFull = 39, WindowsDiskFull = 112, WindowsQuotaExceeded = 1295;
        const int UnixDiskFull = 28, MacQuotaExceeded = 69, LinuxQuotaExceeded = 122;
        var code = error.HResult & 0xFFFF;
        return error is IOException && (OperatingSystem.IsWindows()
            ? code is WindowsHandleDiskFull or WindowsDiskFull or WindowsQuotaExceeded
            : code is UnixDiskFull || code == (OperatingSystem.IsMacOS() ? MacQuotaExceeded : LinuxQuotaExceeded));
    }

    private static SafeFileHandle OpenDraft(string path)
    {
        try
        {
            return File.OpenHandle(path, FileMode.OpenOrCreate, FileAccess.Write);
        }
        catch (Exception error) when (IsDiskError(error) && File.Exists(path))
        {
            // A write that was broken off has left it on such a drive, or under another account.
            File.Delete(path);
            return File.OpenHandle(path, FileMode.OpenOrCreate, FileAccess.Write);
        }
    }

    /// <summary>The system's own stamp is too coarse to tell which of two quick writes was the later.</summary>
    private static void Stamp(SafeFileHandle file)
    {
        try
        {
            File.SetLastWriteTimeUtc(file, DateTime.UtcNow);
        }
        catch (Exception error) when (IsDiskError(error))
        {
            // Some network drives take no other.
        }
    }
}
