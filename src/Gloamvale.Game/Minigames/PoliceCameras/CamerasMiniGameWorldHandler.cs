/*
 * Takes the player, the level's neighbour and the other characters out of play when a run begins,
 * and brings them back once it has ended. The outcome is published earlier, when the run goes into
 * its ending.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Data.Records;
using static Gloamvale.Game.Minigames.PoliceCameras.GameStateDto;

namespace Gloamvale.Game.Minigames.PoliceCameras;

/// <summary>Clears the house for a run. Afterwards the policeman is waiting outside the van.</summary>
public sealed class CamerasMiniGameWorldHandler(
    CamerasMiniGameDataHolder run, PoliceCamerasMiniGameData data, MinigameHelper helper, DifficultyDataHolder difficulty,
    NpcLevelSpawner men, MinigameOutcomePublisher outcomes, Random random) : RunListener(run)
{
    protected override void OnInProgress()
    {
        helper.DisablePlayer();
        // This is the level's own neighbour, not the one whom the camera game spawns for its
        // rooms.
        men.Neighbor?.Object.IsActive = false;
        data.CloseDoors();
        helper.DisableNpcs();
    }

    protected override void OnEnding(EndGameReason outcome) => outcomes.Publish(MinigameOutcomePublisher.PoliceCameras, outcome);

    protected override void OnEnded(EndGameReason outcome)
    {
        helper.EnablePlayer();
        men.Neighbor?.Object.IsActive = true;
        men.Neighbor?.SetActiveAi(true);
        helper.EnableNpcs();
        // There is no ambush in a ghost game, or when the policeman is missing or no longer live.
        if (!difficulty.IsGhost && men.Policeman is { IsLive: true } policeman)
        {
            var place = random.Pick(data.PolicemanAmbushPoints);
            policeman.SetPositionAndRotation(place.Position, place.Rotation);
            policeman.Ambush();
        }
    }
}
