/*
 * Sets or lifts a story bar on a door from a graph, and with it the message, the icon and, if
 * asked, the agents' obstacle. A target that is missing or has no door is passed over.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Core.Input;

namespace Gloamvale.Game.World.Doors;

/// <summary>Keeps a door shut for the story, without a lock.</summary>
public sealed class SetDoorLockedStateNode : ActionNode
{
    public required Value<SceneObject> Target { get; init; }

    [Port("Is Locked")]
    public Value<bool> IsLocked { get; init; } = false;

    [Port("Use IsLocked to NavMesh")]
    public Value<bool> UseIsLockedToNavMesh { get; init; } = false;

    [Port("Hide Locked Message")]
    public Value<bool> HideLockedMessage { get; init; } = false;

    [Port("Set Custom HUD Icon")]
    public Value<bool> SetCustomHudIcon { get; init; } = false;

    [Port("Set Custom Locked Message")]
    public Value<string> SetCustomLockedMessage { get; init; } = "";

    [Port("Custom HUD Icon")]
    public Value<SpecialButtonStates> CustomHudIcon { get; init; } = SpecialButtonStates.Interact;

    protected override void Run(ref Flow flow)
    {
        if (Target.Read().OrNull()?.Get<DoorBase>() is not { } door)
            return;

        var isLocked = door.CustomLocked = IsLocked.Read();
        // Hiding depends on the bar, so lifting the bar shows the message again whatever this port
        // says.
        door.HideLockedMessage = isLocked && HideLockedMessage.Read();
        (door.CustomSpecialButtonState, door.UseCustomSpecialButtonState) = (CustomHudIcon.Read(), SetCustomHudIcon.Read());
        // An empty term keeps the door's present message. A term once set stays when the bar is
        // lifted.
        if (SetCustomLockedMessage.Read() is { Length: > 0 } term)
            door.LockedMessageKey = term;
        // Without this port the obstacle keeps its state, and agents may still path through a
        // barred door.
        if (!UseIsLockedToNavMesh.Read())
            return;

        if (isLocked)
            door.EnableNavMeshObstacle();
        else
            door.DisableNavMeshObstacle();
    }
}
