/*
 * Relays the physics callbacks of its object to listeners elsewhere, as MultiTriggerZone uses it
 * for its additional volumes.
 */
namespace Gloamvale.Game.World.Triggers;

/// <summary>Passes its object's contacts on as events. An object of several colliders enters once.</summary>
public sealed class ColliderHandler : Component, ITriggerListener, IContactListener
{
    private readonly HashSet<SceneObject> _triggerStay = [];

    public event Action<Contact>? CollisionEnterEvent;
    public event Action<Contact>? CollisionEventExit;
    public event Action<Collider>? TriggerEnterEvent;
    public event Action<Collider>? TriggerEventExit;

    public void OnContactBegan(Contact contact) => CollisionEnterEvent?.Invoke(contact);

    public void OnContactEnded(Contact contact) => CollisionEventExit?.Invoke(contact);

    public void OnTriggerEntered(Collider other)
    {
        if (_triggerStay.Add(other.Object))
            TriggerEnterEvent?.Invoke(other);
    }

    public void OnTriggerLeft(Collider other)
    {
        // Leaving is not filtered as entering is: each collider that leaves raises the exit event,
        // and the first one already makes the object count as new on its next entry.
        _triggerStay.Remove(other.Object);
        TriggerEventExit?.Invoke(other);
    }
}
