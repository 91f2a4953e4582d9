using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.Blocker;

/// <summary>Swallows clicks, and can fade the screen to black and back. It stays open until somebody closes it.</summary>
public sealed class ScreenBlocker(ScreenBlockerView view, IWindowHandler windows) : Controller<ScreenBlockerView>(view, windows)
{
    private OpenData? _shown;

    public new enum Type
    {
        Transparent = 0,
        FadeIn = 1,
        FadeOut = 2,
    }

    public override void Open(object? openData)
    {
        // A stun in the middle of a fade must not take away the restart that waits for its end.
        if (openData is not OpenData data || (data.OpenType == Type.Transparent && ConcreteView.IsFading))
            return;

        _shown?.IsShown = false;
        _shown = data;
        data.IsShown = true;
        if (data.OpenType == Type.FadeIn)
            ConcreteView.FadeIn(data.Duration, data.OnComplete);
        else if (data.OpenType == Type.FadeOut)
            ConcreteView.FadeOut(data.Duration, data.OnComplete);
        else
            ConcreteView.SetTransparent(data.Countdown);
    }

    public override void OnClose() => _shown?.IsShown = false;

    public sealed class OpenData(Type openType, Action? onComplete)
    {
        public Type OpenType => openType;

        /// <summary>Runs when the fade has ended, unless the blocker was closed or began another fade before that.</summary>
        public Action? OnComplete => onComplete;

        public float Duration { get; set; } = 3;

        /// <summary>A transparent one shows a ring that empties in so many seconds.</summary>
        public float Countdown { get; set; }

        /// <summary>The blocker is open, and nobody has opened it with other data since.</summary>
        public bool IsShown { get; internal set; }
    }
}
