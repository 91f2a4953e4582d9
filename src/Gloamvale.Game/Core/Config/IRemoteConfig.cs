namespace Gloamvale.Game.Core.Config;

/// <summary>Where remote records come from.</summary>
public interface IRemoteConfig
{
    /// <summary>New values became active during play.</summary>
    event Action? Updated;

    /// <summary>The active text of a record, if there is one.</summary>
    string? GetValue(string name);

    /// <summary>Fetches and activates the values within a few seconds. After a failure the earlier ones stay active.</summary>
    Task<bool> Fetch(bool bypassCache);
}
