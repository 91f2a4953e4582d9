/*
 * Keeps one record per lock uid in the saved data, which LockBase reads when a lock is restored
 * and writes when it opens; a reset of the game's progress clears them.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.World.Locks;

/// <summary>Which locks have been opened in this game, by uid.</summary>
public sealed class LockDataHolder(ILocalDataProvider files, IHoldersRegistry registry)
    : DataHolder<LockSavedData>(files, registry), IResetGameProgressEvent
{
    /// <summary>
    /// An unknown uid yields a default element, which counts as locked.
    /// </summary>
    public bool IsUnlocked(string uid) => Array.Find(Data.elements ?? [], element => element.uid == uid).isUnlocked;

    public void SaveLock(string uid, bool isUnlocked)
    {
        LockSavedDataElement[] elements = [.. Data.elements ?? []];
        var saved = new LockSavedDataElement { uid = uid, isUnlocked = isUnlocked };
        // Replaces the record of a known uid, since Find would stop at the first of two.
        if (Array.FindIndex(elements, element => element.uid == uid) is >= 0 and var index)
            elements[index] = saved;
        else
            elements = [.. elements, saved];
        Data.elements = elements;
    }

    public void OnEvent() => Clear();

    protected override LockSavedData CreateDefault() => new() { elements = [] };
}
