/*
 * Puts an item's view into the scene upright on a point, and lets long loops give the frame back
 * once its time is spent.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.World.Spawners;

internal static class ItemLaying
{
    /// <summary>Sets it down upright on a point, as an item of the story.</summary>
    public static async Task<BackpackItem> LayOut(this ItemsReferencesMediator references, Item item, Vector3 point)
    {
        item.AddAttribute(ItemAttribute.Story);
        var view = await references.FindReferenceAsync(item);
        view.WorldItem.StandOn(point);
        view.Object.IsActive = true;
        references.AddToScene(view);
        return view;
    }

    /// <summary>
    /// Lifts the origin by the shape's lower bound, which leaves the underside 0.03 above the
    /// point: with Min.Y at -0.2 the origin goes 0.23 above it.
    /// </summary>
    public static void StandOn(this WorldItem thing, Vector3 point) =>
        thing.Object.SetPose(point + Vector3.UnitY * (0.03f - thing.Shape.Min.Y), Quaternion.Identity);

    public static async Task YieldIfLate(this Scene scene)
    {
        if (scene.Runtime.Clock.SpentInFrame >= GlobalConst.MaxDeltaTime)
            await scene.Runtime.Scheduler.NextFrame(scene.Token);
    }
}
