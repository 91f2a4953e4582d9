/*
 * Adds the main menu's analytics handlers to those that the base source attaches, one handler type
 * for each event type. The installer has no body, as its type argument alone selects this source.
 */
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Services.Analytics.Handlers;

namespace Gloamvale.Game.Services.Analytics.Sources;

public sealed class MainMenuAnalyticEventSource : BaseAnalyticEventSource
{
    protected override void AttachHandlers()
    {
        // Without this call the handlers of the base source would be missing in the menu.
        base.AttachHandlers();
        Attach<IHudIconDesignAe, HudIconDesignAnalyticHandler>();
        Attach<ISkinPlayDesignAe, SkinPlayDesignAnalyticHandler>();
        Attach<IWheelOfFortuneRewardDesignAe, WheelOfFortuneRewardDesignAnalyticHandler>();
        Attach<IVexelTvRewardDesignAe, VexelTvRewardDesignAnalyticHandler>();
        Attach<IDailyBonusClaimRewardDesignAe, DailyBonusClaimRewardDesignAnalyticHandler>();
    }
}

public sealed class MainMenuAnalyticInstaller : AnalyticInstaller<MainMenuAnalyticEventSource>;
