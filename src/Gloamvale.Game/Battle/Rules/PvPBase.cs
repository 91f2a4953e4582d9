namespace Gloamvale.Game.Battle.Rules;

/// <summary>
/// The two teams, by the base that they come from: A is red. B is blue to all players, and "green" in code, terms and logs.
/// </summary>
public enum PvPBase : byte
{
    A = 0,
    B = 1,
}

public static class SpawnAssignment
{
    public static PvPBase Opposite(PvPBase team) => team == PvPBase.A ? PvPBase.B : PvPBase.A;
}
