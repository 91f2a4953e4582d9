namespace Gloamvale.Game.Battle.Lobbies;

public enum PvPJoinError
{
    None = 0,

    /// <summary>Also when it is full or has begun.</summary>
    Gone = 1,
    WrongPassword = 2,

    /// <summary>There were so many wrong passwords that none is looked at for a while.</summary>
    TooManyTries = 3,

    /// <summary>The player had a place and never came: for a while only others may have it.</summary>
    WasAbsent = 4,
}

/// <summary>The lobby is there only when there is no error.</summary>
/// <param name="Wait">Until the player may try again, after the last two errors.</param>
public readonly record struct PvPJoinResult(PvPLobbyInfo? Lobby, PvPJoinError Error, TimeSpan Wait = default);

/// <summary>The battles that are announced. Whatever goes wrong and isn't in an answer is thrown.</summary>
public interface IPvPLobbyApi
{
    string? PlayerId { get; }

    Task<PvPLobbyInfo> CreateAsync(PvPNewBattle battle);

    /// <param name="password">The battle code as it was typed.</param>
    Task<PvPJoinResult> JoinAsync(string lobbyId, string? password);

    /// <summary>Null when it is gone.</summary>
    Task<PvPLobbyInfo?> GetAsync(string lobbyId);

    /// <summary>Those with a free place, the nearest and oldest first.</summary>
    Task<IReadOnlyList<PvPLobbyInfo>> QueryOpenAsync(string appVersion);

    /// <param name="present">Who is in the match, by player id. The places of others become free after a while; null frees none.</param>
    /// <returns>False when the lobby is closed.</returns>
    Task<bool> HeartbeatAsync(string lobbyId, IReadOnlyCollection<string>? present = null);

    /// <summary>Writes an entry that only members see.</summary>
    Task SetDataAsync(string lobbyId, string key, string value);

    /// <summary>Nobody else can join.</summary>
    Task LockAsync(string lobbyId);

    /// <summary>Closes the player's own lobby, or leaves another's.</summary>
    Task LeaveAsync(PvPLobbyInfo lobby);
}
