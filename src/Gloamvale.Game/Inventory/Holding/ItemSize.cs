namespace Gloamvale.Game.Inventory.Holding;

/// <summary>Big and middle items are held with both hands, the others with the right.</summary>
public enum ItemSize
{
    None = 0,
    Big = 1,
    Middle = 2,
    Small = 3,
    Pistol = 4,
}
