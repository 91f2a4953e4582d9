namespace Gloamvale.Game.Contracts.Damage;

/// <summary>What a melee weapon stuns, for a time of its own choosing.</summary>
public interface IStunnable
{
    void Stun(StunType stunType);
}
