/*
 * Keeps two entrance counters in one saved record, and clears that record when the reset of the
 * game's progress reaches OnEvent.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Data.Records;

/// <summary>Counters that a new game clears.</summary>
public struct CommonData
{
    public int amountEntranceInLevel4OnMode; // Not read.
    public int amountEntranceInSpaceShooterArcade; // Not read.
}

public sealed class CommonDataHolder(ILocalDataProvider localDataProvider, IHoldersRegistry registry)
    : DataHolder<CommonData>(localDataProvider, registry), IResetGameProgressEvent
{
    public void OnEvent() => Clear();
}
