using Gloamvale.Game.Battle.Logging;
using Gloamvale.Game.Battle.Menu;

namespace Gloamvale.Game.Battle;

/// <summary>What the online mode keeps from one scene to the next.</summary>
public sealed class BattleProjectInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<PvPLog>();
        container.Bind<PvPConfigSource>();
        container.Bind<PvPMenuTexts>();
    }
}
