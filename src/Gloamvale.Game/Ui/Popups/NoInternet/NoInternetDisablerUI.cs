/*
 * Switches off a panel, and a button if one is given, while the game is offline. Input stops as
 * soon as the status changes, while the dimming to half opacity waits for the notifier's timeout.
 * On the immediate path the hooks set the opacity directly.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Ui.Popups.NoInternet;

/// <summary>Offline, a panel takes no input at once, and dims when the notifier's ring is full.</summary>
public sealed class NoInternetDisablerUI(Element root, Button? managedButton, ViewPool viewPool, IInternetStatus internet, float scale)
    : NoInternetDisabler(root, viewPool, internet, scale)
{
    public const float DisabledAlpha = 0.5f;
    public const float EnabledAlpha = 1;

    protected override void OnInternetEnabled(bool immediately)
    {
        SetInteractable(true);
        if (immediately)
            Root.Opacity = EnabledAlpha;
        else
            FadeRoot(EnabledAlpha);
    }

    protected override void OnInternetDisabled(bool immediately)
    {
        SetInteractable(false);
        // Otherwise the opacity stays as it is until OnNoInternetTimeOut fades it.
        if (immediately)
            Root.Opacity = DisabledAlpha;
    }

    protected override void OnNoInternetTimeOut() => FadeRoot(DisabledAlpha);

    private void SetInteractable(bool isInteractable)
    {
        Root.Interactable = isInteractable;
        // Null when the factory was told not to manage the button; then only the root is switched.
        managedButton?.Interactable = isInteractable;
    }
}
