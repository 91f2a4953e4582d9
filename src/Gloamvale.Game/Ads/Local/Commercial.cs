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
