/*
 * Names the states a player can be in and the effects a hit can have, and maps one to the other
 * for FreezeStateMachine.
 */
namespace Gloamvale.Game.Battle.Rules;

public enum PlayerNetState : byte
{
    Normal = 0,
    Frozen = 1,
    Invulnerable = 2,
    Shocked = 3,
    Stunned = 4,
    Out = 5,
}

public enum HitEffect : byte
{
    Freeze = 0,
    Shock = 1,
    Stun = 2,
    Slow = 3,
    Out = 4,
}

public static class PlayerStates
{
    /// <summary>Such a player neither moves nor acts, and drops the apple that he carries.</summary>
    public static bool IsDisabled(PlayerNetState state) =>
        state is PlayerNetState.Frozen or PlayerNetState.Shocked or PlayerNetState.Stunned or PlayerNetState.Out;

    /// <summary>
    /// Freeze falls to the default. So would Slow, which has no state: FreezeStateMachine.TryHit
    /// turns it away before it asks here.
    /// </summary>
    public static PlayerNetState StateOf(HitEffect effect) => effect switch
    {
        HitEffect.Shock => PlayerNetState.Shocked,
        HitEffect.Stun => PlayerNetState.Stunned,
        HitEffect.Out => PlayerNetState.Out,
        _ => PlayerNetState.Frozen,
    };
}
