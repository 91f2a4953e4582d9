using Gloamvale.Game.Core.Util;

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
        if (!_triggerStay.Add(other.Object))
            return;

        other.Object.Get<HandlerActivateFunctionalComponent>()?.Watch(Forget);
        TriggerEnterEvent?.Invoke(other);
    }

    public void OnTriggerLeft(Collider other)
    {
        Forget(other.Object);
        TriggerEventExit?.Invoke(other);
    }

    // Else the entry that follows a stun would be swallowed.
    private void Forget(SceneObject thing) => _triggerStay.Remove(thing);
}
