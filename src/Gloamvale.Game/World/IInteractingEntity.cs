namespace Gloamvale.Game.World;

/// <summary>A character that can open doors.</summary>
public interface IInteractingEntity
{
    Component GetInfo();
}
