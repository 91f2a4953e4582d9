namespace Gloamvale.Game.Data.Files;

/// <summary>
/// One file for each record, named after its type plus a postfix, in the save folder or its sub-folder <c>prefix</c>. Records come and go
/// as objects: generic code would be compiled for each of them at every start.
/// </summary>
public interface ILocalDataProvider
{
    /// <summary>False when the disk refused; the file is then as it was.</summary>
    bool Save(object record, PathType pathType, string? postfix = null, string? prefix = null);

    /// <summary>The zero record when there is no file; throws when there is one that can't be read.</summary>
    object Load(Type type, PathType pathType, string? postfix = null, string? prefix = null);

    /// <summary>Like <see cref="Load"/>, but a failure is logged and answered.</summary>
    /// <param name="createDefault">A record of nothing but nulls is damaged, unless that is how it begins.</param>
    LoadResult TryLoad(
        Type type, out object record, PathType pathType, string? postfix = null, string? prefix = null, Func<object>? createDefault = null);

    /// <summary>Whether a folder stands where the file should.</summary>
    bool IsBlocked(Type type, PathType pathType, string? postfix = null, string? prefix = null);

    bool Exist(Type type, PathType pathType, string? postfix = null, string? prefix = null);

    DateTime LastWriteUtc(Type type, PathType pathType, string? postfix = null, string? prefix = null);

    void Delete(Type type, PathType pathType, string? postfix = null, string? prefix = null);

    /// <summary>Gives the file, if there is one, another postfix, replacing what had it.</summary>
    void Rename(Type type, PathType pathType, string? postfix, string newPostfix, string? prefix = null);

    string GetPath(Type type, string? postfix = null, string? prefix = null);
}

public static class TypedRecords
{
    public static T Load<T>(this ILocalDataProvider files, PathType pathType, string? postfix = null) where T : struct =>
        (T)files.Load(typeof(T), pathType, postfix);

    public static LoadResult TryLoad<T>(this ILocalDataProvider files, out T record, PathType pathType, string? postfix = null)
        where T : struct
    {
        var result = files.TryLoad(typeof(T), out var found, pathType, postfix);
        record = (T)found;
        return result;
    }
}
