/*
 * Binds the online mode's tickets, lobby access, config, texts, saves and progress in the
 * container. The lobby API is transient, so each request for it gets a new one.
 */
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Battle.Menu;
using Gloamvale.Game.Battle.Progress;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Battle;

/// <summary>What the online mode keeps from one scene to the next.</summary>
public sealed class BattleProjectInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<PvPBattleTickets>();
        container.Bind<IPvPLobbyApi, LobbyServiceApi>().Transient();
        container.Bind<PvPConfigSource>();
        // PvPMatch sets it at the end and clears it at the next spawn.
        container.Bind<PvPLocalResult>();
        container.Bind<PvPMenuTexts>();
        container.BindDataHolder<PvPSavesHolder, PvPSaveData>();
        container.Bind<PvPProgress>();
        container.BindDataHolder<PvPTaskStatsHolder, PvPTaskStats>().As<IPvPTaskStats>();
    }
}
