/*
 * Keeps the story progress, clears it when the progress reset reaches OnEvent, and names Level1 as
 * the last level in a default record.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Data.Records;

public sealed class PlayerDataHolder(ILocalDataProvider localDataProvider, IHoldersRegistry registry)
    : DataHolder<PlayerData>(localDataProvider, registry), IResetGameProgressEvent
{
    public void OnEvent() => Clear();

    protected override PlayerData CreateDefault() => new() { lastLevelName = Scenes.Level1 };
}
