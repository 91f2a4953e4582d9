/*
 * Reads the known locks from each level's old file, stores them by uid in one record, and deletes
 * the old files once that is saved.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Data.Migrations;

/// <summary>Locks were saved by their number in the level and are now saved by uid. Ghost mode's are dropped.</summary>
public sealed class LockDataMigration3(ILocalDataProvider files, IHoldersRegistry registry) : IDataMigrate
{
    /// <summary>
    /// Only these numbers are carried: 1 to 13 in the first level, six single ones in the second.
    /// </summary>
    private static readonly (string Level, int[] Numbers)[] KnownLocks =
    [
        (Scenes.Level1, [.. Enumerable.Range(1, 13)]),
        (Scenes.Level2, [0, 2, 3, 4, 6, 9]),
    ];

    public void Migrate()
    {
        using var holder = new DataHolder<LockSavedData>(files, registry);
        // The array forces the old files to be read now, before they are deleted.
        var carried = KnownLocks.SelectMany(known => OldLocks(known.Level, known.Numbers)).ToArray();
        // Without old locks the current ones stay, and only a null list becomes an empty one.
        if (carried.Length > 0 || holder.Data.elements is null)
            holder.Data.elements = carried;
        holder.SaveCarried(carried.Length > 0);

        foreach (var (level, _) in KnownLocks)
        {
            files.Delete(typeof(Old.LockData), PathType.Persistent, $"_{level}_locks");
            files.Delete(typeof(Old.LockData), PathType.Persistent, $"_{level}_locksGhost");
        }
    }

    private IEnumerable<LockSavedDataElement> OldLocks(string level, int[] numbers)
    {
        files.TryLoadOld(out Old.LockData old, $"_{level}_locks");
        // The flag is turned round: isLocked true becomes isUnlocked false.
        return (old.locks ?? [])
            .Where(oldLock => numbers.Contains(oldLock.index))
            .Select(oldLock => new LockSavedDataElement { uid = StoryUids.Lock(level, oldLock.index), isUnlocked = !oldLock.isLocked });
    }
}
