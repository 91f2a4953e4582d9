namespace Gloamvale.Game.Data.Files;

/// <summary>One file for each record, named after its type plus a postfix, in the save folder or its sub-folder <c>prefix</c>.</summary>
public interface ILocalDataProvider
{
    /// <summary>False when the disk refused; the file is then as it was.</summary>
    bool Save<T>(T obj, PathType pathType, string? postfix = null, string? prefix = null);

    /// <summary>The zero record when there is no file; throws when there is one that can't be read.</summary>
    T Load<T>(PathType pathType, string? postfix = null, string? prefix = null) where T : struct;

    /// <summary>Like <see cref="Load"/>, but a failure is logged and answered.</summary>
    /// <param name="createDefault">A record of nothing but nulls is damaged, unless that is how it begins.</param>
    LoadResult TryLoad<T>(out T record, PathType pathType, string? postfix = null, string? prefix = null, Func<T>? createDefault = null)
        where T : struct;

    /// <summary>Whether a folder stands where the file should.</summary>
    bool IsBlocked<T>(PathType pathType, string? postfix = null, string? prefix = null);

    bool Exist<T>(PathType pathType, string? postfix = null, string? prefix = null);

    DateTime LastWriteUtc<T>(PathType pathType, string? postfix = null, string? prefix = null);

    void Delete<T>(PathType pathType, string? postfix = null, string? prefix = null);

    /// <summary>Gives the file, if there is one, another postfix, replacing what had it.</summary>
    void Rename<T>(PathType pathType, string? postfix, string newPostfix, string? prefix = null);

    string GetPath<T>(string? postfix = null, string? prefix = null);

    T Clone<T>(T target);
}
