using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Ui.Popups.NoInternet;

/// <summary>Makes offline blockers. Dispose of one when its panel closes.</summary>
public sealed class NoInternetDisablerFactory(ViewPool viewPool, IInternetStatus internet, Log log)
{
    /// <param name="customDisableColor">Keeps the button's own disabled colour; otherwise only the panel's dimming shows the state.</param>
    public NoInternetDisablerUI Create(
        Element root, Button actionButton, float scale, bool manageButtonState = true, bool customDisableColor = false)
    {
        if (!customDisableColor)
            actionButton.Colors = actionButton.Colors with { Disabled = Color.White };

        var disabler = new NoInternetDisablerUI(root, manageButtonState ? actionButton : null, viewPool, internet, scale);
        disabler.Init().Forget(log);
        return disabler;
    }

    public async Task<NoInternetDisablerMap> Create(Element cover, float scale)
    {
        var disabler = new NoInternetDisablerMap(cover, viewPool, internet, scale);
        await disabler.Init();
        return disabler;
    }
}
