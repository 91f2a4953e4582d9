using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Inventory.Views;

public struct ItemDataContainer
{
    public List<ItemDataDto> Items;
}

public struct ItemDataDto
{
    public string UId;
    public Vector3 Position;
    public Quaternion Rotation;
}

/// <summary>Where things were left, for the current mode.</summary>
public sealed class ItemDataSaverHolder(ILocalDataProvider files, FilenameHashProvider hashes, DifficultyDataHolder difficulty)
    : PerModeStore<ItemDataContainer>(files, hashes), ILevelStore
{
    private int _resets;

    /// <summary>Changes whenever a game is started afresh, or in another mode.</summary>
    internal (DifficultyMode Mode, int Resets) Game => (difficulty.GetCurrentDifficultyMode, _resets);

    public List<ItemDataDto> GetData() => Load(Game.Mode).Items ?? [];

    public bool Contains(string uid) => GetData().Exists(entry => entry.UId == uid);

    public void Add(string uid, Vector3 position, Quaternion rotation)
    {
        var entries = GetData();
        var entry = new ItemDataDto { UId = uid, Position = position, Rotation = rotation };
        if (entries.FindIndex(other => other.UId == uid) is >= 0 and var index)
            entries[index] = entry;
        else
            entries.Add(entry);
        Save(new ItemDataContainer { Items = entries }, Game.Mode);
    }

    public override void Delete(DifficultyMode mode)
    {
        _resets++;
        base.Delete(mode);
    }

    protected override ItemDataContainer CreateDefault() => new() { Items = [] };
}

/// <summary>Its object is found at the next visit where it was left, unless nobody could get there to fetch it.</summary>
public sealed class WorldItemSaver(string uid) : Component
{
    private const float ArmsLength = 1.5f;

    [Inject] private readonly ItemDataSaverHolder _poses = null!;
    private (DifficultyMode, int)? _game;

    protected override void OnStart()
    {
        _game = _poses.Game;
        if (_poses.GetData().Find(entry => entry.UId == uid) is { UId: not null } left && IsWithinReach(left.Position))
            Object.SetPose(left.Position, left.Rotation);
    }

    // The old level ends only after a new game has been announced, and must leave nothing in it.
    protected override void OnDestroy()
    {
        if (_game == _poses.Game)
            _poses.Add(uid, Object.Position, Object.Rotation);
    }

    private bool IsWithinReach(Vector3 place) => Runtime.Navigation is var ground && (ground.Mesh is null || ground.Nearest(place, ArmsLength) is not null);
}
