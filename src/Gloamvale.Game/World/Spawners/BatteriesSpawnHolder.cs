using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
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
    : PerModeStore<BatteriesSpawnStatuses>(files, hashes), ILevelStore
{
    public List<BatteriesSpawnStatus> GetData() => Load(difficulty.GetCurrentDifficultyMode).statuses ?? [];

    public BatteriesSpawnStatus? Find(string uid) => GetData().Find(status => status.uid == uid) is { uid: not null } found ? found : null;

    public bool IsDestroyed(string uid) => Find(uid) is { isDestroyed: true };

    public void Add(string uid, Vector3 position) => Put((Find(uid) ?? new() { uid = uid }) with { position = position });

    /// <summary>Any other ammunition is none of its business.</summary>
    public void RegisterDestroyed(string uid)
    {
        if (Find(uid) is { } status)
            Put(status with { isDestroyed = true });
    }

    protected override BatteriesSpawnStatuses CreateDefault() => new() { statuses = [] };

    private void Put(BatteriesSpawnStatus status)
    {
        var statuses = GetData();
        var index = statuses.FindIndex(other => other.uid == status.uid);
        if (index < 0)
            statuses.Add(status);
        else if (statuses[index].Equals(status))
            return;
        else
            statuses[index] = status;
        Save(new BatteriesSpawnStatuses { statuses = statuses }, difficulty.GetCurrentDifficultyMode);
    }
}
