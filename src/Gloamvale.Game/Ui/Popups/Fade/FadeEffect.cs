/*
 * Moves the mask between two values frame by frame, then calls back and closes if asked to.
 */
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.Fade;

/// <summary>The black borders of cinematics. Opened again while open, it goes on from the time it had reached.</summary>
public sealed class FadeEffect(FadeEffectView view, IWindowHandler windows) : Controller<FadeEffectView>(view, windows)
{
    private Routine? _animation;
    private float _currentTime;

    public override void Open(object? openData)
    {
        _animation?.Stop();
        // Missing data becomes default, whose zero Duration skips the loop and sets the mask to 0.
        _animation = ConcreteView.Routines.Start(Animate(openData as FadeEffectData? ?? default));
    }

    public override void OnClose() => (ConcreteView.MaskValue, _currentTime) = (1, 0);

    private IEnumerator<Wait> Animate(FadeEffectData data)
    {
        while (_currentTime < data.Duration)
        {
            // Unscaled time lets the borders move while game time is slowed or stopped. From 1 to
            // 0 in one second, the mask is at 0.75 after 0.25 seconds.
            _currentTime += Runtime.Clock.UnscaledDelta;
            ConcreteView.MaskValue = float.Lerp(data.From, data.To, Maths.Clamp01(_currentTime / data.Duration));
            yield return Wait.NextFrame;
        }

        ConcreteView.MaskValue = data.To;
        Runtime.Log.Raise(data.Callback);
        if (data.Destroy)
            Close();
    }
}
