using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Ui.Framework.Windows;
using static Gloamvale.Game.Minigames.PoliceCameras.GameStateDto;

namespace Gloamvale.Game.Minigames.PoliceCameras;

/// <summary>Counts won glyphs. A reward that they have reached is booked when the next run starts.</summary>
public sealed class CamerasMinigameRewardHandler(CamerasMiniGameDataHolder run, CamerasMinigamePersistentDataHolder progress)
    : RunListener(run)
{
    protected override void OnStarted(ReasonEnum reason)
    {
        if (!progress.IsRewardReached(Run.Config))
            return;

        progress.Data.rewardsCollected++;
        progress.Data.glyphsProgress = 0;
    }

    protected override void OnEnded(ReasonEnum reason)
    {
        if (reason == ReasonEnum.Win)
            progress.Data.glyphsProgress += Run.Config.glyphCount;
    }
}

/// <summary>Plays the film of the first reward, and from then on shows what it has left in the hall.</summary>
public sealed class CamerasMinigameCinematicHandler(
    CamerasMiniGameDataHolder run, CamerasMinigamePersistentDataHolder progress, IWindowHandler windows, PoliceCamerasMiniGameData data,
    SpawnProvider spawns, Scene scene) : RunListener(run), IInitializable
{
    public void Initialize()
    {
        if (progress.Data.isCinematicWatched)
            ShowTraces();
    }

    protected override void OnEnded(ReasonEnum reason)
    {
        if (reason == ReasonEnum.Win && !progress.Data.isCinematicWatched && progress.IsRewardReached(Run.Config))
            PlayAfterWindows().Forget(scene.Runtime.Log);
    }

    private async Task PlayAfterWindows()
    {
        // The box comes some frames after its popup has gone, and no window is open between the two.
        var (scheduler, clock) = (scene.Runtime.Scheduler, scene.Runtime.Clock);
        await scheduler.Until(
            () => windows.IsOpen(WindowType.OpeningSkinBoxPanel) && !windows.IsOpen(WindowType.MinigamePoliceCamerasReward), scene.Token);
        await scheduler.While(() => windows.IsCovered || clock.TimeScale == 0, scene.Token);

        var template = scene.Runtime.Content.Require<Template>(data.FirstRewardCinematic);
        var cinematic = template.Instantiate(scene.Container, scene.Root).Require<BaseCinematic>();
        cinematic.CinematicEnd += () =>
        {
            cinematic.Object.Destroy();
            progress.Data.isCinematicWatched = true;
            ShowTraces();
        };
        cinematic.Play(CinematicSource.QuestCustom);
    }

    private void ShowTraces() => spawns.SpawnAsync(SpawnType.MinigamePoliceCamerasCinematicComplete).Forget(scene.Runtime.Log);
}
