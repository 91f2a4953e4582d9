/*
 * Separates asking whether a stun is possible from applying it.
 */
namespace Gloamvale.Game.Contracts.Damage;

public interface ITrapDamageable
{
    bool IsActivationInstantaneous { get; }

    bool CanBeStunned(StunType type, float seconds);

    void Stun(StunType type, float seconds, bool silent);
}
