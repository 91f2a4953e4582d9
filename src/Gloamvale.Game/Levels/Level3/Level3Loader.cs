/*
 * Makes level 3 available on construction, and gives the base loader the level's quest chain
 * template.
 */
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Levels.Level3;

public sealed class Level3Loader : BaseLevelLoader
{
    public Level3Loader(LevelServices level) : base(level) => MakeAvailable(3);

    protected override TemplateResource? PrepareQuestChain() => TemplateResource.Level3QuestChains;
}
