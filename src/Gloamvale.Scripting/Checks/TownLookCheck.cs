/*
 * Walks each quarter, category and bundle on offer and asks LacksOf what the look is missing.
 * Picture and ornaments are found by the sprite key, the price by the product name, so both names
 * must be built from the same three ids. One look can yield several complaints.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Config;
using Gloamvale.Game.Skins.City;

namespace Gloamvale.Scripting.Checks;

/// <summary>Every look that a quarter of the town is offered has been made, photographed and priced.</summary>
public sealed class TownLookCheck : IContentCheck
{
    public IEnumerable<string> InGame(Runtime runtime)
    {
        var records = new ConfigHolderBase(runtime);
        if (!records.Get(out CitySkinConfig offered) || !records.Get(out ProductCatalogConcreteV2 catalogue))
            return [];

        // Without a product list the set is empty, and each look but the default ones is reported
        // as having no price.
        var sold = catalogue.products?.Select(product => product.id).ToHashSet() ?? [];
        return
            from quarter in offered.quarters ?? []
            from category in quarter.categories ?? []
            from bundle in category.bundleIds ?? []
            let key = IdParser.SpriteName(quarter.quarterId, category.categoryId, bundle)
            from lack in LacksOf(key, bundle, IdParser.ProductName(quarter.quarterId, category.categoryId, bundle))
            select $"The town's look \"{key}\" has no {lack}.";

        IEnumerable<string> LacksOf(string key, BundleId bundle, string product)
        {
            if (!runtime.Content.Has<Picture>($"Pictures/CitySkins/{key}"))
                yield return "picture";
            // The default look needs only its picture, so this has to stay below the picture check
            // and above the other two.
            if (bundle == BundleId.Default)
                yield break;
            if (CityElement.FindLook(runtime.Content, bundle, key)?.Mesh is null)
                yield return "ornaments";
            if (!sold.Contains(product))
                yield return "price";
        }
    }
}
