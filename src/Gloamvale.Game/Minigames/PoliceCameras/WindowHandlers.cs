/*
 * Ties windows, advertisements and tutorial pages to the course of a police cameras run. Three
 * listeners each override the hooks they need and share the run, without calling one another. The
 * tutorial listener goes from page to page by callback: closing one page opens the next.
 */
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Ui.Framework.Windows;
using static Gloamvale.Game.Minigames.PoliceCameras.GameStateDto;

namespace Gloamvale.Game.Minigames.PoliceCameras;

public sealed class CamerasMinigameHudHandler(CamerasMiniGameDataHolder run, IWindowHandler windows, MinigameScreen screen)
    : RunListener(run)
{
    protected override void OnInProgress()
    {
        windows.OpenWindow(WindowType.MinigamePoliceCamerasVisorEffect);
        screen.Take(WindowType.MinigamePoliceCamerasHud);
    }

    protected override void OnEnded(EndGameReason outcome)
    {
        // Undoes both steps of OnInProgress before the reward opens, so that it does not share the
        // screen with the game's HUD.
        windows.CloseWindow(WindowType.MinigamePoliceCamerasVisorEffect);
        screen.GiveBack();
        if (outcome == EndGameReason.Win)
            windows.OpenWindow(WindowType.MinigamePoliceCamerasReward);
    }
}

public sealed class CamerasMinigameAdsHandler(CamerasMiniGameDataHolder run, IAdvertisementHandler ads) : RunListener(run)
{
    public override void Dispose()
    {
        // The banner is up from OnEnding to OnEnded; a disposal between the two has to take it
        // down here.
        if (Run.State.State == GameState.Ending)
            ads.HideBanner();
        base.Dispose();
    }

    protected override void OnInProgress()
    {
        // A replay starts without an advertisement.
        if (Run.State.Reason != ReasonEnum.Replay)
            ads.ShowInterstitial(AdPlacement.police_camera_start_interstitial);
    }

    protected override void OnEnding(EndGameReason outcome) => ads.ShowBanner(AdPlacement.police_camera_banner, AdPosition.Top);

    protected override void OnEnded(EndGameReason outcome)
    {
        ads.HideBanner();
        // A run that was closed rather than played out ends without an interstitial, but its
        // banner is still hidden.
        if (outcome != EndGameReason.Close)
            ads.ShowInterstitial(AdPlacement.police_camera_end_interstitial);
    }
}

/// <summary>At the start of a run, shows one after the other the pages that were never read.</summary>
public sealed class CamerasMiniGameTutorialHandler(
    CamerasMiniGameDataHolder run, CamerasMiniGameTutorialHolder tutorial, IWindowHandler windows, Scene scene) : RunListener(run)
{
    /// <summary>
    /// The order here is the order of showing. Each page needs a stage of its own, because the
    /// stage is what marks it as read.
    /// </summary>
    private static readonly (TutorialStage Stage, WindowType Window)[] Pages =
    [
        (TutorialStage.First, WindowType.TutorialPolicemanMiniGame1),
        (TutorialStage.Second, WindowType.TutorialPolicemanMiniGame2),
        (TutorialStage.Third, WindowType.TutorialPolicemanMiniGame3),
        (TutorialStage.Fourth, WindowType.TutorialPolicemanMiniGame4),
        (TutorialStage.Fifth, WindowType.TutorialPolicemanMiniGame5),
    ];

    protected override void OnInProgress() => Begin().Forget(scene.Runtime.Log);

    // After the game's own windows: a page below them would not hear the back key.
    private async Task Begin()
    {
        await scene.Runtime.Scheduler.NextFrame(Run.RunToken);
        ShowNext();
    }

    private void ShowNext()
    {
        // Takes the first unread page, or stops when none is left or the run is over. With First
        // and Second passed, the third page opens; the run is checked again before each page.
        if (!Run.State.IsRunning || Pages.Where(page => !tutorial.PassedStages.Contains(page.Stage)).ToList() is not [var next, ..])
            return;

        windows.OpenWindow(next.Window, () =>
        {
            // Must come before ShowNext, which would otherwise find the same page unread and open
            // it again. A page counts as read only when its window calls back.
            tutorial.PassedStages.Add(next.Stage);
            ShowNext();
        });
    }
}
