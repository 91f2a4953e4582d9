namespace Gloamvale.Game.Configs;

/// <summary>What the main menu needs of the online mode's record.</summary>
public struct PvPEntryConfig
{
    public const string Key = "PvPConfig";

    public bool correctParseMarker;
    public bool pvp_enabled;
    public string? pvp_countries; // Codes with commas between, or blank for everywhere.
}
