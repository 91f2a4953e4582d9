namespace Gloamvale.Game.Contracts;

/// <summary>The only place that spells the ids, content keys, terms and prices of the city skins.</summary>
public static class IdParser
{
    private const string BundleProductPrefix = "city_skin_all_";

    /// <summary>The content key of an element: of its template and of its picture.</summary>
    public static string SpriteName(QuarterId quarter, CategoryId category, BundleId bundle) => $"Cs{bundle}-{quarter}{category}";

    /// <summary>The content key of a bundle's picture.</summary>
    public static string SpriteName(BundleId bundle) => $"Cs{bundle}";

    public static string ProductName(QuarterId quarter, CategoryId category, BundleId bundle) =>
        $"city_skin_{quarter}_{category}_{bundle}".ToLowerInvariant();

    public static string BundleProductName(BundleId bundle) => BundleProductPrefix + $"{bundle}".ToLowerInvariant();

    /// <summary>Reads <see cref="BundleProductName"/> back, in whatever case. Null for any other id.</summary>
    public static BundleId? BundleOf(string productId)
    {
        var name = productId.StartsWith(BundleProductPrefix, StringComparison.Ordinal) ? productId[BundleProductPrefix.Length..] : "";
        var bundle = Enum.GetValues<BundleId>().FirstOrDefault(each => name.Equals($"{each}", StringComparison.OrdinalIgnoreCase));
        return bundle == BundleId.None ? null : bundle;
    }

    public static string QuarterEquipTerm(QuarterId quarter) => "CITY_SKIN_" + $"{quarter}".ToUpperInvariant();

    public static string CategoryTerm(CategoryId category) => "CITY_SKIN_CATEGORY_" + $"{category}".ToUpperInvariant();

    /// <summary>The name of a bundle, and of each of its elements.</summary>
    public static string ElementTerm(BundleId bundle) => $"CITY_SKIN_{$"{bundle}".ToUpperInvariant()}_COLLECT";

    public static string ElementBtnTerm(bool interactable) => interactable ? "CITY_SKIN_BUTTON_SELECT" : "BUTTON_SELECTED";

    public static string SimplePriceText(ProductConcrete product) => product.GetPriceString() + SignOf(product);

    public static (string Original, string Price) DiscountedText(ProductConcrete product) =>
        (product.GetOriginalPriceString() + SignOf(product), SimplePriceText(product));

    private static string SignOf(ProductConcrete product) => product.saleType is SaleType.None or SaleType.Rent or SaleType.Vote
        ? throw new ArgumentOutOfRangeException(nameof(product), product.saleType, "No city skin is sold like this.")
        : product.saleType.Sign();
}
