/*
 * Covers the screen with a black tint that can fade, and a ring that counts down. Both fades go
 * through BeginFade, which holds IsFading true until they end; the controller reads it to turn
 * away transparent requests meanwhile. OnPush puts the state back.
 */
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Popups.Blocker;

[WindowTemplate(WindowType.ScreenBlocker)]
public sealed class ScreenBlockerView : ViewUi<ScreenBlocker>
{
    private Image _tint = null!;
    private Image _countdown = null!;

    public bool IsFading { get; private set; }

    public void SetTransparent(float countdown)
    {
        _tint.Opacity = 0;
        // With a countdown of 4, Fill is at 0.5 after two seconds. Zero or less starts no ring.
        if (countdown > 0)
            Runtime.Tweens.Number(_countdown, 1, 0, countdown, left => _countdown.Fill = left).Eased(Ease.Linear);
    }

    public void FadeIn(float seconds, Action? onComplete) => this.FadeIn(_tint, seconds, targetAlpha: 1, BeginFade(onComplete));

    public void FadeOut(float seconds, Action? onComplete) => this.FadeOut(_tint, seconds, BeginFade(onComplete));

    public override void OnPush()
    {
        // A stopped fade doesn't reach the callback that clears this.
        IsFading = false;
        Runtime.Tweens.StopFor(_tint);
        Runtime.Tweens.StopFor(_countdown);
        _countdown.Fill = 0;
    }

    protected override void Build(Element root)
    {
        // Clicks are caught by the root, so they are swallowed even while the tint is fully
        // transparent.
        root.CatchesPointer = true;
        _tint = root.AddImage("Tint", color: Color.Black).Filling();
        _countdown = root.AddIcon(HudIcons.Ring, 110, SkinColors.Cream).Named("Countdown");
        (_countdown.Fill, _countdown.FillDirection) = (0, FillDirection.Clockwise);
    }

    private Action BeginFade(Action? onComplete)
    {
        IsFading = true;
        return () =>
        {
            // Cleared first, so that a callback may open the blocker as transparent without being
            // turned away.
            IsFading = false;
            onComplete?.Invoke();
        };
    }
}
