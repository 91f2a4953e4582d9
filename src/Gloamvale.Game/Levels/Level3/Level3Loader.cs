using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Levels.Level3;

public sealed class Level3Loader : BaseLevelLoader
{
    public Level3Loader(LevelServices level, GlobalDataHolder global) : base(level)
    {
        MakeAvailable(3);

        // However he has come here: during the tutorial nothing would be spawned, not even Mary.
        global.Data.isTutorialActive = false;
    }

    protected override TemplateResource? PrepareQuestChain() => TemplateResource.Level3QuestChains;
}
