/*
 * Stores the progress objects of quest conditions, by quest and by uid. Contains can be asked at
 * any time, while GetData expects the entry to be there. SetData puts one entry into the quest's
 * list and passes the result to the base class.
 */
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Quests;

/// <summary>The progress of one quest's conditions, by their uids.</summary>
public struct ProgressData
{
    public List<Container>? data;

    /// <summary>
    /// One entry of the list, not the dependency container that the installers fill.
    /// </summary>
    public struct Container
    {
        public IProgress? progressObj;
        public string? uid;
    }
}

public sealed class QuestProgressHolder(ILocalDataProvider files, IHoldersRegistry registry)
    : QuestsDataHolder<ProgressData>(files, registry)
{
    public bool Contains(int questId, string uid) => GetOrDefault(questId).data?.Exists(entry => entry.uid == uid) ?? false;

    /// <summary>
    /// Throws if the quest has no entry with that uid, or if the stored object is of another kind
    /// than TProgress.
    /// </summary>
    public TProgress? GetData<TProgress>(int questId, string uid)
        where TProgress : IProgress => (TProgress?)GetData(questId).data!.First(entry => entry.uid == uid).progressObj;

    /// <summary>The object itself is kept, so its later changes are saved too.</summary>
    public void SetData<TProgress>(int questId, string uid, TProgress progress)
        where TProgress : IProgress => SetData(questId, new ProgressData
        {
            data = GetOrDefault(questId).data.Put(new() { progressObj = progress, uid = uid }, entry => entry.uid == uid),
        });
}
