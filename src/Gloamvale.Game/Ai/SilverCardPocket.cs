using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.Ai;

/// <summary>The silver card that a shocker shakes out of the neighbour, once.</summary>
public sealed class SilverCardPocket : Component
{
    [Inject] private readonly ItemsHolder _items = null!;
    [Inject] private readonly IInventoryProvider _inventory = null!;
    [Inject] private readonly ItemsReferencesMediator _itemViews = null!;

    /// <param name="shooter">The card falls towards him: no wall can be there, as his shot came that way.</param>
    public void Drop(Vector3 shooter)
    {
        if (_items.GetItem(ItemType.CardSilver) is null)
            DropCard((shooter - Object.Position).Flat().Normalized()).Forget(Log);
    }

    private async Task DropCard(Vector3 way)
    {
        var card = await _itemViews.FindReferenceAsync(_inventory.CreateItem(ItemType.CardSilver));
        card.Object.SetPose(Object.Position + Vector3.UnitY * 1.2f + way * 0.6f,
            Rotations.FromAngles(Runtime.Random.InsideUnitSphere() * 180));
        card.Object.IsActive = true;

        var (body, scatter) = (card.Object.Require<WorldItem>().CreateRigidBody(), Runtime.Random.InsideUnitCircle());
        (body.IsKinematic, body.HasGravity) = (false, true);
        body.AddImpulse((way + new Vector3(scatter.X, 3, scatter.Y)) * body.Mass);
    }
}
