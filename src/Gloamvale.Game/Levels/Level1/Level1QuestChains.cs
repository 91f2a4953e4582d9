using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Levels.Level1.MainRoad;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Quests.Writing;
using static Gloamvale.Game.Quests.Writing.QuestScript;

namespace Gloamvale.Game.Levels.Level1;

/// <summary>The first level's story after the tutorial, which has a chain of its own.</summary>
public static class Level1QuestChains
{
    private const int Tutorial = TheNightMaryWent.Number;

    /// <summary>The story as one plays it who begins in the cardboard town.</summary>
    public static IEnumerable<QuestScript> CardboardStory =>
        [new TheNightMaryWent(), new TheCardboardDoor(TheIronDoor.Number),
            .. QuestCatalogue.StoryQuests().Where(static quest => quest.Level > 1)];

    /// <summary>Every quest of the level.</summary>
    [Template("TemplateResource-Level1QuestChains")]
    public static void Build(SceneObject root) => root.Add(new ChainFlowScriptController(new ChainFlowScript(
        "Level1", [.. QuestCatalogue.StoryQuests().Where(quest => quest is { Level: 1, Id: not Tutorial })], CloseTutorial)));

    /// <summary>In the cardboard town.</summary>
    [Template("TemplateResource-Level1QuestChainsMinecraft")]
    public static void BuildMinecraft(SceneObject root) => root.Add(new ChainFlowScriptController(
        new ChainFlowScript("Level1Minecraft", [new TheCardboardDoor(TheIronDoor.Number)], CloseTutorial)));

    // The radio is taken even if the last film, which leaves it at home, was cut short. A tutorial that wasn't played brings no reward.
    private static Step[] CloseTutorial() =>
    [
        Take(ItemType.ZombieTransmitter),
        OnlyIf(Service<QuestStatusHolder>().Ask(static statuses => statuses.GetOrDefault(Tutorial) < QuestStatus.Completed)),
        new SetQuestStatusNode
        {
            QuestId = Tutorial,
            Value = Service<QuestTaskStatusHolder>().Ask(
                static tasks => TheNightMaryWent.IsPlayed(tasks) ? QuestStatus.Completed : QuestStatus.Claimed),
        },
    ];
}
