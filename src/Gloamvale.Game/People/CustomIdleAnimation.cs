using Gloamvale.Engine.Animation;
using Gloamvale.Game.World.Props;

namespace Gloamvale.Game.People;

/// <summary>Gives the neighbour an animation at a patrol point. What he holds for it comes with the clip.</summary>
/// <param name="prop">A thing of the level that plays along.</param>
public sealed class CustomIdleAnimation(Clip clip, NeighbourInteractableObject? prop = null) : Component
{
    public Clip AnimationClip => clip;
    public bool IsRotateAsPoint { get; init; }
    public bool HasInteractable => prop is not null;

    public void StartInteract() => prop?.StartInteract();

    public void StopInteract() => prop?.StopInteract();
}
