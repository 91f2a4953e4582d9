using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Quests.Writing;

/// <summary>
/// A quest, written as tasks. Having an empty constructor puts it into the journal's catalogue; a <see cref="ChainFlowScript"/>
/// plays it. Its texts are the terms <c>QUEST_id</c> and <c>QUEST_id_TEXT</c>, and each task's name with <c>_HINT1</c> ….
/// </summary>
/// <param name="order">Its place in the journal among the quests of its level.</param>
public abstract partial class QuestScript(int id, NpcType giver, int level, int order = 0)
{
    public int Id => id;

    public NpcType Giver => giver;

    public int Level => level;

    public int Order => order;

    internal string TitleKey => $"QUEST_{id}";

    internal string DescriptionKey => $"QUEST_{id}_TEXT";

    internal virtual QuestBuilder Plan()
    {
        var quest = new QuestBuilder();
        Write(quest);
        return quest;
    }

    /// <summary>Runs for the catalogue and for every graph, so it only describes: it makes its nodes itself, and keeps none.</summary>
    protected abstract void Write(QuestBuilder quest);
}
