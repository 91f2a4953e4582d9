namespace Gloamvale.Game.Battle.Lobbies;

/// <summary>How a player came to a battle.</summary>
public enum PvPMatchVia
{
    Host = 0,
    Open = 1,
    Password = 2,
}

/// <summary>How the wait between choosing a battle and playing it ended.</summary>
public enum PvPQueueResult
{
    Matched = 0,
    Cancelled = 1,
    Error = 2,
}

/// <summary>What a player may do with the battles in the list, and which of them are shown.</summary>
public static class PvPBattleRules
{
    /// <summary>How many will play on either side.</summary>
    public static (int Red, int Green) Teams(PvPLobbyInfo? lobby)
    {
        var players = Math.Max(0, lobby?.PlayerCount ?? 0);
        return ((players + 1) / 2, players / 2);
    }

    public static int TeamSize(PvPLobbyInfo? lobby) => lobby?.Settings?.TeamSize ?? 1;

    public static bool CanJoin(PvPLobbyInfo? selected, string? typedCode) =>
        selected is { IsFull: false, IsLocked: false, Settings: not null }
        && (!selected.HasPassword || PvPBattleCode.TryNormalize(typedCode, out _));

    /// <summary>Those that somebody else has made and that can still be joined; the own region's first.</summary>
    public static List<PvPLobbyInfo> Visible(IEnumerable<PvPLobbyInfo?> lobbies, string? playerId, string? ownRegion) =>
    [
        .. lobbies.OfType<PvPLobbyInfo>()
            .Where(lobby => lobby is { IsFull: false, IsLocked: false, Settings: not null } && lobby.HostId != playerId)
            .OrderBy(lobby => !string.IsNullOrEmpty(ownRegion) && lobby.Get(LobbyKeys.Region) != ownRegion),
    ];

    public static PvPLobbyInfo? Reselect(string? selectedId, IEnumerable<PvPLobbyInfo>? visible) =>
        string.IsNullOrEmpty(selectedId) ? null : visible?.FirstOrDefault(lobby => lobby.Id == selectedId);

    public static PvPMatchVia ViaForJoin(PvPLobbyInfo lobby) => lobby.HasPassword ? PvPMatchVia.Password : PvPMatchVia.Open;

    public static string? JoinPassword(PvPLobbyInfo lobby, string? typedCode) =>
        lobby.HasPassword && PvPBattleCode.TryNormalize(typedCode, out var code) ? code : null;

    public static string ViaName(PvPMatchVia via) => via switch
    {
        PvPMatchVia.Host => "host",
        PvPMatchVia.Open => "open",
        _ => "password",
    };

    public static string NewNumber(Random random) => $"{random.Next(100, 1000)}";
}
