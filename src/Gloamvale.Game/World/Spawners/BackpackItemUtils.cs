/*
 * Gives each spawned backpack view an item with a uid, then pushes the view back if the inventory
 * holds that item, or else adds it to the scene.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.World.Spawners;

/// <summary>Makes spawned views known to the inventory, and sends back those whose unit the player owns already.</summary>
public sealed class BackpackItemUtils(Scene scene, ItemsReferencesMediator references, IInventoryProvider inventory) : IViewInit
{
    public async Task InitializeView(IReadOnlyList<View> views)
    {
        // One after another; views of other kinds are skipped.
        foreach (var view in views.OfType<BackpackItem>())
            await InitializeBackpackItem(view);
    }

    public async Task InitializeBackpackItem(BackpackItem view)
    {
        // Ownership is checked below, which means nothing until the inventory is ready.
        await scene.Runtime.Scheduler.Until(() => inventory.IsInit, scene.Token);
        var item = references.CreateItemWithUid(view);
        item.AddAttribute(ItemAttribute.Story);
        if (item.IsInInventory())
            view.Push();
        else
            references.AddToScene(view);
    }
}
