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

    public bool Save<T>(T obj, PathType pathType, string? postfix = null, string? prefix = null)
    {
        var path = GetPath<T>(postfix, prefix);
        return ClearTheWay(path, pathType) && writer.WriteAllBytes(path, parser.Serialize(obj), pathType);
    }

    public T Load<T>(PathType pathType, string? postfix = null, string? prefix = null) where T : struct =>
        Read<T>(GetPath<T>(postfix, prefix), pathType, null);

    public LoadResult TryLoad<T>(
        out T record, PathType pathType, string? postfix = null, string? prefix = null, Func<T>? createDefault = null) where T : struct
    {
        record = default;
        if (!Exist<T>(pathType, postfix, prefix))
            return LoadResult.Missing;

        try
        {
            record = Read(GetPath<T>(postfix, prefix), pathType, createDefault);
            return LoadResult.Loaded;
        }
        catch (Exception error)
        {
            log.Error($"{GetPath<T>(postfix, prefix)} could not be loaded: {error.Message}");
            return SafeFile.IsDiskError(error) ? LoadResult.Refused : LoadResult.Damaged;
        }
    }

    public bool Exist<T>(PathType pathType, string? postfix = null, string? prefix = null) =>
        writer.FileExists(GetPath<T>(postfix, prefix), pathType);

    public bool IsBlocked<T>(PathType pathType, string? postfix = null, string? prefix = null) =>
        writer.DirectoryExists(GetPath<T>(postfix, prefix), pathType);

    public DateTime LastWriteUtc<T>(PathType pathType, string? postfix = null, string? prefix = null) =>
        writer.LastWriteUtc(GetPath<T>(postfix, prefix), pathType);

    public void Delete<T>(PathType pathType, string? postfix = null, string? prefix = null) =>
        writer.Delete(GetPath<T>(postfix, prefix), pathType);

    public void Rename<T>(PathType pathType, string? postfix, string newPostfix, string? prefix = null)
    {
        var path = GetPath<T>(postfix, prefix);
        if (ClearTheWay(path, pathType) && writer.FileExists(path, pathType))
            writer.Move(path, GetPath<T>(newPostfix, prefix), pathType);
    }

    public string GetPath<T>(string? postfix = null, string? prefix = null) =>
        $"{GetPathFolder(prefix)}/{typeof(T).FormattedName()}{postfix}{Extension}";

    public T Clone<T>(T target) => Json.Clone(target);

    private static string GetPathFolder(string? prefix) => string.IsNullOrEmpty(prefix) ? $"/{PathFolder}" : $"/{PathFolder}/{prefix}";

    private T Read<T>(string path, PathType pathType, Func<T>? createDefault) where T : struct
    {
        if (!writer.FileExists(path, pathType))
        {
            log.Error($"The specified path does not exist: {path}");
            return default;
        }

        try
        {
            var record = parser.Deserialize<T>(path, writer.ReadAllBytes(path, pathType));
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
