namespace Gloamvale.Game.Contracts;

// The names of these values are spelled into content keys, product ids and terms.

public enum QuarterId
{
    None = 0,
    Neighbor = 100,
    BoyHome = 200,
    Piter = 300,
    Agata = 400,
    Shop = 500,
    PetShop = 600,
    Bank = 700,
    Mary = 800,
    ServiceStation = 900,
    Cafe = 1000,
    PoliceStation = 1100,
}

public enum CategoryId
{
    None = 0,
    Building = 100,
    Territory = 200,
    Decor = 300,
}

public enum BundleId
{
    None = 0,
    Default = 100,
    Gingerbread = 200,
    Rework = 300,
    Colors1 = 400,
    Circus = 500,
    Summer = 600,
    Winter = 700,
    Chinese = 800,
    Ester = 900,
    Spring = 1000,
    Indian = 1100,
}
