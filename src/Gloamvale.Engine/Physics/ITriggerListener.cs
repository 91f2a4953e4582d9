namespace Gloamvale.Engine.Physics;

/// <summary>A component that hears of overlaps in which one side or both are triggers. Both sides are told.</summary>
public interface ITriggerListener
{
    void OnTriggerEntered(Collider other) { }

    void OnTriggerLeft(Collider other) { }
}
