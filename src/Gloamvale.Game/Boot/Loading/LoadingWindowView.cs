/*
 * Builds the loading window around the shared LoadingScreen and passes its controller's calls on
 * to it. BuildScreen has to run first, since it creates the elements that the other methods set.
 */
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Boot.Loading;

[WindowTemplate(WindowType.LoadingWindow)]
public sealed class LoadingWindowView : LoadingWindowViewBase<LoadingWindow>
{
    private LoadingScreen _screen = null!;
    private Label _adText = null!;

    public override void ShowBackground(string pictureKey) => _screen.Show(pictureKey);

    public override void EnableProgressBar(bool isEnabled) => _screen.Bar.Shown = _screen.AboveBar.Shown = isEnabled;

    public override void SetAdTextActive(bool isActive) => _adText.Shown = isActive;

    /// <summary>
    /// A fake load runs no TargetLoading that would move the bar, so it stands full from the start.
    /// </summary>
    public override void SetAsFake() => SetProgressValue(TargetLoading.FullBar);

    public override void SetProgressValue(float value) => _screen.Bar.Value = value;

    protected override void BuildScreen(Element root)
    {
        _screen = root.Add<LoadingScreen>("Screen");
        _screen.AboveBar.AddHudText("LOADING_WAIT");
        _adText = _screen.AddHudText("LOADING_AD_TEXT").At(Anchor.BottomRight, -32, -20).With(text => text.FontSize = 26);
    }
}
