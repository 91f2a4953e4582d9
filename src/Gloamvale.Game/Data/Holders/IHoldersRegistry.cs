using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Data.Holders;

/// <summary>Knows which slot of each record is the current one, and which holders wait to be saved.</summary>
public interface IHoldersRegistry
{
    /// <summary>The last call for a store that holds changes back.</summary>
    event Action? Flushing;

    SaveTroubles Troubles { get; }

    Log Log { get; }

    /// <summary>The holder's current slot, or null when none is known.</summary>
    int? Add(IDataHolder holder);

    void SaveIndex(IDataHolder holder, int index);

    void Remove(IDataHolder holder);

    IReadOnlyList<IDataHolder> GetHolderInstances(string typeName);

    IReadOnlyList<IDataHolder> GetAllHolders();

    /// <summary>Has the holder saved at the end of the frame, once however often it asks.</summary>
    void ScheduleSave(IDataHolder holder);

    /// <summary>
    /// Runs the scheduled saves now, as the end of each frame does. What was saved up to here outlives a kill, unless the disk has
    /// only just refused some of it.
    /// </summary>
    void Flush();
}
