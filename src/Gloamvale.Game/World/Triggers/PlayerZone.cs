/*
 * Reduces trigger contacts to one entry and one exit of the player, with IsPlayerInside turning
 * repeats away. The flag changes first, then the subclass's hook runs, then the event is raised.
 * Listeners therefore find the new state and the hook's work done.
 */
using Gloamvale.Game.Core.Util;

namespace Gloamvale.Game.World.Triggers;

/// <summary>A trigger that cares only for the player.</summary>
public class PlayerZone : Component, ITriggerListener
{
    public event Action? Entered;
    public event Action? Left;

    public bool IsPlayerInside { get; private set; }

    public void OnTriggerEntered(Collider other)
    {
        if (IsPlayerInside || !other.Object.IsPlayer())
            return;

        IsPlayerInside = true;
        OnEntered();
        Entered?.Invoke();
    }

    public void OnTriggerLeft(Collider other)
    {
        if (!IsPlayerInside || !other.Object.IsPlayer())
            return;

        IsPlayerInside = false;
        OnLeft();
        Left?.Invoke();
    }

    protected virtual void OnEntered()
    {
    }

    protected virtual void OnLeft()
    {
    }
}
