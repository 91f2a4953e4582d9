using Gloamvale.Game.Ai.States;

namespace Gloamvale.Game.Ai;

/// <summary>What may interrupt a man's state. A stun always does.</summary>
[Flags]
public enum Cause
{
    None = 0,

    /// <summary>A noise or an alarm, to which he runs.</summary>
    Call = 1,

    /// <summary>He is sure to have seen the player, and chases him.</summary>
    Sighting = 2,

    /// <summary>A scene puts him elsewhere.</summary>
    Teleport = 4,

    /// <summary>His way leads through a window, and he has to jump.</summary>
    Reflex = 8,
}

/// <summary>The one table of what may interrupt what.</summary>
public static class Interruptions
{
    public static bool YieldsTo(this StateAiType state, Cause cause) => (CausesFor(state) & cause) != 0;

    private static Cause CausesFor(StateAiType state) => state switch
    {
        StateAiType.IdleWaiting or StateAiType.Patrolling =>
            Cause.Reflex | Cause.Call | Cause.Sighting | Cause.Teleport,
        StateAiType.WalkToDestination => Cause.Reflex | Cause.Sighting | Cause.Teleport,
        StateAiType.Search => Cause.Reflex | Cause.Call | Cause.Sighting,
        StateAiType.ChasePlayer => Cause.Reflex,

        // While he holds the player, or is held or thrown himself, nothing interrupts him.
        StateAiType.CatchPlayer or StateAiType.Grabbed or StateAiType.Thrown => Cause.None,
        StateAiType.Stunned or StateAiType.Paralyzed => Cause.None,
        StateAiType.Jump or StateAiType.NeighborJumpIntoSwimmingPool or StateAiType.NeighborJumpFromSwimmingPool => Cause.None,
        _ => Cause.Reflex | Cause.Call | Cause.Sighting | Cause.Teleport,
    };
}
