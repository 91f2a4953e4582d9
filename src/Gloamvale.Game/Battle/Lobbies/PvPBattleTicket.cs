using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Online.Logging;

namespace Gloamvale.Game.Battle.Lobbies;

/// <summary>The battle that a player has chosen in the menu and takes into the arena.</summary>
/// <param name="QueuedAt">In real seconds of this run.</param>
public sealed record PvPBattleTicket(
    PvPRole Role, PvPLobbyInfo? Lobby, string? Region, string? Code, PvPMatchVia Via, double QueuedAt)
{
    public string? MatchId => Lobby?.Get(LobbyKeys.MatchId);

    public PvPBattleSettings Settings => Lobby?.Settings ?? PvPBattleSettings.Default;

    /// <summary>Without the code.</summary>
    public override string ToString() =>
        $"role={PvPLogWriter.RoleName(Role)} via={PvPBattleRules.ViaName(Via)} region={Region} match={MatchId} {Settings} {Lobby}";
}
