/*
 * Stores the final poses of king ducks by uid, in a separate list for each difficulty mode. The
 * public methods ask for the current mode at every call, so after a change of mode they work on
 * another list. The overrides tell the base class how to unwrap a record, wrap a list and read an
 * entry's key.
 */
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.World.Sewers;

public struct KingToyDuckContainer
{
    public List<KingToyDuckDto> Data;
}

public struct KingToyDuckDto
{
    public string Uid;
    public Vector3 Position;
    public Quaternion Rotation;
}

/// <summary>Where the king ducks sit for good, in the current mode.</summary>
public sealed class KingToyDuckSpawnHolder(ILocalDataProvider files, FilenameHashProvider hashes, DifficultyDataHolder difficulty)
    : PerModeList<KingToyDuckContainer, KingToyDuckDto>(files, hashes)
{
    public List<KingToyDuckDto> GetData() => EntriesOf(difficulty.GetCurrentDifficultyMode);

    /// <summary>
    /// Gives null, not an empty entry, for an unknown uid; KingDuck takes that as "not fixed yet".
    /// </summary>
    public KingToyDuckDto? Find(string uid) => Find(uid, difficulty.GetCurrentDifficultyMode);

    public void Add(string uid, Vector3 position, Quaternion rotation) =>
        Put(new KingToyDuckDto { Uid = uid, Position = position, Rotation = rotation }, difficulty.GetCurrentDifficultyMode);

    protected override List<KingToyDuckDto>? ListIn(KingToyDuckContainer record) => record.Data;

    protected override KingToyDuckContainer RecordOf(List<KingToyDuckDto> entries) => new() { Data = entries };

    protected override string UidOf(KingToyDuckDto entry) => entry.Uid;
}
