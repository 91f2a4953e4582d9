using Gloamvale.Game.Inventory.Holding;

namespace Gloamvale.Game.Player.Hands;

/// <param name="InventoryTransform">Where a thing that no pool made waits after it was put away.</param>
/// <param name="ThrowCollider">The room that the arm needs for a throw.</param>
public sealed record PlayerInteractSystemSettings(
    SceneObject BigItemHoldPosition,
    SceneObject MidItemHoldPosition,
    SceneObject SmallItemHoldPosition,
    SceneObject PistolItemHoldPosition,
    SceneObject InventoryTransform,
    BoxCollider ThrowCollider)
{
    public SceneObject? PositionFor(ItemSize size) => size switch
    {
        ItemSize.Big => BigItemHoldPosition,
        ItemSize.Middle => MidItemHoldPosition,
        ItemSize.Small => SmallItemHoldPosition,
        ItemSize.Pistol => PistolItemHoldPosition,
        _ => null,
    };
}
