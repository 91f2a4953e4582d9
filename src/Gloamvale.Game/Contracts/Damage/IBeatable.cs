namespace Gloamvale.Game.Contracts.Damage;

/// <summary>What a melee weapon stuns for as long as the weapon says.</summary>
public interface IBeatable
{
    void Beat(StunType stunType, float seconds);
}
