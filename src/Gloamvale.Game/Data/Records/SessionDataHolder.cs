/*
 * Holds the facts of one run in an ordinary data holder whose saving is blocked by BlockSave.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Data.Records;

/// <summary>Facts of this run, never written to disk.</summary>
public struct SessionData
{
    public bool questReminderPopupDisabled;
    public bool isGameplayLoaded;
    public MiniGameType miniGameType;
    public string? lastLoadingBack;
}

public sealed class SessionDataHolder(ILocalDataProvider localDataProvider, IHoldersRegistry registry)
    : DataHolder<SessionData>(localDataProvider, registry), IResetGameProgressEvent
{
    protected override bool BlockSave => true;

    /// <summary>
    /// Only the reminder flag belongs to the game in progress; the loading state and mini-game type
    /// survive the reset.
    /// </summary>
    public void OnEvent() => Data.questReminderPopupDisabled = false;
}
