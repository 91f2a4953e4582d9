using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Quests.Writing;

namespace Gloamvale.Game.Levels.Level1;

/// <summary>Plays every quest of the first level but the tutorial, which has a chain of its own.</summary>
public static class Level1QuestChains
{
    private const int Tutorial = 1;

    [Template("TemplateResource-Level1QuestChains")]
    public static void Build(SceneObject root) => root.Add(new ChainFlowScriptController(new ChainFlowScript(
        "Level1",
        [.. QuestCatalogue.StoryQuests().Where(quest => quest is { Level: 1, Id: not Tutorial })],
        first: static () => [QuestScript.CompleteQuest(Tutorial)])));
}
