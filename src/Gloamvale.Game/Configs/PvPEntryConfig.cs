using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Configs;

/// <summary>What the main menu needs of the online mode's record.</summary>
public struct PvPEntryConfig
{
    public const string Key = "PvPConfig";

    public bool correctParseMarker;
    public bool pvp_enabled;
    public string? pvp_countries; // Codes with commas between, or blank for everywhere.

    /// <summary>False when there is no text, or one without its marker. Broken text throws.</summary>
    public static bool TryParse(string? json, out PvPEntryConfig config)
    {
        config = string.IsNullOrEmpty(json) ? default : Json.Read<PvPEntryConfig>(json);
        return config.correctParseMarker;
    }
}

/// <summary>Where the online mode is offered.</summary>
public static class PvPEntryRules
{
    public static bool IsAvailable(bool enabled, string? countries, string? countryCode)
    {
        if (!enabled || string.IsNullOrWhiteSpace(countries))
            return enabled;

        return !string.IsNullOrWhiteSpace(countryCode)
            && countries.Split(',').Any(country => country.Trim().Equals(countryCode.Trim(), StringComparison.OrdinalIgnoreCase));
    }
}
