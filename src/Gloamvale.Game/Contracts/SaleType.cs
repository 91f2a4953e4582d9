namespace Gloamvale.Game.Contracts;

public enum SaleType
{
    None = 0,
    Apples = 1,
    RealMoney = 2,
    ForAds = 3,
    Gems = 4,
    Rent = 5,
    Vote = 6,
}

public static class SaleTypeExtensions
{
    /// <summary>Follows a number in a text, and says what is paid. Money brings its own.</summary>
    public static string Sign(this SaleType saleType) => saleType switch
    {
        SaleType.Apples => "<sprite=0>",
        SaleType.Gems => "<sprite=1>",
        SaleType.ForAds => "<sprite=2>",
        _ => "",
    };
}
