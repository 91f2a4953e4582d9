namespace Gloamvale.Game.Data.Files;

/// <summary>Changes that the disk refuses are logged and passed by.</summary>
public interface ILocalDataWriter : IDataWriter
{
    void CreateDirectory(string path, PathType pathType);

    void DeleteDirectory(string path, PathType pathType);

    void Delete(string path, PathType pathType);

    /// <summary>Replaces what is at the target; false when the disk refused.</summary>
    bool Move(string path, string target, PathType pathType);

    bool DirectoryExists(string path, PathType pathType);

    bool FileExists(string path, PathType pathType);

    DateTime LastWriteUtc(string path, PathType pathType);

    string[] GetFiles(string path, PathType pathType);

    FileInfo[] GetFileInfos(string path, PathType pathType);

    string[] GetFileNames(string path, PathType pathType, string filter);
}
