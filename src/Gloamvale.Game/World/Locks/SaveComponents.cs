using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.World.Locks;

/// <summary>A flag of a basement object that is kept between visits. Its value in the scene is the default.</summary>
public class SaveComponentBase(int index, bool isLock = true) : Component
{
    /// <summary>Unique in its level.</summary>
    public int Index => index;

    public bool IsLock { get; private set; } = isLock;

    public virtual void SetState(bool isLock) => IsLock = isLock;
}

/// <summary>Locked until its valve has been turned.</summary>
public sealed class WaterBasementSaveComponent(int index) : SaveComponentBase(index);

/// <summary>Hands the saved flags to a level's save components, and saves them all when one changes. The tutorial keeps none.</summary>
public sealed class SaveComponentModel
{
    private readonly IReadOnlyList<SaveComponentBase> _components;
    private readonly SaveComponentDataHolder _saves;
    private readonly DifficultyDataHolder _difficulty;
    private List<SaveComponentLockContainer>? _locks;

    public SaveComponentModel(
        IReadOnlyList<SaveComponentBase> components, SaveComponentDataHolder saves, DifficultyDataHolder difficulty,
        GlobalDataHolder global)
    {
        (_components, _saves, _difficulty) = (components, saves, difficulty);
        if (!global.Data.isTutorialActive)
            Initialize();
    }

    public void Initialize()
    {
        var saved = _saves.Load(_difficulty.GetCurrentDifficultyMode).locks;
        _locks = saved?.Count == _components.Count ? [.. saved] : [.. _components.Select(EntryOf)];
        foreach (var entry in _locks.ToArray())
            _components.FirstOrDefault(component => component.Index == entry.index)?.SetState(entry.isLocked);
    }

    public void SaveLock(SaveComponentBase component)
    {
        if (_locks is null)
            return;

        if (_locks.FindIndex(entry => entry.index == component.Index) is >= 0 and var place)
            _locks[place] = EntryOf(component);
        else
            _locks.Add(EntryOf(component));
        _saves.Save(new SaveComponentData { locks = [.. _locks] }, _difficulty.GetCurrentDifficultyMode);
    }

    private static SaveComponentLockContainer EntryOf(SaveComponentBase component) =>
        new() { index = component.Index, isLocked = component.IsLock };
}
