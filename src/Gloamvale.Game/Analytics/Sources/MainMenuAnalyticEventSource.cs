/*
 * Decides which analytics handlers run in the main menu: those of BaseAnalyticEventSource first,
 * then the HUD, skin and reward ones. The installer picks this source through its type argument.
 */
using Gloamvale.Game.Analytics.Handlers;
using Gloamvale.Game.Contracts.Analytics;

namespace Gloamvale.Game.Analytics.Sources;

public sealed class MainMenuAnalyticEventSource : BaseAnalyticEventSource
{
    protected override void AttachHandlers()
    {
        base.AttachHandlers();
        Attach<IHudIconDesignAe, HudIconDesignAnalyticHandler>();
        Attach<ISkinPlayDesignAe, SkinPlayDesignAnalyticHandler>();
        Attach<IWheelOfFortuneRewardDesignAe, WheelOfFortuneRewardDesignAnalyticHandler>();
        Attach<IVexelTvRewardDesignAe, VexelTvRewardDesignAnalyticHandler>();
        Attach<IDailyBonusClaimRewardDesignAe, DailyBonusClaimRewardDesignAnalyticHandler>();
        // Bound by its lifecycle interface, as in the levels, because no event interface is paired
        // with it.
        Container.Bind<VexelPassDesignAnalyticHandler>().As<IInitializable>();
    }
}

public sealed class MainMenuAnalyticInstaller : AnalyticInstaller<MainMenuAnalyticEventSource>;
