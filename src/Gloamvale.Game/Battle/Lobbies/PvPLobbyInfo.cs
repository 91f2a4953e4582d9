using Gloamvale.Game.Battle.Rules;
using Gloamvale.Wire.Api;

namespace Gloamvale.Game.Battle.Lobbies;

/// <summary>What stands in a lobby's data, all of it text. The member entries are shown to its members only.</summary>
public static class LobbyKeys
{
    public const string Region = "region";
    public const string AppVersion = "appVersion";
    public const string Number = "number";
    public const string TeamSize = "teamSize";
    public const string Mode = "mode";
    public const string Map = "map";

    public const string MatchId = "matchId";
    public const string RelayJoinCode = "relayJoinCode";

    /// <summary>A lobby that has it can be read for a minute after its end.</summary>
    public const string Result = LobbyResults.Key;
}

/// <summary>A battle that is announced, as it was when the server was asked.</summary>
public sealed record PvPLobbyInfo
{
    public string Id { get; init; } = "";

    public string HostId { get; init; } = "";

    public DateTime CreatedUtc { get; init; }

    public int PlayerCount { get; init; }

    public int MaxPlayers { get; init; }

    public bool HasPassword { get; init; }

    public bool IsLocked { get; init; }

    public IReadOnlyDictionary<string, string> Data { get; init; } = new Dictionary<string, string>();

    /// <summary>The host has written it, so that anything but a battle's number is hidden.</summary>
    public string Number => Get(LobbyKeys.Number) is { Length: <= 3 } number && number.All(char.IsAsciiDigit) ? number : "";

    public bool IsFull => PlayerCount >= MaxPlayers;

    /// <summary>Null when this version doesn't know such a battle.</summary>
    public PvPBattleSettings? Settings =>
        PvPBattleSettings.TryParse(Get(LobbyKeys.TeamSize), Get(LobbyKeys.Mode), Get(LobbyKeys.Map), out var settings) ? settings : null;

    public static PvPLobbyInfo Of(LobbyInfo lobby) => new()
    {
        Id = lobby.Id,
        HostId = lobby.HostId,
        CreatedUtc = lobby.CreatedUtc.ToUniversalTime(),
        PlayerCount = lobby.PlayerCount,
        MaxPlayers = lobby.MaxPlayers,
        HasPassword = lobby.HasPassword,
        IsLocked = lobby.IsLocked,
        Data = lobby.Data,
    };

    public string? Get(string key) => Data.GetValueOrDefault(key);

    public override string ToString() =>
        $"lobby={Id} #{Get(LobbyKeys.Number)} players={PlayerCount}/{MaxPlayers} password={HasPassword} "
        + $"locked={IsLocked} region={Get(LobbyKeys.Region)} settings={Settings?.ToString() ?? "invalid"}";
}
