namespace Gloamvale.Game.Battle.Rules;

/// <summary>What a hit does to a player, and the moment afterwards in which no hit counts. Times are the host's seconds.</summary>
public sealed class FreezeStateMachine(double invulnerableSeconds)
{
    private double _stateEndsAt;

    public PlayerNetState State { get; private set; }

    /// <summary>False for a player who already suffers from a hit or has just recovered. Slowing is no state.</summary>
    public bool TryHit(double now, double seconds, HitEffect effect)
    {
        if (effect == HitEffect.Slow || State != PlayerNetState.Normal)
            return false;

        (State, _stateEndsAt) = (PlayerStates.StateOf(effect), now + seconds);
        return true;
    }

    /// <summary>True when the state changed.</summary>
    public bool Tick(double now)
    {
        if (State == PlayerNetState.Normal || now < _stateEndsAt)
            return false;

        // A late tick must not lengthen the protection.
        (State, _stateEndsAt) = PlayerStates.IsDisabled(State) && invulnerableSeconds > 0
            ? (PlayerNetState.Invulnerable, _stateEndsAt + invulnerableSeconds)
            : (PlayerNetState.Normal, _stateEndsAt);
        return true;
    }

    public void Reset() => (State, _stateEndsAt) = (PlayerNetState.Normal, 0);
}
