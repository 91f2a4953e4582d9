/*
 * Keeps the last result of each condition hub, in one list per quest, found by the hub's uid.
 */
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Quests;

public sealed class ConditionHubHolder(ILocalDataProvider files, IHoldersRegistry registry)
    : QuestsDataHolder<ConditionHubStatus>(files, registry)
{
    public bool Contains(int questId, string hubUid) => GetOrDefault(questId).data?.Exists(hub => hub.uid == hubUid) ?? false;

    /// <summary>
    /// Check Contains first: this throws when the quest has no list or the hub isn't in it.
    /// </summary>
    public bool GetData(int questId, string hubUid) => GetData(questId).data!.First(hub => hub.uid == hubUid).invokeStatus;

    public void SetData(int questId, string hubUid, bool result) => SetData(questId, new ConditionHubStatus
    {
        data = GetOrDefault(questId).data.Put(new() { uid = hubUid, invokeStatus = result }, hub => hub.uid == hubUid),
    });
}
