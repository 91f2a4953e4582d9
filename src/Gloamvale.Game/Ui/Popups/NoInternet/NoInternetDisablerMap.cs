using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Ui.Popups.NoInternet;

/// <summary>Offline, a cover fades in over the minimap.</summary>
public sealed class NoInternetDisablerMap(Element cover, ViewPool viewPool, IInternetStatus internet, float scale)
    : NoInternetDisabler(cover, viewPool, internet, scale)
{
    /// <summary>False when the cover comes over the map, true when it goes.</summary>
    public event Action<bool>? OnMinimapHideChange;

    protected override void OnInternetEnabled(bool immediately)
    {
        if (immediately)
        {
            (Root.Shown, Root.Opacity) = (false, 0);
            return;
        }

        OnMinimapHideChange?.Invoke(true);
        FadeRoot(0).OnComplete(() => Root.Shown = false);
    }

    protected override void OnInternetDisabled(bool immediately) => (Root.Shown, Root.Opacity) = (true, immediately ? 1 : 0);

    protected override void OnNoInternetTimeOut()
    {
        FadeRoot(1);
        OnMinimapHideChange?.Invoke(false);
    }
}
