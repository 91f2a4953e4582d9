namespace Gloamvale.Game.Rewards.SeasonPass;

/// <summary>What the season pass remembers from scene to scene until the game is closed.</summary>
public sealed class VexelPassRun
{
    public int RewardClaims { get; set; }

    public int TaskClaims { get; set; }

    /// <summary>This start of the game has counted for the task that asks for one.</summary>
    public bool HasCountedStart { get; set; }

    /// <summary>The season that was met last, and whether it was over by then.</summary>
    public (string PassId, bool WasOver)? Seen { get; set; }
}
