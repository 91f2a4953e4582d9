namespace Gloamvale.Game.Contracts.Damage;

/// <summary>Somebody who attacks the player at once when one of his bullets sticks.</summary>
public interface IProvokable
{
    void Provoke();
}
