namespace Gloamvale.Server;

/// <summary>
/// A file that only takes up room. When the disk is full, the next start gives it to the database, which couldn't be opened without any:
/// then nobody could delete something either.
/// </summary>
internal static class DiskReserve
{
    private const int Length = 16 << 20;

    public static void Prepare(string folder)
    {
        var file = Path.Combine(folder, "reserve");
        try
        {
            var free = new DriveInfo(Path.GetFullPath(folder)).AvailableFreeSpace;
            if (free < Length)
                File.Delete(file);
            else if (free > 2 * Length && !File.Exists(file))
                File.WriteAllBytes(file, new byte[Length]);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // The user may have less room than the disk. Without a reserve the server still serves.
            File.Delete(file);
        }
    }
}
