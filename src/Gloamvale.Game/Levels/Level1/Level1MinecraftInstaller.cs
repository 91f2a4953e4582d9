/*
 * Registers the smaller set of services that the cardboard town needs: no season pass, offers,
 * city skins or mini-games. The loader gets its tutorial data from here, and the journal and the
 * neighbour's portrait are bound as ready-made instances.
 */
using Gloamvale.Game.Analytics.Sources;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Quests.Catalogue;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Levels.Level1;

public sealed class Level1MinecraftInstaller(PlayerControllerNew player, PlayerSpawnPoints playerSpawnPoints, TutorialData tutorialData)
    : IInstaller
{
    public void Install(Container container)
    {
        container.Install(new BaseLevelInstaller(player, playerSpawnPoints));
        container.Install(new Level1MinecraftAnalyticInstaller());
        container.Bind<Level1MinecraftLoader>().AndInterfaces().Eager();
        container.BindInstance(tutorialData);
        container.Bind<LevelSound>().AndInterfaces().WithArguments(Level1Installer.Theme);

        // The journal lists what is played here, and none of the tasks that are closed unseen.
        container.BindInstance(QuestCatalogue.Of(container.Resolve<Runtime>().Texts, Level1QuestChains.CardboardStory));
        // The costume is read once, while installing, so SkinsController must be resolvable by
        // now, and a skin chosen later doesn't change this portrait.
        var costume = container.Resolve<SkinsController>().GetSelectedSkin(NpcType.Neighbor);
        container.BindInstance(new NpcInfoDataList { NeighborPortrait = costume.Icon });
    }
}
