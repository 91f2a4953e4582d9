namespace Gloamvale.Game.Contracts;

/// <summary>A character that can open doors.</summary>
public interface IInteractingEntity
{
    Component GetInfo();
}
