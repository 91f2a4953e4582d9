using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Data.Migrations;

/// <summary>The records of earlier releases, as far as they are carried over. Their type names are their file names.</summary>
public static class Old
{
    /// <summary>A file that the disk withholds fails the migration, which then runs again at the next start.</summary>
    public static bool TryLoadOld<T>(this ILocalDataProvider files, out T record, string? postfix = null) where T : struct =>
        files.TryLoad(out record, PathType.Persistent, postfix) switch
        {
            LoadResult.Refused => throw new IOException($"{files.GetPath(typeof(T), postfix)} could not be read."),
            var result => result == LoadResult.Loaded,
        };

    /// <summary>Old data that can't be written in its new form fails the migration too, before anything old is deleted.</summary>
    public static void SaveCarried<T>(this DataHolder<T> holder, bool hasOldData = true) where T : struct
    {
        holder.Save();
        if (hasOldData && !holder.IsSaved)
            throw new IOException($"{holder.TypeName} could not be written.");
    }

    public struct CommonData
    {
        public int amountEntranceInLevel4OnMode;
        public PlayerSpawnPointType rememberedSpawnPoint;
        public int amountEntranceInSpaceShooterArcade;
    }

    public struct LockData
    {
        public List<Lock>? locks;
    }

    public struct Lock
    {
        public int index;
        public bool isLocked;
    }

    public struct ChapterDataContainer
    {
        public List<Chapter>? ChaptersData;
    }

    public struct Chapter
    {
        public string? ChapterName;
        public List<Quest>? QuestsData;
    }

    public struct Quest
    {
        public int QuestIndex;
        public bool isDone;
    }
}
