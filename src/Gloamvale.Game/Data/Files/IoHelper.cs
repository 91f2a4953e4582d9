using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Files;

public static class IoHelper
{
    /// <summary>Deletes a whole tree, read-only files included. Links are removed, never followed.</summary>
    public static void DeleteDirectory(string path)
    {
        var everyFile = new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint };
        foreach (var file in Directory.EnumerateFiles(path, "*", everyFile))
            File.SetAttributes(file, FileAttributes.Normal);
        Directory.Delete(path, recursive: true);
    }

    /// <summary>False when the disk refused. Some of it may be gone then.</summary>
    public static bool TryDeleteDirectory(string path)
    {
        try
        {
            DeleteDirectory(path);
            return true;
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            return false;
        }
    }
}
