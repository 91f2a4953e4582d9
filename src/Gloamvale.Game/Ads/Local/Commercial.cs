using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ads.Local;

/// <summary>A spoof for one of the town's shops: a question, an answer, and the shop's name with its small print.</summary>
/// <param name="Pictures">One content key for each of the three scenes.</param>
public sealed record Commercial(string Name, Color Color, params string[] Pictures)
{
    public static readonly IReadOnlyList<Commercial> All =
    [
        new("PETS", Color.Hex(0x2E9C96), "Pictures/Shop/Cheese", "Pictures/Shop/PiranhaBucket", "Pictures/Shop/FishNet"),
        new("STORE", Color.Hex(0xD9772B), "Pictures/Shop/ToyDuck", "Pictures/Shop/KingToyDuck", "Pictures/Portraits/MrCao"),
        new("GARAGE", Color.Hex(0x4A6FD0), "Pictures/Shop/Gear", "Pictures/Shop/Wrench", "Pictures/Shop/FuelTank"),
        new("BANK", Color.Hex(0x8A4FB0), "Pictures/Shop/apples_small", "Pictures/Shop/apples_big", "Pictures/Shop/GoldKey"),
        new("FARM", Color.Hex(0x6E9A35), "Pictures/Items/Apple", "Pictures/Items/Pumpkin", "Pictures/Portraits/Peter"),
        new("CATS", Color.Hex(0x5C6B8A), "Pictures/Items/AgathaMemoryChip", "Pictures/Items/AgathaFuelCan", "Pictures/Portraits/Agatha"),
        new("CAFE", Color.Hex(0xC25B4A), "Pictures/Items/Pot", "Pictures/Items/CompactDisc", "Pictures/Portraits/Brancy"),
        new("POLICE", Color.Hex(0x31508F), "Pictures/Items/Butterfly", "Pictures/Items/Bomb", "Pictures/Skins/PolicemanDefault"),
        new("WASH", Color.Hex(0x3A9CC4), "Pictures/Items/BucketOfWater", "Pictures/Items/BodyScarecrow", "Pictures/Items/ToyDuck"),
        new("GOAWAY", Color.Hex(0x7A5648), "Pictures/Items/FlowerTrap", "Pictures/Items/Saw", "Pictures/Portraits/Neighbor"),
    ];

    public string Jingle => $"event:/Ads/{Name}";

    /// <summary>The terms of the scenes. The last is the shop's name.</summary>
    public string[] Lines => [$"AD_{Name}_QUESTION", $"AD_{Name}_ANSWER", $"AD_{Name}_SHOP"];

    public string Slogan => $"AD_{Name}_SLOGAN";

    public string SmallPrint => $"AD_{Name}_SMALL_PRINT";

    public Artwork PictureOf(int scene, ContentCatalog content) =>
        content.Has<Picture>(Pictures[scene]) && content.Get<Picture>(Pictures[scene]) is { } picture
            ? new PictureArtwork(picture)
            : Icons.GoldStar;
}
