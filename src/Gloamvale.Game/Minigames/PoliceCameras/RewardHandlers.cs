using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Data;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Minigames.PoliceCameras;

/// <summary>Counts won glyphs, and keeps the costume box that they fill until it is given. The next run books it.</summary>
public sealed class CamerasMinigameRewardHandler(
    CamerasMiniGameDataHolder run, CamerasMinigamePersistentDataHolder progress, Settlement settlement, SkinboxOpenController boxes)
    : RunListener(run), IInitializable
{
    // One that was won in a visit which ended before its window did.
    public void Initialize() => GiveBox();

    public void GiveBox()
    {
        if (progress.Data.isSkinboxPending)
            settlement.Settle(() => progress.Data.isSkinboxPending = false, () => boxes.OpenSkinbox(NpcType.Neighbor));
    }

    protected override void OnInProgress()
    {
        if (!progress.IsRewardReached(Run.Config))
            return;

        progress.Data.rewardsCollected++;
        progress.Data.glyphsProgress = 0;
    }

    protected override void OnEnding(EndGameReason outcome)
    {
        if (outcome != EndGameReason.Win)
            return;

        progress.Data.glyphsProgress += Run.Config.glyphCount;
        progress.Data.isSkinboxPending |= progress.IsRewardReached(Run.Config);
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

    protected override void OnEnded(EndGameReason outcome)
    {
        if (outcome == EndGameReason.Win && !progress.Data.isCinematicWatched && progress.IsRewardReached(Run.Config))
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
