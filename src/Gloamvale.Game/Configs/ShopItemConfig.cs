using System.Text.Json.Serialization;
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Configs;

/// <summary>How a product is shown. What is left empty is derived from the product.</summary>
public sealed class ShopItemConfig
{
    public string? id;
    public string? storeId;
    public ProductAttribute[]? attributes;
    public string? title;
    public ProductContent view;
    public ProductImage background;
    public ProductContent button;
    public ProductContentContainer[]? contents;
    public string? relatedStoreItemId; // Whose buy rules hold for an item that sells nothing itself.

    /// <summary>The catalogue's product of its store id, once the shops' holder has bound it.</summary>
    [JsonIgnore]
    public ProductConcrete? ProductConcrete { get; set; }
}

public struct ProductContentContainer
{
    public ProductContentType type;
    public ProductContent data;
}

public struct ProductContent
{
    public string? view;
    public bool setPos;
    public float offsetY;
    public float offsetX;
    public float scale; // 0 means 1.
    public string? data;
}

public struct ProductImage
{
    public string? sprite;
    public float offsetX;
    public float offsetY;
    public float scale;
}

public enum ProductAttribute
{
    None = 0,
    BigIcon = 10,
    Sale = 20,
    TutorialItem = 30,
    NotEnoughtApples = 40,
    Offer = 50,
}

public enum ProductContentType
{
    Timer = 10,
    SpecialLabel = 20,
    InfoButtonSkins = 30,
    NeighborSkin = 40,
    Text = 50,
    Discount = 60,
    Image = 70,
    RedirectButton = 80,
}
