namespace Gloamvale.Game.Contracts.Analytics;

/// <summary>What was earned or spent. The names are reported as spelled here.</summary>
public enum ResourceCurrency
{
    Apples = 0,
    Batteries = 1,
    Gems = 2,
    BubbleTank = 3,
    CryoBattery = 4,
    FrozenApples = 5,
    ExplosiveApples = 6,
}
