/*
 * Decides which analytics handlers run in a story level. The abstract base adds the common level
 * handlers to those of BaseAnalyticEventSource, pairing event interfaces with handler classes
 * through Attach and binding the self-listening ones straight into the container. Level1,
 * Level1Minecraft and Level2 take that set unchanged, while Level3 overrides AttachHandlers to add
 * two energy cell handlers. Each level has its own installer, which names the level's source as
 * its type argument.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Analytics.Handlers;
using Gloamvale.Game.Contracts.Analytics;

namespace Gloamvale.Game.Analytics.Sources;

/// <summary>What every story level reports besides: the HUD, items and enemies.</summary>
public abstract class BaseLevelAnalyticEventSource : BaseAnalyticEventSource
{
    protected override void AttachHandlers()
    {
        // Keeps the handlers of BaseAnalyticEventSource; without this call a level would lose
        // them.
        base.AttachHandlers();
        Attach<IHudIconDesignAe, HudIconDesignAnalyticHandler>();
        Attach<IActiveItemDesignAe, ActiveItemDesignAnalyticHandler>();
        Attach<IPlayerThrowItemDesignAe, PlayerThrowItemDesignAnalyticHandler>();
        Attach<IPlayerDropItemDesignAe, PlayerDropItemDesignAnalyticHandler>();
        Attach<IPlayerTakeItemDesignAe, PlayerTakeItemAnalyticHandler>();
        // The four enemy handlers also pass noLazy and the type of an enemy event, where the HUD
        // and item handlers above rely on the defaults.
        Attach<ICaughtEnemyDesignAe, CaughtEnemyDesignAnalyticHandler>(noLazy: true, typeof(IEnemyCaughtEvent));
        Attach<IChasePlayerDesignAe, ChasePlayerDesignAnalyticHandler>(noLazy: true, typeof(IEnemyChaseEvent));
        Attach<ISearchPlayerDesignAe, SearchPlayerDesignAnalyticHandler>(noLazy: true, typeof(IEnemySearchEvent));
        Attach<IEffectEntityDesignAe, EffectEntityDesignAnalyticHandler>(noLazy: true, typeof(IEnemyEffectEvent));

        // These listen to the game themselves, so that no event has to be published to them.
        Container.Bind<QuestArcTaskStartProgressAnalyticHandler>().As<IInitializable>().As<IDisposable>();
        Container.Bind<QuestArcTaskCompleteProgressAnalyticHandler>().As<IInitializable>().As<IDisposable>();
        Container.Bind<QuestArcCompleteDesignAnalyticHandler>().As<IInitializable>().As<IDisposable>();
        // These two are bound as IInitializable alone, whereas the quest handlers above are bound
        // as IDisposable too.
        Container.Bind<MinigameCompleteDesignAnalyticHandler>().As<IInitializable>();
        Container.Bind<VexelPassDesignAnalyticHandler>().As<IInitializable>();
    }
}

public sealed class Level1AnalyticEventSource : BaseLevelAnalyticEventSource;
public sealed class Level1MinecraftAnalyticEventSource : BaseLevelAnalyticEventSource;
public sealed class Level2AnalyticEventSource : BaseLevelAnalyticEventSource;

public sealed class Level3AnalyticEventSource : BaseLevelAnalyticEventSource
{
    protected override void AttachHandlers()
    {
        // Without this call Level3 would attach the energy cell handlers only.
        base.AttachHandlers();
        Attach<ITakeEnergyCellDesignAe, TakeEnergyCellDesignAnalyticHandler>();
        Attach<ISpentEnergyCellDesignAe, SpentEnergyCellDesignAnalyticHandler>();
    }
}

public sealed class Level1AnalyticInstaller : AnalyticInstaller<Level1AnalyticEventSource>;
public sealed class Level1MinecraftAnalyticInstaller : AnalyticInstaller<Level1MinecraftAnalyticEventSource>;
public sealed class Level2AnalyticInstaller : AnalyticInstaller<Level2AnalyticEventSource>;
public sealed class Level3AnalyticInstaller : AnalyticInstaller<Level3AnalyticEventSource>;
