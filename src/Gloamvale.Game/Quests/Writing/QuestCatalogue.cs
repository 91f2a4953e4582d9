using Gloamvale.Engine.Texts;
using Gloamvale.Game.Quests.Catalogue;

namespace Gloamvale.Game.Quests.Writing;

/// <summary>Reads the journal's catalogue off the quests' scripts, so that the two can't disagree.</summary>
public static class QuestCatalogue
{
    private const HintAttribute ForSale = HintAttribute.Apples | HintAttribute.Ads;

    public static IEnumerable<QuestScript> StoryQuests() => DerivedTypes.Of<QuestScript>(typeof(QuestScript).Assembly)
        .Where(type => type.GetConstructor([]) is not null)
        .Select(type => (QuestScript)Activator.CreateInstance(type)!)
        .OrderBy(quest => (quest.Level, quest.Order, quest.Id));

    public static QuestViewDataBase Of(TextTables texts, params IEnumerable<QuestScript> quests) =>
        new(quests.Select(quest => new QuestInfo(
        quest.Id, quest.Giver, quest.TitleKey, quest.DescriptionKey, quest.Level,
        [.. quest.Plan().Tasks.Select(task => new TaskViewInfo(task.Id, $"{task.Id}", HintsOf(task, texts)))], OtherLevel(quest.Level))));

    /// <summary>The terms that are the stem with 1, 2, 3 …, as far as there are texts.</summary>
    public static string[] Numbered(this TextTables texts, string stem) =>
        [.. Enumerable.InfiniteSequence(1, 1).Select(number => $"{stem}{number}").TakeWhile(texts.Has)];

    // A text for each level, since languages bend its name in different ways.
    private static HintData OtherLevel(int level) => new($"QUEST_HINT_LEVEL{level}", HintAttribute.DefaultHint | HintAttribute.Ads);

    // The last one brings the arrow, and the first is free unless it is that one.
    private static HintData[] HintsOf(TaskBuilder task, TextTables texts)
    {
        var terms = texts.Numbered($"{task.Id}_HINT");
        var arrow = task is { TargetName: not null, IsMarked: false } ? terms.Length - 1 : -1;
        return
        [
            .. terms.Select((term, index) =>
                new HintData(term, index == arrow ? ForSale | HintAttribute.Arrow : index == 0 ? HintAttribute.OpenByDefault : ForSale)),
        ];
    }
}
