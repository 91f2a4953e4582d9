using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Data.Records;

public struct SaveComponentData
{
    public List<SaveComponentLockContainer>? locks;
}

public struct SaveComponentLockContainer
{
    public int index; // The object's place in the level's list of locks.
    public bool isLocked;
}

/// <summary>Which objects of the basement are locked. Ghost mode has a store of its own; the other modes share one.</summary>
public sealed class SaveComponentDataHolder(ILocalDataProvider localDataProvider, FilenameHashProvider hashes, ISceneController scenes)
    : MultiStorageDataHolder<SaveComponentData>(localDataProvider, hashes)
{
    // The gallery is no level, and borrows the only store there is.
    private string LevelName => scenes.ActiveLevelName ?? Scenes.Level2;

    public SaveComponentData Load(DifficultyMode mode) => Load(PathType.Persistent, GetPostfix(LevelName, mode));

    public void Save(SaveComponentData record, DifficultyMode mode) =>
        Save(record, PathType.Persistent, GetPostfix(LevelName, mode), saveToFile: true);

    public void Delete(string sceneName, DifficultyMode mode) => Delete(PathType.Persistent, GetPostfix(sceneName, mode));

    protected override SaveComponentData CreateDefault() => new() { locks = [] };

    protected override IEnumerable<DataStorageInfo> GetDataStorageInfos() =>
        [new(GetPostfix(Scenes.Level2, DifficultyMode.Normal)), new(GetPostfix(Scenes.Level2, DifficultyMode.Ghost))];

    private static string GetPostfix(string? sceneName, DifficultyMode mode) =>
        mode == DifficultyMode.Ghost ? $"_{sceneName}_ghost" : $"_{sceneName}";
}
