namespace Gloamvale.Game.Inventory;

/// <summary>Adds bought slot packs strictly in their order, since the backpack finds a pack's cells by their place.</summary>
public sealed class BackPackSlotResolver(InventoryHandler inventory, InventoryDataHolder saved, Runtime runtime)
{
    public void AddSlot(BackpackSlotProductId pack) => AddInTurn(pack).Forget(runtime.Log);

    private async Task AddInTurn(BackpackSlotProductId pack)
    {
        foreach (var lower in InventoryHandler.BackpackSlotProductIds.Where(each => each < pack))
            await runtime.Scheduler.Until(() => saved.HasSlot(lower));
        await inventory.AddSlot(pack);
    }
}
