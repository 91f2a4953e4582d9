/*
 * Logs what the player does with windows, buttons, icons and settings. Each handler answers one
 * contract and sends one event per call, without keeping state. Several contracts share an event
 * id and differ in their parameters: button taps come from three handlers and opened windows from
 * two, so a change to one of them should be weighed against its siblings.
 */
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Analytics.Handlers;

public sealed class WindowButtonDesignAnalyticHandler(IAnalyticsBackend backend) : IWindowButtonDesignAe.IAnalyticsHandler
{
    public void Handle(WindowType window, ButtonId button) =>
        backend.LogEvent(EventId.TapButton, ("WindowType", window), ("ButtonId", button));
}

public sealed class WindowSwipeButtonDesignAnalyticHandler(IAnalyticsBackend backend) : IWindowSwipeButtonDesignAe.IAnalyticsHandler
{
    public void Handle(WindowType window, ButtonId button) =>
        backend.LogEvent(EventId.SwipeTapButton, ("WindowType", window), ("ButtonId", button));
}

public sealed class WindowButtonWithValuesDesignAnalyticHandler(IAnalyticsBackend backend)
    : IWindowButtonWithValuesDesignAe.IAnalyticsHandler
{
    /// <summary>
    /// Each value becomes a SubEventId parameter of its own, in the array's order: "a" and "b" give
    /// SubEventId=a, SubEventId=b. This relies on the backend allowing a repeated name. An empty
    /// array gives the same event as a plain button.
    /// </summary>
    public void Handle(WindowType window, ButtonId button, string[] values) => backend.LogEvent(
        EventId.TapButton, [("WindowType", window), ("ButtonId", button), .. values.Select(value => ("SubEventId", value))]);
}

public sealed class ShopWindowButtonDesignAnalyticHandler(IAnalyticsBackend backend) : IShopWindowButtonDesignAe.IAnalyticsHandler
{
    /// <summary>
    /// The button is a text here, not a ButtonId, but it goes under the same event and parameter
    /// name as other taps.
    /// </summary>
    public void Handle(WindowType window, string button) =>
        backend.LogEvent(EventId.TapButton, ("WindowType", window), ("ButtonId", button));
}

public sealed class OpenWindowDesignAnalyticHandler(IAnalyticsBackend backend) : IOpenWindowDesignAe.IAnalyticsHandler
{
    public void Handle(WindowType window) => backend.LogEvent(EventId.ShowPopup, ("WindowType", window));
}

public sealed class OpenWindowWithValueDesignAnalyticHandler(IAnalyticsBackend backend) : IOpenWindowWithValueDesignAe.IAnalyticsHandler
{
    /// <summary>
    /// The same event as for a window opened without a value, with Value added at the end.
    /// </summary>
    public void Handle(WindowType window, string value) => backend.LogEvent(EventId.ShowPopup, ("WindowType", window), ("Value", value));
}

public sealed class CloseWindowDesignAnalyticHandler(IAnalyticsBackend backend) : ICloseWindowDesignAe.IAnalyticsHandler
{
    public void Handle(WindowType window) => backend.LogEvent(EventId.ClosePopup, ("WindowType", window));
}

public sealed class HudIconDesignAnalyticHandler(IAnalyticsBackend backend) : IHudIconDesignAe.IAnalyticsHandler
{
    public void Handle(IconId icon, SubEventId subEvent) => backend.LogEvent(EventId.TapIcon, ("SubEventId", subEvent), ("Id", icon));
}

public sealed class SettingSetDesignAnalyticHandler(IAnalyticsBackend backend) : ISettingSetDesignAe.IAnalyticsHandler
{
    /// <summary>
    /// Whichever setting is changed, its id goes under CardName and its new value under Language.
    /// </summary>
    public void Handle(SubEventId setting, string value) =>
        backend.LogEvent(EventId.SettingsSet, ("CardName", setting), ("Language", value));
}
