/*
 * Turns a kind of path into a folder: the caller supplies the data and content roots, the cache
 * lies inside the data folder, and an unlisted kind throws.
 */
namespace Gloamvale.Game.Data.Files;

public sealed record StorageRoots(string DataFolder, string ContentFolder)
{
    public string this[PathType pathType] => pathType switch
    {
        PathType.Persistent or PathType.Console => DataFolder,
        PathType.Cash => Path.Combine(DataFolder, "Cache"),
        PathType.Streaming => ContentFolder,
        PathType.Application => AppContext.BaseDirectory,
        _ => throw new ArgumentOutOfRangeException(nameof(pathType)),
    };
}
