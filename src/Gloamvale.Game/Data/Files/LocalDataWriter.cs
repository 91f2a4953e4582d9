using System.Text;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Files;

public sealed class LocalDataWriter(StorageRoots roots, SaveJournal journal, SaveReserve reserve, SaveTroubles troubles, Log log)
    : ILocalDataWriter
{
    // A failed save is tried again and again; the log hears of it once.
    private readonly HashSet<string> _failing = [];

    public bool WriteAllBytes(string path, byte[] binaryData, PathType pathType) =>
        Attempt(path, pathType, file => SafeFile.Write(file, binaryData));

    public bool WriteAllText(string path, string text, PathType pathType) => WriteAllBytes(path, Encoding.UTF8.GetBytes(text), pathType);

    public byte[] ReadAllBytes(string path, PathType pathType) => File.ReadAllBytes(FullPath(path, pathType));

    public string ReadAllText(string path, PathType pathType)
    {
        if (FileExists(path, pathType))
            return File.ReadAllText(FullPath(path, pathType));

        LogMissing(path, pathType);
        return "";
    }

    public void CreateDirectory(string path, PathType pathType) => Attempt(path, pathType, folder => Directory.CreateDirectory(folder));

    public void DeleteDirectory(string path, PathType pathType) => Attempt(path, pathType, IoHelper.DeleteDirectory);

    public void Delete(string path, PathType pathType)
    {
        if (!FileExists(path, pathType))
            return;

        Attempt(path, pathType, file =>
        {
            File.SetAttributes(file, FileAttributes.Normal);
            File.Delete(file);
        });
    }

    public bool Move(string path, string target, PathType pathType) => Attempt(path, pathType, source =>
    {
        journal.Note(FullPath(target, pathType));
        if (Directory.Exists(source))
            Directory.Move(source, FullPath(target, pathType));
        else
            File.Move(source, FullPath(target, pathType), overwrite: true);
    });

    public bool DirectoryExists(string path, PathType pathType) => Directory.Exists(FullPath(path, pathType));

    public bool FileExists(string path, PathType pathType) => File.Exists(FullPath(path, pathType));

    public DateTime LastWriteUtc(string path, PathType pathType) => File.GetLastWriteTimeUtc(FullPath(path, pathType));

    public string[] GetFiles(string path, PathType pathType) => [.. GetFileInfos(path, pathType).Select(file => file.FullName)];

    public FileInfo[] GetFileInfos(string path, PathType pathType) => List(path, pathType, "*");

    public string[] GetFileNames(string path, PathType pathType, string filter) =>
        [.. List(path, pathType, filter).Select(file => Path.GetFileNameWithoutExtension(file.Name))];

    private string FullPath(string path, PathType pathType) => roots[pathType] + path;

    private FileInfo[] List(string path, PathType pathType, string filter)
    {
        if (DirectoryExists(path, pathType))
            return new DirectoryInfo(FullPath(path, pathType)).GetFiles(filter);

        LogMissing(path, pathType);
        return [];
    }

    private void LogMissing(string path, PathType pathType) => log.Error($"The specified path does not exist: {FullPath(path, pathType)}");

    private bool Attempt(string path, PathType pathType, Action<string> change)
    {
        var fullPath = FullPath(path, pathType);
        try
        {
            reserve.Support(() =>
            {
                journal.Note(fullPath);
                change(fullPath);
            });
            _failing.Remove(fullPath);
            return true;
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            troubles.LacksRoom |= SafeFile.IsDiskFull(error);
            if (_failing.Add(fullPath))
                log.Error($"{fullPath}: {error.Message}");
            return false;
        }
    }
}
