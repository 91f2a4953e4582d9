namespace Gloamvale.Game.Minigames;

/// <summary>Stands in for the spawner of the walking trees. No level binds it yet.</summary>
public abstract class MiniDendroidSpawner
{
    public abstract Task SpawnCheckpoint();
}
