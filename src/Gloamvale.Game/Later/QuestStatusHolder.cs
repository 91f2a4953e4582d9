using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Quests;

/// <summary>Stands in for the store of quest statuses: it reads those that a save brings along, and forgets them with the story.</summary>
public sealed class QuestStatusHolder(ILocalDataProvider files, IHoldersRegistry registry)
    : DataHolder<DataContainer<QuestStatus>>(files, registry), IResetGameProgressEvent
{
    public QuestStatus GetData(int questId) => Data.TryGet(questId, out var status) ? status : QuestStatus.None;

    public void OnEvent() => Clear();

    protected override DataContainer<QuestStatus> CreateDefault() => new() { containers = [] };
}
