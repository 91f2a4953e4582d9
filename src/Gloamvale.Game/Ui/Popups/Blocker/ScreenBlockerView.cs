using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.Blocker;

[WindowTemplate(WindowType.ScreenBlocker)]
public sealed class ScreenBlockerView : ViewUi<ScreenBlocker>
{
    private Image _tint = null!;

    public bool IsFading { get; private set; }

    public void SetTransparent() => _tint.Opacity = 0;

    public void FadeIn(float seconds, Action? onComplete) => this.FadeIn(_tint, seconds, targetAlpha: 1, BeginFade(onComplete));

    public void FadeOut(float seconds, Action? onComplete) => this.FadeOut(_tint, seconds, BeginFade(onComplete));

    public override void OnPush()
    {
        IsFading = false;
        Runtime.Tweens.StopFor(_tint);
    }

    protected override void Build(Element root)
    {
        root.CatchesPointer = true;
        _tint = root.AddImage("Tint", color: Color.Black).Filling();
    }

    private Action BeginFade(Action? onComplete)
    {
        IsFading = true;
        return () =>
        {
            IsFading = false;
            onComplete?.Invoke();
        };
    }
}
