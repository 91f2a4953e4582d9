using Gloamvale.Game.Contracts;
using Gloamvale.Game.Skins.City;

namespace Gloamvale.Game.Ui.Town;

/// <summary>Puts on all that the player has of a bundle, wherever it is offered.</summary>
public sealed class BundleDresser(CitySkinDataHolder town, CitySkinProductHolder products, CitySkinFacade facade)
{
    public IEnumerable<ElementData> ElementsOf(BundleId bundle) =>
        from quarter in town.Config1.quarters ?? []
        from category in quarter.categories ?? []
        where category.bundleIds?.Contains(bundle) == true && town.Data.Slots.Contains((quarter.quarterId, category.categoryId))
        select new ElementData(quarter.quarterId, category.categoryId, bundle);

    public bool IsOwned(ElementData element) => element.BundleId == BundleId.Default || products.IsBought(element.ProductName);

    /// <summary>Each element was bought by itself, or all of them together.</summary>
    public bool IsOwned(BundleId bundle) =>
        products.IsBought(IdParser.BundleProductName(bundle)) || (ElementsOf(bundle).Any() && ElementsOf(bundle).All(IsOwned));

    /// <summary>Whether <see cref="PutOn"/> would change anything.</summary>
    public bool CanPutOn(BundleId bundle) => NotWorn(bundle).Any();

    public void PutOn(BundleId bundle)
    {
        foreach (var element in NotWorn(bundle).ToList())
            facade.Set(element.QuarterId, element.CategoryId, bundle);
    }

    private IEnumerable<ElementData> NotWorn(BundleId bundle) => ElementsOf(bundle)
        .Where(element => IsOwned(element) && town.Data.BundleOf(element.QuarterId, element.CategoryId) != bundle);
}
