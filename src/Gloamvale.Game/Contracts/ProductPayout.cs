namespace Gloamvale.Game.Contracts;

/// <summary>One thing that a purchase or a reward grants.</summary>
public record struct ProductPayout
{
    public PayoutId id;
    public string? name; // Which skin or slot pack or item kind.
    public int count;
    public string? view; // The pooled view that shows it (empty: the usual one).
}

public enum PayoutId
{
    None = 0,
    GoldenApple = 100,
    DisableAds = 200,
    NeighborSkinBox = 300,
    Skin = 350,
    BackPackSlot = 400,
    BackPackItem = 500,
    PremiumDay = 600,
    HouseSkin = 800,
    CitySkinBundle = 900,
    CitySkinElement = 950,
    GhostMode = 1000,
    PolicemanSkinBox = 1050,
    GoldenVexelPass = 2000,
}
