using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Lobbies;

/// <summary>The battle that a player wants to announce.</summary>
/// <param name="Number">What it is called in the list.</param>
/// <param name="Code">Null when everybody may join.</param>
public readonly record struct PvPNewBattle(
    string? Region, string AppVersion, string MatchId, string Number, string? Code, bool WithPassword, PvPBattleSettings? Chosen = null)
{
    public PvPBattleSettings Settings => Chosen ?? PvPBattleSettings.Default;
}
