using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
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
    : PerModeList<ItemDataContainer, ItemDataDto>(files, hashes)
{
    private int _resets;

    /// <summary>Changes whenever a game is started afresh, or in another mode.</summary>
    internal (DifficultyMode Mode, int Resets) Game => (difficulty.GetCurrentDifficultyMode, _resets);

    public List<ItemDataDto> GetData() => EntriesOf(Game.Mode);

    public ItemDataDto? Find(string uid) => Find(uid, Game.Mode);

    public bool Contains(string uid) => Find(uid) is not null;

    public void Add(string uid, Vector3 position, Quaternion rotation) =>
        Put(new ItemDataDto { UId = uid, Position = position, Rotation = rotation }, Game.Mode);

    public override void Delete(DifficultyMode mode)
    {
        _resets++;
        base.Delete(mode);
    }

    protected override List<ItemDataDto>? ListIn(ItemDataContainer record) => record.Items;

    protected override ItemDataContainer RecordOf(List<ItemDataDto> entries) => new() { Items = entries };

    protected override string UidOf(ItemDataDto entry) => entry.UId;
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
        if (_poses.Find(uid) is { } left && IsWithinReach(left.Position))
            Object.SetPose(left.Position, left.Rotation);
    }

    // The old level ends only after a new game has been announced, and must leave nothing in it.
    protected override void OnDestroy()
    {
        if (_game == _poses.Game)
            _poses.Add(uid, Object.Position, Object.Rotation);
    }

    private bool IsWithinReach(Vector3 place) =>
        Runtime.Navigation is var ground && (ground.Mesh is null || ground.Nearest(place, ArmsLength) is not null);
}
