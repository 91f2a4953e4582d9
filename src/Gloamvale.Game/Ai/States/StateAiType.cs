namespace Gloamvale.Game.Ai.States;

/// <summary>The kind of a state object.</summary>
public enum StateAiType
{
    None = 0,
    Patrolling = 1,
    Angry = 2,
    CatchPlayer = 3,
    ChasePlayer = 4,
    Grabbed = 5,
    IdleWaiting = 6,
    Interact = 7,
    Jump = 8,
    Paralyzed = 9,
    Stunned = 10,
    Thrown = 11,
    WalkToDestination = 12,
    Search = 13,
    NeighborJumpIntoSwimmingPool = 302,
    NeighborJumpFromSwimmingPool = 303,
    PolicemanVanAmbush = 800,
}

/// <summary>What an enemy is doing, as named by the code that changed his state.</summary>
public enum EnemyState
{
    None = 0,
    Idle = 1,
    Patrol = 2,
    ChasePlayer = 3,
    MoveToPosition = 4,
    Paralyzed = 5,
    Stunned = 6,
    Jumping = 7,
    Catch = 8,
    Grabbed = 9,
    Thrown = 10,
    Angry = 11,
    Interact = 12,
    Searching = 13,
}
