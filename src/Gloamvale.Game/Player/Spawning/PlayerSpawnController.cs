using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Player.Spawning;

/// <summary>Puts the player where a door, a quest or a game has sent him, once; otherwise at the level's default point.</summary>
public sealed class PlayerSpawnController(
    PlayerDataHolder playerData, SessionDataHolder session, PlayerSpawnPoints spawnPoints, Log log)
{
    public void Spawn(SceneObject player)
    {
        // A mini-game's visit leaves the story's place for the story.
        var isForStory = session.Data.miniGameType == MiniGameType.None;
        var remembered = isForStory ? playerData.Data.rememberedSpawnPoint : PlayerSpawnPointType.Default;
        if ((spawnPoints.Get(remembered) ?? spawnPoints.Get(PlayerSpawnPointType.Default)) is { } point)
            player.SetPose(point.Position, point.Rotation);
        else
            log.Error("The level has no default spawn point.");

        if (isForStory)
            playerData.Data.rememberedSpawnPoint = PlayerSpawnPointType.Default;
    }
}
