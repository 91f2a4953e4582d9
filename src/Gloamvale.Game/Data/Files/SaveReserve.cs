using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Files;

/// <summary>A file that only takes up room, for the saves of an evening on which the disk gets full.</summary>
public sealed class SaveReserve
{
    /// <summary>By this name the cloud passes it by, and the journal takes it for a draft, whose room it may use.</summary>
    public const string FileName = "reserve" + SafeFile.DraftExtension;

    private const int Length = 1 << 20;

    private readonly string _path;

    public SaveReserve(StorageRoots roots)
    {
        _path = Path.Combine(roots.DataFolder, LocalDataProvider.PathFolder, FileName);
        try
        {
            if (!File.Exists(_path))
                Make();
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            // On a full disk there may not even be a folder.
            if (File.Exists(_path))
                File.Delete(_path);
        }
    }

    /// <summary>Makes the change, if need be with the room of the reserve.</summary>
    public void Support(Action change)
    {
        try
        {
            change();
        }
        catch (IOException error) when (SafeFile.IsDiskFull(error) && File.Exists(_path))
        {
            File.Delete(_path);
            change();
        }
    }

    private void Make()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(_path)!);
        using var file = File.OpenHandle(_path, FileMode.CreateNew, FileAccess.Write);

        // Made only where twice its length is free, so that it never takes the last room.
        RandomAccess.Write(file, new byte[2 * Length], 0);
        RandomAccess.SetLength(file, Length);
    }
}
