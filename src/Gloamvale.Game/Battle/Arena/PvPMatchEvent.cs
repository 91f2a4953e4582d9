using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Arena;

public enum PvPMatchEventType : byte
{
    AppleTaken = 0,
    AppleDropped = 1,
    AppleReturned = 2,
    Captured = 3,
    Overtime = 4,
    Finished = 5,
}

/// <param name="Type">What happened.</param>
/// <param name="Subject">Whose apple it was, or who has captured one. The last two types have no subject.</param>
public readonly record struct PvPMatchEvent(PvPMatchEventType Type, PvPBase Subject);
