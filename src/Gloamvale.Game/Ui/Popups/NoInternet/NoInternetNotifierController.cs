/*
 * Shows a pooled sign with a ring that fills while the connection is missing. A blocker starts,
 * skips or stops the progress, and the callback it hands over runs only if the ring fills without
 * interruption. The tweens belong to this view, so each new state first stops those of the one
 * before. A click publishes an analytics event and opens the explanation.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Popups.NoInternet;

public enum NoInternetVariation
{
    Menu = 0,
    Game = 1,
}

/// <summary>The small sign that a blocker puts on what needs the internet. A click on it explains why.</summary>
[Template(Key)]
public sealed class NoInternetNotifierController : View
{
    public const string Key = "NoInternetNotifier";
    public const float FadeTime = 2;

    /// <summary>
    /// Five times FadeTime: the sign is fully visible after 2 seconds, and the ring is full after
    /// 10.
    /// </summary>
    private const float ProgressTime = 10;

    private Element _root = null!;
    private Button _sign = null!;
    private Image _progress = null!;

    public bool IsShowed { get; private set; }

    [Inject]
    public void Constructor(IWindowHandler windows, AnalyticProvider analytics, ISceneController scenes)
    {
        // Settled once, on injection; later clicks report this value without asking for the scene
        // again.
        var variation = scenes.IsMainMenu() ? NoInternetVariation.Menu : NoInternetVariation.Game;
        _sign.Clicked += () =>
        {
            analytics.GetEvent<IWindowButtonWithValuesDesignAe>()
                .Publish(WindowType.NoInternetNotifier, ButtonId.NoInternet, [$"{variation}"]);
            windows.OpenWindow(WindowType.NoInternetInfo);
        };
    }

    /// <summary>Fades in while its ring fills, and then calls back.</summary>
    public void StartNoInternetProgress(Action onProgressEnd)
    {
        // Start values for both tweens, since an earlier run may have left the sign visible or the
        // ring partly full.
        Show(opacity: 0, fill: 0);
        // The fade and the fill start together, so onProgressEnd comes with the longer one, at 10
        // seconds. Unscaled time keeps this going while the game is paused.
        Runtime.Tweens.Sequence(this)
            .Then(_sign.FadeTo(1, FadeTime)).With(_progress.FillTo(1, ProgressTime).Eased(Ease.Linear))
            .Unscaled().OnComplete(onProgressEnd);
    }

    public void ShowNotifierImmediately() => Show(opacity: 1, fill: 1);

    public void StopNoInternetProgress()
    {
        IsShowed = false;
        // Stops the ring too, so a connection that returns after, say, 6 seconds leaves the
        // callback uncalled.
        Runtime.Tweens.StopFor(this);
        // Fades from the opacity reached so far; the sign is hidden only at the end, or the fade
        // would not be seen.
        _sign.FadeTo(0, FadeTime).For(this).Unscaled().OnComplete(() => _sign.Shown = false);
    }

    /// <summary>
    /// Sets the root, while the tweens fade the sign inside it, so the two opacities don't
    /// overwrite each other.
    /// </summary>
    public void SetAlpha(float alpha) => _root.Opacity = alpha;

    public override void OnPush()
    {
        // The next user of the pooled view must get no running tween, no visible sign and no alpha
        // left by SetAlpha.
        Runtime.Tweens.StopFor(this);
        (IsShowed, _sign.Shown, _root.Opacity) = (false, false, 1);
        base.OnPush();
    }

    protected override void OnAttach()
    {
        _root = Object.Add<Element>().At(Anchor.Center);
        _sign = _root.AddControl<Button>("NoInternet", SkinArt.Dot).Sized(80, 80).Hidden();

        // Blockers scale it up, so it is drawn large and shown small to stay sharp.
        _sign.Object.LocalScale = new Vector3(0.4f);
        (_sign.Color, _sign.Focusable, _root.StandsApart) = (SkinColors.Violet, false, true);
        _progress = _sign.AddImage("Progress", SkinArt.Dot, SkinColors.Berry).Filling();
        _progress.FillDirection = FillDirection.Clockwise;
        _sign.AddIcon(Icons.Offline, 48, SkinColors.Cream);
    }

    private void Show(float opacity, float fill)
    {
        Runtime.Tweens.StopFor(this);
        IsShowed = true;
        _sign.Shown = true;
        _sign.Opacity = opacity;
        _progress.Fill = fill;
    }
}
