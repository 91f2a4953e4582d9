/*
 * Gathers the finished steps of each quest from its level's old file, adds them to the condition
 * hubs in one holder, and saves that once for all quests. The old files are deleted last, so an
 * exception before then leaves them for another run.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Data.Migrations;

/// <summary>The finished steps of each old chapter become results of its quest's condition hubs. Ghost mode's are dropped.</summary>
public sealed class ChapterDataMigration3(ILocalDataProvider files, IHoldersRegistry registry) : IDataMigrate
{
    /// <summary>
    /// Steps not listed are left behind: quest 8 takes 0 to 10 and 12 to 18, but not 11.
    /// </summary>
    private static readonly StoryQuest[] Quests =
    [
        new(7, Scenes.Level1, "NightChapter", [.. Enumerable.Range(0, 11)]),
        new(8, Scenes.Level2, "BasementChapter", [.. Enumerable.Range(0, 11), .. Enumerable.Range(12, 7)]),
        new(9, Scenes.Level3, "MarsianBaseChapter", [0, 1, 2, 3]),
    ];

    public void Migrate()
    {
        using var holder = new DataHolder<DataContainer<ConditionHubStatus>>(files, registry);
        foreach (var quest in Quests)
        {
            holder.Data.TryGet(quest.Id, out var hubs);
            // Results already in the record stay, and the carried ones follow them.
            holder.Data.Set(quest.Id, new ConditionHubStatus { data = [.. hubs.data ?? [], .. FinishedSteps(quest)] });
        }

        // Has to be asked before the loop below deletes the files it looks for.
        holder.SaveCarried(Quests.Any(quest => files.Exist(typeof(Old.ChapterDataContainer), PathType.Persistent, $"_{quest.Level}")));
        foreach (var quest in Quests)
        {
            files.Delete(typeof(Old.ChapterDataContainer), PathType.Persistent, $"_{quest.Level}");
            files.Delete(typeof(Old.ChapterDataContainer), PathType.Persistent, $"_{quest.Level}_ghost");
        }
    }

    private IEnumerable<ConditionHubStatus.Container> FinishedSteps(StoryQuest quest)
    {
        // Without old chapters the list is null and the quest simply gains nothing.
        files.TryLoadOld(out Old.ChapterDataContainer old, $"_{quest.Level}");
        return (old.ChaptersData ?? [])
            .Where(chapter => chapter.ChapterName == quest.Chapter)
            .SelectMany(chapter => chapter.QuestsData ?? [])
            .Where(step => step.isDone && quest.Steps.Contains(step.QuestIndex))
            .Select(step => StoryUids.ConditionHub(quest.Id, step.QuestIndex))
            .Select(uid => new ConditionHubStatus.Container { uid = uid, invokeStatus = true });
    }

    private sealed record StoryQuest(int Id, string Level, string Chapter, int[] Steps);
}
