using Gloamvale.Game.Boot.Packs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Skins.City;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Boot.Loading;

/// <summary>
/// The work of the loading scene: the target's packs, its scene, its sounds. It is no part of the window, since a scene's windows
/// are let go as soon as the next load begins.
/// </summary>
public sealed class TargetLoading(
    Scene scene, SceneController scenes, IWindowHandler windows, LoadRecovery recovery, AndroidAssetPacksDownloader packs,
    AudioEventSystem audio, CitySkinDataHolder citySkins)
{
    public const string Theme = "event:/Themes/LoadingTheme";
    public const float FullBar = 0.99f;

    private const float DownloadShare = 0.5f;
    private const float ProgressPerSecond = 0.3f;

    private readonly Runtime _runtime = scene.Runtime;
    private float _progress;

    public async Task Run(Action<float> showProgress)
    {
        _runtime.Physics.IsSimulating = false;
        showProgress(0);
        var failedScene = recovery.TakeFailure();
        if (failedScene is not null)
            Explain(failedScene == Scenes.MenuScene ? "LOADING_FAILED_MENU" : "LOADING_FAILED_LEVEL");

        // The picture is drawn first, while all that was left is still in memory; and an error is read before the load takes all windows
        // away. A scene begins before its first frame, so the next frame would be that one.
        await _runtime.Scheduler.Frames(2, scene.Token);
        await UntilRead();
        if (failedScene == Scenes.MenuScene)
        {
            _runtime.Quit(exitCode: 1);
            return;
        }

        try
        {
            await packs.EnsurePacksForAsync(ContentKeys(), info => showProgress(_progress = info.progress * DownloadShare));
            await UntilRead();
            await Load(showProgress);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            _runtime.Log.Exception(error);
            recovery.Leave(scenes.LevelSceneToLoad());
        }
    }

    private void Explain(string term) => windows.OpenWindow(WindowType.ErrorPopup, new ErrorPopupData(_runtime.Texts.Get(term)));

    private Awaitable UntilRead() => _runtime.Scheduler.While(() => windows.IsCovered, scene.Token);

    private IEnumerable<string> ContentKeys() =>
        [scenes.LevelSceneToLoad(), .. scenes.ActiveLevelName == Scenes.Level1 ? AssetPackPlan.EquippedCitySkinKeys(citySkins.Data) : []];

    // A load that fails never becomes ready; the recovery then changes the scene, which ends this.
    private async Task Load(Action<float> showProgress)
    {
        var load = scenes.LoadLevelToLoad();
        audio.PlayMusic(Theme);
        if (!load.IsReady)
        {
            while (_progress < FullBar || !load.IsReady)
            {
                await _runtime.Scheduler.NextFrame(scene.Token);
                showProgress(_progress = Math.Min(FullBar, _progress + ProgressPerSecond * _runtime.Clock.RealDelta));
            }
        }

        showProgress(FullBar);
        await SceneBanks.LoadAndActivate(load, audio);
    }
}
