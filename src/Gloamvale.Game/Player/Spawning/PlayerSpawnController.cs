using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Player.Spawning;

/// <summary>Puts the player where a door or a quest has sent him, once; otherwise at the level's default point.</summary>
public sealed class PlayerSpawnController(PlayerDataHolder playerData, PlayerSpawnPoints spawnPoints, Log log)
{
    public void Spawn(SceneObject player)
    {
        if ((spawnPoints.Get(playerData.Data.rememberedSpawnPoint) ?? spawnPoints.Get(PlayerSpawnPointType.Default)) is { } point)
            player.SetPose(point.Position, point.Rotation);
        else
            log.Error("The level has no default spawn point.");

        playerData.Data.rememberedSpawnPoint = PlayerSpawnPointType.Default;
    }
}
