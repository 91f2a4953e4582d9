/*
 * Turns named clip events into calls: the middle of an interaction goes to the subscribers of an
 * event, and the release of a throw to the player controller found among the parents, if there is
 * one.
 */
using Gloamvale.Engine.Animation;

namespace Gloamvale.Game.Player.Hands;

/// <summary>Passes on the moments of the hands' clips that code waits for.</summary>
public sealed class PlayerAnimationEventReceiver : Component, IClipEventReceiver
{
    public const string MiddleOfInteraction = "OnMiddleCarryInteractAnimation";
    public const string Release = "ThrowEvent";

    public event Action? MidCarryInteractAnimEvent;

    public IEnumerable<string> AwaitedEvents => [MiddleOfInteraction, Release];

    public void OnClipEvent(ClipEvent passed)
    {
        if (passed.Name == MiddleOfInteraction)
            MidCarryInteractAnimEvent?.Invoke();
        else if (passed.Name == Release)
            Object.GetInParents<PlayerControllerNew>()?.ThrowEvent();
    }
}
