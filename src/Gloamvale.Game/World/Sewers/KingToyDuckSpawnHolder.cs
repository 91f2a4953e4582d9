using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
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
    : PerModeStore<KingToyDuckContainer>(files, hashes), ILevelStore
{
    public List<KingToyDuckDto> GetData() => Load(difficulty.GetCurrentDifficultyMode).Data ?? [];

    public KingToyDuckDto? Find(string uid) => GetData().Find(seat => seat.Uid == uid) is { Uid: not null } found ? found : null;

    public void Add(string uid, Vector3 position, Quaternion rotation)
    {
        var (seats, seat) = (GetData(), new KingToyDuckDto { Uid = uid, Position = position, Rotation = rotation });
        if (seats.FindIndex(other => other.Uid == uid) is >= 0 and var index)
            seats[index] = seat;
        else
            seats.Add(seat);
        Save(new KingToyDuckContainer { Data = seats }, difficulty.GetCurrentDifficultyMode);
    }

    protected override KingToyDuckContainer CreateDefault() => new() { Data = [] };
}
