/*
 * Saves the level's progress flags and the cells delivered to the station, separately for each
 * difficulty mode. The holders build on per-mode stores, and the installer binds both as level
 * stores too. EnergyCellModel reads the cell list when it is created and adds to it through
 * CollectEnergyCell.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Story.Mars;

public struct Level3ProgressData
{
    public bool isLianHintUsed;
    public bool isTabletTaken;
}

public struct EnergyCellContainerDto
{
    /// <summary>
    /// Null in a default record, so readers have to allow for that, as EnergyCellModel does with an
    /// empty list.
    /// </summary>
    public List<EnergyCellStatusDto> EnergyCellsDto;
}

public struct EnergyCellStatusDto
{
    public string uid;
    public bool IsCollected; // Not read.
}

/// <summary>Its record is that of whichever mode is played at the moment of the call.</summary>
public sealed class Level3ProgressDataHolder(ILocalDataProvider files, DifficultyDataHolder difficulty, FilenameHashProvider hashes)
    : PerModeStore<Level3ProgressData>(files, hashes), ILevelStore
{
    public Level3ProgressData Data => Load(difficulty.GetCurrentDifficultyMode);

    public bool IsLianHintUsed => Data.isLianHintUsed;

    public bool IsTabletTaken => Data.isTabletTaken;

    /// <summary>
    /// Loads the whole record, changes one flag in the copy and saves it all, so a tablet already
    /// marked as taken stays so.
    /// </summary>
    public void SetLianHintUsed() => Save(Data with { isLianHintUsed = true }, difficulty.GetCurrentDifficultyMode);

    public void SetTabletTaken() => Save(Data with { isTabletTaken = true }, difficulty.GetCurrentDifficultyMode);
}

/// <summary>The cells that have been poured into the charging station.</summary>
public sealed class EnergyCellDataHolder(ILocalDataProvider files, FilenameHashProvider hashes)
    : PerModeList<EnergyCellContainerDto, EnergyCellStatusDto>(files, hashes)
{
    /// <summary>
    /// Being in the list is what marks a cell as collected, since EnergyCellModel reads just the
    /// uids.
    /// </summary>
    public void CollectEnergyCell(DifficultyMode mode, string uid) => Put(new EnergyCellStatusDto { uid = uid, IsCollected = true }, mode);

    protected override List<EnergyCellStatusDto>? ListIn(EnergyCellContainerDto record) => record.EnergyCellsDto;

    protected override EnergyCellContainerDto RecordOf(List<EnergyCellStatusDto> entries) => new() { EnergyCellsDto = entries };

    protected override string UidOf(EnergyCellStatusDto entry) => entry.uid;
}

public sealed class LevelStoresInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<Level3ProgressDataHolder>().As<ILevelStore>().Eager();
        container.Bind<EnergyCellDataHolder>().As<ILevelStore>().Eager();
    }
}
