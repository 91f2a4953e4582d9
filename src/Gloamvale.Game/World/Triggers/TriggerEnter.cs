/*
 * Passes each collider that enters its trigger on as an event, without filtering or remembering
 * any.
 */
namespace Gloamvale.Game.World.Triggers;

public interface ITriggerEnter
{
    event Action<Collider>? TriggerEnterEvent;
}

public sealed class TriggerEnter : Component, ITriggerEnter, ITriggerListener
{
    public event Action<Collider>? TriggerEnterEvent;

    public void OnTriggerEntered(Collider other) => TriggerEnterEvent?.Invoke(other);
}
