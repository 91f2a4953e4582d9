namespace Gloamvale.Game.Data.Records;

/// <summary>Story progress, which a new game clears.</summary>
public struct PlayerData
{
    public string? lastLevelName; // Empty on a fresh install.
    public string? lastLevel1; // Which variant of the first level was entered last.
    public string? currentDifficulty; // Null or empty until a game is started.
    public string? previousDifficulty; // The one in force before Ghost mode.
    public PlayerSpawnPointType rememberedSpawnPoint;
    public int availableLevelsCount;
    public long nextJumpingPuzzleTime; // Seconds of the corrected clock.
}
