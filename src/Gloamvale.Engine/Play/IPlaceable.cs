namespace Gloamvale.Engine.Play;

/// <summary>The component that a script's <c>place</c> moves: the player, or a free camera.</summary>
public interface IPlaceable
{
    void Place(Vector3 feet, float yaw, float pitch);
}
