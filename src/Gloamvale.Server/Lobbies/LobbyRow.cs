using System.Text.Json;
using Gloamvale.Wire.Api;

namespace Gloamvale.Server.Lobbies;

/// <summary>A row of the table, as Dapper fills it.</summary>
internal sealed class LobbyRow
{
    public string Id { get; init; } = "";
    public string HostId { get; init; } = "";
    public string Region { get; init; } = "";
    public int PlayerCount { get; init; }
    public int MaxPlayers { get; init; }
    public byte[]? Password { get; init; }
    public bool Locked { get; init; }
    public bool Closed { get; init; }
    public string Data { get; init; } = "";
    public string MemberData { get; init; } = "";
    public long Created { get; init; }
    public long Ends { get; init; }

    /// <summary>In the list: the how many-th it is of its host's site.</summary>
    public int Turn { get; init; }

    public static string ToText(Dictionary<string, string> entries) => JsonSerializer.Serialize(entries);

    public static Dictionary<string, string> ToEntries(string text) => JsonSerializer.Deserialize<Dictionary<string, string>>(text)!;

    public LobbyInfo ToInfo(bool forMember, int? playerCount = null)
    {
        var data = ToEntries(Data);
        if (forMember)
        {
            foreach (var (key, value) in ToEntries(MemberData))
                data[key] = value;
        }
        return new LobbyInfo(
            Id, HostId, DateTimeOffset.FromUnixTimeMilliseconds(Created).UtcDateTime,
            playerCount ?? PlayerCount, MaxPlayers, Password is not null, Locked, data);
    }
}
