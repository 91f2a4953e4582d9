using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Boot.Loading;

[WindowTemplate(WindowType.LoadingWindow)]
public sealed class LoadingWindowView : LoadingWindowViewBase<LoadingWindow>
{
    private LoadingScreen _screen = null!;

    public override void ShowBackground(string pictureKey) => _screen.Show(pictureKey);

    public override void EnableProgressBar(bool isEnabled) => _screen.Bar.Shown = _screen.AboveBar.Shown = isEnabled;

    public override void SetAsFake() => SetProgressValue(TargetLoading.FullBar);

    public override void SetProgressValue(float value) => _screen.Bar.Value = value;

    protected override void BuildScreen(Element root)
    {
        _screen = root.Add<LoadingScreen>("Screen");
        _screen.AboveBar.AddHudText("LOADING_WAIT");
    }
}
