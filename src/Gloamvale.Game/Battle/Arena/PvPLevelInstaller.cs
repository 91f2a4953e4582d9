/*
 * Fills an arena's container with its controls, spawners, session, scene flow, lobby and mode
 * services. The scene references come in through the constructor and are bound as a ready
 * instance, so the services can take them as a dependency.
 */
using Gloamvale.Game.Battle.ConnectionTest;
using Gloamvale.Game.Battle.Mode;
using Gloamvale.Game.Battle.Pickups;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Popups.ExitApp;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Game.Battle.Arena;

/// <summary>The services of every arena.</summary>
public sealed class PvPLevelInstaller(PvPSceneRefs place) : IInstaller
{
    public void Install(Container container)
    {
        container.Install(new UiScenarioInstallerWrapper());
        container.Bind<SkinsPool>().As<IDisposable>();
        container.Bind<InputSystem>();
        container.Bind<DesktopControls>().AndInterfaces();
        container.BindInterfaces<AndroidBackButtonHandler>();
        container.BindInstance(place);
        container.Bind<PvPControls>();
        container.Bind<PvPObjects>();
        container.Bind<ArenaWays>();
        container.Bind<PvPItemSpawner>();
        container.Bind<PvPSpawner>();
        // Its constructor also takes IRelaySession, PvPConfigSource, PvPLocalResult and PvPLog.
        // None of them has a Bind call in this method, so they must be resolvable from another
        // binding.
        container.Bind<PvPArenaSession>().AndInterfaces();
        container.Bind<PvPLogShare>();
        container.Bind<PvPSceneFlow>().AndInterfaces();
        container.Bind<PvPLocalAlias>();
        container.Bind<PvPBattleLobby>();
        container.Bind<PvPBattleEntrance>();
        container.Bind<PvPModeAnalytics>();
        container.Bind<PvPSettlement>();
        container.Bind<PvPModeController>().AndInterfaces();
    }
}
