using System.Runtime.CompilerServices;
using Gloamvale.Engine.Storage;
using static Gloamvale.Engine.Storage.Records;

namespace Gloamvale.Game.Data.Files;

/// <summary>Never destroys a file it could not read: such a file is moved to <see cref="DamagedFolder"/>.</summary>
public sealed class LocalDataProvider(ILocalDataWriter writer, IDataParser parser, Log log) : ILocalDataProvider
{
    public const string PathFolder = "AppData";
    public const string DamagedFolder = "AppData.damaged";
    public const string Extension = ".data";

    private readonly HashSet<(string Path, PathType Root)> _unread = [];

    /// <param name="folder">That of the saves, which may be missing.</param>
    public static string[] FindSaves(string folder) =>
        Directory.Exists(folder) ? Directory.GetFiles(folder, "*" + Extension, SearchOption.AllDirectories) : [];

    /// <summary>When the newest of those saves was written; null when there is none.</summary>
    public static DateTime? LastSavedUtc(string folder) => FindSaves(folder).Max(path => (DateTime?)File.GetLastWriteTimeUtc(path));

    public bool Save(object record, PathType pathType, string? postfix = null, string? prefix = null)
    {
        var path = GetPath(record.GetType(), postfix, prefix);
        return ClearTheWay(path, pathType) && writer.WriteAllBytes(path, parser.Serialize(record), pathType);
    }

    public object Load(Type type, PathType pathType, string? postfix = null, string? prefix = null) =>
        Read(type, GetPath(type, postfix, prefix), pathType, null);

    public LoadResult TryLoad(
        Type type, out object record, PathType pathType, string? postfix = null, string? prefix = null, Func<object>? createDefault = null)
    {
        record = Zero(type);
        var path = GetPath(type, postfix, prefix);
        if (!writer.FileExists(path, pathType))
            return LoadResult.Missing;

        try
        {
            record = Read(type, path, pathType, createDefault);
            return LoadResult.Loaded;
        }
        catch (Exception error)
        {
            log.Error($"{path} could not be loaded: {error.Message}");
            return SafeFile.IsDiskError(error) ? LoadResult.Refused : LoadResult.Damaged;
        }
    }

    public bool Exist(Type type, PathType pathType, string? postfix = null, string? prefix = null) =>
        writer.FileExists(GetPath(type, postfix, prefix), pathType);

    public bool IsBlocked(Type type, PathType pathType, string? postfix = null, string? prefix = null) =>
        writer.DirectoryExists(GetPath(type, postfix, prefix), pathType);

    public DateTime LastWriteUtc(Type type, PathType pathType, string? postfix = null, string? prefix = null) =>
        writer.LastWriteUtc(GetPath(type, postfix, prefix), pathType);

    public void Delete(Type type, PathType pathType, string? postfix = null, string? prefix = null) =>
        writer.Delete(GetPath(type, postfix, prefix), pathType);

    public void Rename(Type type, PathType pathType, string? postfix, string newPostfix, string? prefix = null)
    {
        var path = GetPath(type, postfix, prefix);
        if (ClearTheWay(path, pathType) && writer.FileExists(path, pathType))
            writer.Move(path, GetPath(type, newPostfix, prefix), pathType);
    }

    public string GetPath(Type type, string? postfix = null, string? prefix = null) =>
        $"{GetPathFolder(prefix)}/{type.FormattedName()}{postfix}{Extension}";

    private static string GetPathFolder(string? prefix) => string.IsNullOrEmpty(prefix) ? $"/{PathFolder}" : $"/{PathFolder}/{prefix}";

    private static object Zero(Type type) => RuntimeHelpers.GetUninitializedObject(type);

    private object Read(Type type, string path, PathType pathType, Func<object>? createDefault)
    {
        if (!writer.FileExists(path, pathType))
        {
            log.Error($"The specified path does not exist: {path}");
            return Zero(type);
        }

        try
        {
            var record = parser.Deserialize(type, path, writer.ReadAllBytes(path, pathType));
            if (createDefault is not null && IsBlank(record) && !IsBlank(createDefault()))
                throw new InvalidDataException("Every field of the record is null.");

            (record as IValidated)?.Validate();
            _unread.Remove((path, pathType));
            return record;
        }
        catch (Exception error)
        {
            if (SafeFile.IsDiskError(error) || !SetAside(path, pathType))
                _unread.Add((path, pathType));
            throw;
        }
    }

    /// <summary>A file that could not be read, or a folder in its place, is neither overwritten nor taken for a backup.</summary>
    private bool ClearTheWay(string path, PathType pathType)
    {
        var isInTheWay = _unread.Contains((path, pathType)) && writer.FileExists(path, pathType) || writer.DirectoryExists(path, pathType);
        if (isInTheWay && !SetAside(path, pathType))
            return false;

        _unread.Remove((path, pathType));
        return true;
    }

    private bool SetAside(string path, PathType pathType)
    {
        writer.CreateDirectory($"/{DamagedFolder}", pathType);
#pragma warning disable RS0030 // The real time keeps the names of all runs apart.
        return writer.Move(path, $"/{DamagedFolder}/{Path.GetFileName(path)}.{DateTime.UtcNow.Ticks}", pathType);
#pragma warning restore RS0030
    }
}
