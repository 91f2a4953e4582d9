namespace Gloamvale.Game.Core.Time;

/// <summary>Where the player is. Each value is null until it is known.</summary>
public interface ILocaleHolder
{
    string? CountryCode { get; }
    string? ContinentName { get; }

    /// <summary>A zone name such as Europe/Berlin.</summary>
    string? TimeZone { get; }

    void Init();
}
