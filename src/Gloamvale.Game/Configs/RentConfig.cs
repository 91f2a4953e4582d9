namespace Gloamvale.Game.Configs;

/// <summary>How long a rented weapon is kept, in seconds, and when the HUD begins to offer some.</summary>
public struct RentConfig
{
    public bool correctParseMarker; // Not read.
    public string? voteEndDate;
    public long meleeRentDuration;
    public long gunRentDuration;
    public int offeredFromLaunch; // Of the game, from 1: the first evening belongs to the story.
}
