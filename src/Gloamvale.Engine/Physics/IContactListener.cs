namespace Gloamvale.Engine.Physics;

/// <summary>A component that hears of the solid contacts of its object's colliders, and of all colliders of its object's body.</summary>
public interface IContactListener
{
    void OnContactBegan(Contact contact) { }

    void OnContactEnded(Contact contact) { }
}
