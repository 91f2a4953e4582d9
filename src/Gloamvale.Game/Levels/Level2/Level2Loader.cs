using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Levels.Level2;

public sealed class Level2Loader : BaseLevelLoader
{
    public Level2Loader(LevelServices level) : base(level) => MakeAvailable(2);

    protected override TemplateResource? PrepareQuestChain() => TemplateResource.Level2QuestChains;
}
