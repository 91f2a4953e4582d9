namespace Gloamvale.Wire.Api;

/// <summary>
/// A battle to announce. The game makes the id (32 lower-case hexadecimal digits), so a repeated request makes no second lobby.
/// "region" and "appVersion" in the data decide who is shown it; the member data only its members see.
/// </summary>
public sealed record NewLobby(
    string Id, int MaxPlayers, string? Password, Dictionary<string, string> Data, Dictionary<string, string> MemberData);

/// <summary>A lobby as the asking player may see it: the data includes the member data only for members.</summary>
public sealed record LobbyInfo(
    string Id, string HostId, DateTime CreatedUtc, int PlayerCount, int MaxPlayers, bool HasPassword, bool IsLocked,
    Dictionary<string, string> Data);

/// <summary>What isn't given stays as it is; entries of the member data are added to those there are.</summary>
public sealed record LobbyChange(Dictionary<string, string>? MemberData = null, bool? Locked = null);

public sealed record LobbyEntry(string? Password = null);

/// <summary>
/// Keeps a lobby alive for 40 seconds. <see cref="Present"/> names the members whom the host sees: one who is missing after having been
/// there loses the place, and so does one who hasn't come within 75 seconds.
/// </summary>
public sealed record LobbyHeartbeat(string[]? Present = null);

/// <summary>
/// The member entry that says how a battle ended. Its host writes it, and the first result stands. Members can read it for a
/// minute after the end.
/// </summary>
public static class LobbyResults
{
    public const string Key = "result";

    /// <summary>
    /// The server's own result of a battle that had begun, when its relay has missed the host for <see cref="SecondsWithoutHost"/>.
    /// </summary>
    public const string HostGone = "HostGone";

    public const int SecondsWithoutHost = 15;
}
