namespace Gloamvale.Game.World.Triggers;

public interface ITriggerExit
{
    event Action<Collider>? TriggerExitEvent;
}

/// <summary>The gate at the way out of a place: who enters its trigger has left the place.</summary>
public sealed class TriggerExit : Component, ITriggerExit, ITriggerListener
{
    public event Action<Collider>? TriggerExitEvent;

    public void OnTriggerEntered(Collider other) => TriggerExitEvent?.Invoke(other);
}
