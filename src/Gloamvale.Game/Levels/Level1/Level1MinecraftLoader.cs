using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Levels.Level1;

/// <summary>The first level built of blocks. It shares the tutorial, and has no mini-games.</summary>
public sealed class Level1MinecraftLoader : BaseLevelLoader
{
    [Inject] private readonly GlobalDataHolder _global = null!;
    [Inject] private readonly TutorialData _tutorial = null!;

    public Level1MinecraftLoader(LevelServices level) : base(level) => level.PlayerData.Data.lastLevel1 = Scenes.Level1Minecraft;

    protected override TemplateResource? PrepareQuestChain() =>
        _global.Data.isTutorialActive ? _tutorial.SetUp() : TemplateResource.Level1QuestChainsMinecraft;
}
