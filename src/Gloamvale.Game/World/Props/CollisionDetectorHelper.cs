/*
 * Turns the start of a physics contact into a plain event, which does not tell what was touched.
 */
namespace Gloamvale.Game.World.Props;

/// <summary>Reports every collision but those with enemies.</summary>
public sealed class CollisionDetectorHelper : Component, IContactListener
{
    public event Action? OnCollisionTriggered;

    public void OnContactBegan(Contact contact)
    {
        if (contact.Other.Object.Tag != "Enemy")
            OnCollisionTriggered?.Invoke();
    }
}
