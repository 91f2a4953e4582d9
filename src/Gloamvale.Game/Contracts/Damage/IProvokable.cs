namespace Gloamvale.Game.Contracts.Damage;

/// <summary>Who comes for the player at once when something sticks to him.</summary>
public interface IProvokable
{
    void Provoke();
}
