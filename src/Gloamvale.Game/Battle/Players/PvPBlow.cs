using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Players;

/// <summary>A hit that counted.</summary>
/// <param name="With">None for a catapult's stone.</param>
/// <param name="By">Whose hit it was.</param>
/// <param name="At">Where the player stood.</param>
public readonly record struct PvPBlow(PvPItemId With, ulong By, Vector3 At);
