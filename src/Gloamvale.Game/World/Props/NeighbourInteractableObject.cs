using Gloamvale.Engine.Animation;

namespace Gloamvale.Game.World.Props;

/// <summary>A prop that is shown or hidden, and may move, while the neighbour busies himself at a patrol point.</summary>
public sealed class NeighbourInteractableObject(bool enableAtStart, bool disableAtFinish, Clip? animation = null) : Component
{
    public void StartInteract()
    {
        Object.IsActive = enableAtStart;
        if (animation is not null)
            (Object.Get<Animator>() ?? Object.Add<Animator>()).Play(animation);
    }

    public void StopInteract()
    {
        Object.Get<Animator>()?.Stop();
        Object.IsActive = !disableAtFinish;
    }
}
