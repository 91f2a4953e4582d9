using Gloamvale.Engine.Animation;

namespace Gloamvale.Game.Story.People;

/// <summary>Gives the neighbour something to do at a patrol point. What he holds for it comes with the clip.</summary>
public sealed class CustomIdleAnimation(Clip clip) : Component
{
    /// <summary>For a prop of the level that plays along.</summary>
    public event Action? Started;

    public event Action? Stopped;

    public Clip AnimationClip => clip;

    public bool IsRotateAsPoint { get; init; }

    public void StartInteract() => Started?.Invoke();

    public void StopInteract() => Stopped?.Invoke();
}
