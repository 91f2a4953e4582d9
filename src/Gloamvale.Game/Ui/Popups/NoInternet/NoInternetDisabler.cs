/*
 * Ties a pooled notifier sign to one element and switches that element as the connection comes and
 * goes. Init fetches the sign, subscribes and applies the current status without animation. Later
 * changes run through InternetStatusChange, which drives both the sign and the subclass's hooks.
 * Dispose may come while Init still waits for the sign.
 */
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Ui.Popups.NoInternet;

/// <summary>Blocks one part of the interface for as long as the game is offline, and marks it.</summary>
public abstract class NoInternetDisabler(Element root, ViewPool viewPool, IInternetStatus internet, float scale) : IDisposable
{
    /// <summary>
    /// Lets Init notice, once its wait is over, that the owner has already gone.
    /// </summary>
    private bool _isDisposed;

    /// <summary>Null before <see cref="Init"/> has finished and after disposal.</summary>
    public NoInternetNotifierController? NoInternetNotifier { get; private set; }

    protected Element Root => root;

    public async Task Init()
    {
        var notifier = (await viewPool.PopAsync<NoInternetNotifierController>(NoInternetNotifierController.Key, root.Object))!;
        // Disposed during the wait: Dispose had no notifier to return then, so it goes back to the
        // pool here, before anything subscribes.
        if (_isDisposed)
        {
            notifier.Push();
            return;
        }

        (notifier.Object.LocalPosition, notifier.Object.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        notifier.Object.LocalScale = new Vector3(scale, scale, 1);
        NoInternetNotifier = notifier;
        internet.OnInternetStatusChange += ReactOnInternetStatusChange;
        // No event announces the status that already holds, so it is applied by hand.
        InternetStatusChange(internet.HasInternet, immediately: true);
    }

    public void ReactOnInternetStatusChange(bool hasInternet) => InternetStatusChange(hasInternet, immediately: false);

    public void InternetStatusChange(bool hasInternet, bool immediately)
    {
        if (NoInternetNotifier is not { IsDestroyed: false } notifier)
            return;

        // Ends a fade of the root begun for the previous status, which would otherwise go on
        // changing the opacity against the new one.
        root.Runtime.Tweens.StopFor(this);
        if (hasInternet)
        {
            notifier.StopNoInternetProgress();
            OnInternetEnabled(immediately);
            return;
        }

        // The hook runs at once, but OnNoInternetTimeOut waits for the sign's progress to end. On
        // the immediate path it isn't called, so the hook itself has to set the final look.
        OnInternetDisabled(immediately);
        if (immediately)
            notifier.ShowNotifierImmediately();
        else
            notifier.StartNoInternetProgress(OnNoInternetTimeOut);
    }

    public virtual void Dispose()
    {
        _isDisposed = true;
        internet.OnInternetStatusChange -= ReactOnInternetStatusChange;
        root.Runtime.Tweens.StopFor(this);
        NoInternetNotifier?.Push();
        NoInternetNotifier = null;
    }

    protected abstract void OnInternetEnabled(bool immediately);

    protected abstract void OnInternetDisabled(bool immediately);

    protected abstract void OnNoInternetTimeOut();

    protected Tween FadeRoot(float opacity) => root.FadeTo(opacity, NoInternetNotifierController.FadeTime).For(this).Unscaled();
}
