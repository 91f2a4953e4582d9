namespace Gloamvale.Game.Inventory.Items;

// What some kinds remember. Saves and the items' configuration hold these as JSON.
public struct GunAdditionalData
{
    public int shotsLeft;
}

public struct TrapAdditionalData
{
    public bool isDischarged;
}

public struct AlienKeyAdditionalData
{
    public bool isActivated;
}

public struct EnergyCellAdditionalData
{
    public int cellIndex; // Not read.
    public bool isCollected; // Not read.
}

public struct SkinBoxAdditionalData
{
    public string[]? skins; // Not read.
}

public struct AlienParcelItemAdditionalData
{
    public AlienParcelReceiver sender; // Not read.
    public AlienParcelReceiver receiver; // Not read.
}

public enum AlienParcelReceiver
{
    Mary = 0,
    Peter = 1,
    Agatha = 2,
    Brancy = 3,
    MrCao = 4,
    Neighbor = 5,
    Kid = 6,
}
