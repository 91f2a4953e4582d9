/*
 * Draws the loading picture, the progress bar and the download labels for the start screen. Build
 * creates the elements, OnPop chooses the picture, and the controller and StartRoad then push
 * values in through the setters. The view keeps no progress of its own, so each caller has to
 * scale its value to the bar's range.
 */
using System.Globalization;
using Gloamvale.Game.Boot.Loading;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Boot.Start;

[WindowTemplate(WindowType.Preloader)]
public sealed class PreloaderView : ViewUi<Preloader>
{
    /// <summary>Where the bar stands while the menu's scene is loaded.</summary>
    public const float SceneLoadStart = 0.66f, SceneLoadEnd = 0.9f;

    private const int TopOrder = 999;
    private const float BytesPerMegabyte = 1024 * 1024;

    [Inject] private readonly SessionDataHolder _session = null!;
    private LoadingScreen _screen = null!;
    private Element _downloadLabels = null!;
    private Label _downloadProgress = null!;

    public override WindowCanvasConfig CanvasConfig => LoadingScreen.CanvasConfig;

    public override Task OnPop()
    {
        _screen.Show(_session.Data.lastLoadingBack ?? LoadingScreen.DefaultPicture);
        return Task.CompletedTask;
    }

    public void UpdateProgressBarView(float progress) => _screen.Bar.Value = progress;

    /// <summary>
    /// Puts the canvas at order 999 and the bar where the scene load ends, so the cover looks like
    /// the same loading screen carrying on.
    /// </summary>
    public void SetAsFake() => (Canvas.Order, _screen.Bar.Value) = (TopOrder, SceneLoadEnd);

    public void SetDownloadContentInfoVisible(bool isVisible) => _downloadLabels.Shown = isVisible;

    public void SetDownloadContentProgress(float progress, float downloadSize)
    {
        // An unknown or empty size hides the figures, while the caption beside them stays.
        _downloadProgress.Shown = downloadSize > 0;
        // With progress 0.25 and 41943040 bytes the two values are "10.0" and "40.0".
        _downloadProgress.SetTerm("LOADING_SPACE_SIZE", Megabytes(downloadSize * progress), Megabytes(downloadSize));
    }

    protected override void Build(Element root)
    {
        _screen = root.Add<LoadingScreen>("Screen");
        _screen.AddGameTitle(1000).At(Anchor.Top, 0, 70);
        _downloadLabels = _screen.AboveBar.AddRow(40);
        _downloadLabels.AddHudText("LOADING_SPACE_DOWNLOADING");
        _downloadProgress = _downloadLabels.AddHudText();
    }

    private static string Megabytes(float bytes) => (bytes / BytesPerMegabyte).ToString("0.0", CultureInfo.InvariantCulture);
}
