namespace Gloamvale.Game.Contracts;

/// <summary>The areas of the inventory. The number is also the grid row of the area's cells.</summary>
public enum InventoryType
{
    Belt = 10,
    Backpack = 20,
    Chest = 30,
    Pantry = 40,
}
