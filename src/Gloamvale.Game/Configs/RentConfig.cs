namespace Gloamvale.Game.Configs;

/// <summary>How long a rented weapon is kept, in seconds.</summary>
public struct RentConfig
{
    public bool correctParseMarker; // Not read.
    public string? voteEndDate;
    public long meleeRentDuration;
    public long gunRentDuration;
}
