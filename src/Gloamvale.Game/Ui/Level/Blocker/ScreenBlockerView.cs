using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Level.Blocker;

[WindowTemplate(WindowType.ScreenBlocker)]
public sealed class ScreenBlockerView : ViewUi<ScreenBlocker>
{
    private Image _tint = null!;

    public void SetTransparent()
    {
        Runtime.Tweens.StopFor(_tint);
        _tint.Opacity = 0;
    }

    public void FadeIn(float seconds, Action? onComplete) => this.FadeIn(_tint, seconds, targetAlpha: 1, onComplete);

    public void FadeOut(float seconds, Action? onComplete) => this.FadeOut(_tint, seconds, onComplete);

    public override void OnPush() => Runtime.Tweens.StopFor(_tint);

    protected override void Build(Element root)
    {
        root.CatchesPointer = true;
        _tint = root.AddImage("Tint", color: Color.Black).Filling();
    }
}
