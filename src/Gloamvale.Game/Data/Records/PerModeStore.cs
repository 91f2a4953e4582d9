/*
 * Maps a difficulty mode to a file postfix and passes it to the storage base class. Load, Save and
 * Delete share GetPostfix, so they agree on the file; Normal, Hard and Insane use the same one.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Data.Records;

/// <summary>One record for Ghost mode and one for all other modes.</summary>
public abstract class PerModeStore<T>(ILocalDataProvider files, FilenameHashProvider hashes) : MultiStorageDataHolder<T>(files, hashes)
    where T : struct
{
    public T Load(DifficultyMode mode) => Load(PathType.Persistent, GetPostfix(mode));

    public void Save(T record, DifficultyMode mode) => Save(record, PathType.Persistent, GetPostfix(mode), saveToFile: true);

    public virtual void Delete(DifficultyMode mode) => Delete(PathType.Persistent, GetPostfix(mode));

    protected override T CreateDefault() => default;

    /// <summary>
    /// Normal stands here for all modes but Ghost, so two entries cover every postfix.
    /// </summary>
    protected override IEnumerable<DataStorageInfo> GetDataStorageInfos() =>
        [new(GetPostfix(DifficultyMode.Normal)), new(GetPostfix(DifficultyMode.Ghost))];

    private static string GetPostfix(DifficultyMode mode) => mode == DifficultyMode.Ghost ? "_ghost" : "";
}
