namespace Gloamvale.Game.Contracts.Analytics;

/// <summary>Where a currency was earned or spent. The names are reported as spelled here.</summary>
public enum ResourceItemType
{
    Shop = 0,
    Play = 1,
    SpecialOffer = 2,
    Skinbox = 3,
    Time = 4,
    MainMenu = 5,
    PotionMaker = 6,
}
