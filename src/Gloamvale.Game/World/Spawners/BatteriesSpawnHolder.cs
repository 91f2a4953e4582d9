/*
 * Remembers batteries by uid, with a separate list for each difficulty mode. Add and
 * RegisterDestroyed each read the stored entry, change one field in a copy and put it back, since
 * the entries are structs.
 */
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.World.Spawners;

public struct BatteriesSpawnStatuses
{
    public List<BatteriesSpawnStatus> statuses;
}

public struct BatteriesSpawnStatus
{
    public string uid;
    public bool isDestroyed;
    public Vector3 position;
}

/// <summary>Every battery that was ever placed in the current mode: where it lay, and whether it has been used up.</summary>
public sealed class BatteriesSpawnHolder(ILocalDataProvider files, FilenameHashProvider hashes, DifficultyDataHolder difficulty)
    : PerModeList<BatteriesSpawnStatuses, BatteriesSpawnStatus>(files, hashes)
{
    public List<BatteriesSpawnStatus> GetData() => EntriesOf(difficulty.GetCurrentDifficultyMode);

    public BatteriesSpawnStatus? Find(string uid) => Find(uid, difficulty.GetCurrentDifficultyMode);

    /// <summary>
    /// A uid with no entry counts as not destroyed, so a battery that was never placed is still
    /// available.
    /// </summary>
    public bool IsDestroyed(string uid) => Find(uid) is { isDestroyed: true };

    /// <summary>
    /// An entry that exists keeps its isDestroyed when its position changes; a new one starts as
    /// not destroyed.
    /// </summary>
    public void Add(string uid, Vector3 position) =>
        Put((Find(uid) ?? new() { uid = uid }) with { position = position }, difficulty.GetCurrentDifficultyMode);

    /// <summary>Any other ammunition is none of its business.</summary>
    public void RegisterDestroyed(string uid)
    {
        // A uid without an entry is ignored, and nothing is stored for it.
        if (Find(uid) is { } status)
            Put(status with { isDestroyed = true }, difficulty.GetCurrentDifficultyMode);
    }

    protected override List<BatteriesSpawnStatus>? ListIn(BatteriesSpawnStatuses record) => record.statuses;

    protected override BatteriesSpawnStatuses RecordOf(List<BatteriesSpawnStatus> entries) => new() { statuses = entries };

    protected override string UidOf(BatteriesSpawnStatus entry) => entry.uid;
}
