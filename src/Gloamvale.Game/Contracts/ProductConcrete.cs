using System.Globalization;
using System.Text.Json.Serialization;
using System.Text.RegularExpressions;
using Gloamvale.Game.Core.Time;

namespace Gloamvale.Game.Contracts;

/// <summary>Something that is sold: how it is paid, where it is offered, and what it grants.</summary>
public sealed partial class ProductConcrete
{
    public string id = "";
    public SaleType saleType;
    public int price; // Apples or gems.
    public int discount; // Percent.
    public List<string>? allowedCountries;
    public List<string>? deniedCountries;
    public List<string>? disableIfProductBought;
    public List<ProductPayout>? payouts;

    private Func<bool>? _isOwned;

    /// <summary>For a product that is sold for money, once the purchase service is up.</summary>
    [JsonIgnore]
    public StoreProduct? Product { get; set; }

    [JsonIgnore]
    public string? LastPurchaseReceipt { get; set; }

    public IReadOnlyList<ProductPayout> Payouts => payouts ?? [];

    public bool IsForRealMoney => saleType == SaleType.RealMoney;
    public bool IsForAds => saleType == SaleType.ForAds;
    public bool IsForRent => saleType == SaleType.Rent;
    public bool IsForVote => saleType == SaleType.Vote;

    /// <summary>Only what is sold once, for money, can be bought in this sense.</summary>
    public bool IsBought => Product is { Type: ProductType.NonConsumable } && _isOwned?.Invoke() == true;

    public void SetOwnedChecker(Func<bool> isOwned) => _isOwned = isOwned;

    public bool IsValid(ILocaleHolder locale)
    {
        if (saleType == SaleType.None || !Enum.IsDefined(saleType) || string.IsNullOrEmpty(id))
            return false;
        if (price < 0 || Payouts.Any(payout => payout.count < 0))
            return false;
        if ((IsForRealMoney || Product is not null) && Product is not { IsAvailable: true })
            return false;
        return (allowedCountries is null or [] || NamesThePlace(allowedCountries)) && !NamesThePlace(deniedCountries ?? []);

        bool NamesThePlace(List<string> places) =>
            places.Exists(place => place is not null && (place == locale.CountryCode || place == locale.ContinentName));
    }

    public decimal GetPrice() => Product?.Price ?? price;

    public string GetPriceString() => Product?.PriceText ?? price.ToString(CultureInfo.InvariantCulture);

    /// <summary>For a label, where no sign beside it says what is paid.</summary>
    public string GetPriceTag() => GetPriceString() + saleType.Sign();

    /// <summary>The price before the discount.</summary>
    public decimal GetOriginalPrice()
    {
        discount = Math.Clamp(discount, 0, 100);
        return discount is 0 or 100 ? GetPrice() : Math.Round(GetPrice() * 100 / (100 - discount), Product is null ? 0 : 2);
    }

    /// <summary>Written like the store's own price, with its currency sign and its separator.</summary>
    public string GetOriginalPriceString()
    {
        var number = GetOriginalPrice();
        return Product is not null && Amount().Match(Product.PriceText) is { Success: true } amount
            ? Product.PriceText.Replace(
                amount.Value, number.ToString("0.00", CultureInfo.InvariantCulture).Replace(".", amount.Groups[1].Value))
            : number.ToString(CultureInfo.InvariantCulture);
    }

    public bool HasPayout(PayoutId payoutId) => TryGetFirstPayout(payoutId, out _);

    public bool HasPayoutByName(PayoutId payoutId, string name) => Payouts.Any(payout => payout.id == payoutId && payout.name == name);

    public bool TryGetFirstPayout(PayoutId payoutId, out ProductPayout payout)
    {
        var index = payouts?.FindIndex(each => each.id == payoutId) ?? -1;
        payout = index < 0 ? default : Payouts[index];
        return index >= 0;
    }

    public IEnumerable<string> PayoutNames(PayoutId payoutId) =>
        Payouts.Where(payout => payout.id == payoutId).Select(payout => payout.name).OfType<string>();

    [GeneratedRegex(@"\d+([^\d])\d+")]
    private static partial Regex Amount();
}
