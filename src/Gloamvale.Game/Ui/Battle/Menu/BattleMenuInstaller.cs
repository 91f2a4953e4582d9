/*
 * Registers the menu's battle services; PvPEntryOpener is also bound by its interfaces, so that it
 * can be found as IInitializable and started.
 */
using Gloamvale.Game.Battle.Menu;

namespace Gloamvale.Game.Ui.Battle.Menu;

/// <summary>What leads from the menu into a battle.</summary>
public sealed class BattleMenuInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<PvPEntryOpener>().AndInterfaces();
        container.Bind<PvPArenas>();
        container.Bind<PvPBattleList>();
        container.Bind<PvPArenaRoad>();
        container.Bind<PvPBattleDoor>();
        container.Bind<PvPArmoury>();
    }
}
