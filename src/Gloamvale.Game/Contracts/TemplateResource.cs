namespace Gloamvale.Game.Contracts;

/// <summary>The templates of the quest chains.</summary>
public enum TemplateResource
{
    Level1QuestChains = 0,
    TutorialQuestChains = 1,
    Level1QuestChainsMinecraft = 2,
    Level2QuestChains = 3,
    Level3QuestChains = 4,
}
