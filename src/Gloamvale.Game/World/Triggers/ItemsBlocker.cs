using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.World.Triggers;

/// <summary>Throws back the items that fly into its trigger.</summary>
public sealed class ItemsBlocker : Component, ITriggerListener
{
    public float ReturnForce { get; init; } = 0.5f;

    public void OnTriggerEntered(Collider other)
    {
        if (other.Object.Get<WorldItem>() is not null && other.Body is { } body)
            body.Velocity *= -ReturnForce;
    }
}
