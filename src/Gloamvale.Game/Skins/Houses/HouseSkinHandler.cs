/*
 * Waits in the background until the store is ready, then goes through the owned houses once and
 * adds the bought products that pay them out as their sources. A source that is already noted
 * isn't added again, so a repeated run changes nothing.
 */
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Skins.Houses;

/// <summary>Notes with every owned house the products that it came with, as soon as the store can tell.</summary>
public sealed class HouseSkinHandler(HouseSkinSavesHolder houses, IStoreProvider store, Runtime runtime) : IInitializable
{
    public void Initialize() => CheckSourceOfReceiptSkin().Forget(runtime.Log);

    private async Task CheckSourceOfReceiptSkin()
    {
        await runtime.Scheduler.Until(() => store.IsInit);
        foreach (var id in houses.OwnedSkins.Distinct().ToList())
            AddSources(id);
    }

    private void AddSources(string id)
    {
        var products = store.GetProducts(product => product.HasPayoutByName(PayoutId.HouseSkin, id)
            || product.HasPayout(PayoutId.GoldenVexelPass)).ToList();
        foreach (var product in products.Where(product => product.IsBought))
            houses.Data.TryAddSourceOfReceipt(id, product.id);
        // For a house that no product brings. Where products exist but none is bought, nothing is
        // noted.
        if (products is [] && houses.Data.GetSourceOfReceiptData(id).sourceOfReceipt is null or [])
            houses.Data.TryAddSourceOfReceipt(id, SkinsController.HasAlreadySource);
    }
}
