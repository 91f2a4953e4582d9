using Gloamvale.Engine.Storage;

namespace Gloamvale;

/// <summary>Keeps a second game out of the data folder, where each would write its own records over the other's.</summary>
public static class DataFolderLock
{
    private const string FileName = "game.lock";

    /// <summary>Held until it is disposed or the process dies. Null where no file can be made: such a game saves nothing anyway.</summary>
    /// <exception cref="IOException">Another game has the folder.</exception>
    public static IDisposable? Take(string folder)
    {
        var path = Path.Combine(Directory.CreateDirectory(folder).FullName, FileName);
        try
        {
            return File.OpenHandle(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (IOException error) when (File.Exists(path))
        {
            throw new IOException($"Gloamvale is already running with the saves in {folder}. Please close it first.", error);
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            return null;
        }
    }
}
