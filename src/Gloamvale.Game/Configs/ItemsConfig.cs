using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Configs;

public struct ItemsConfig
{
    public bool correctParseMarker;
    public ItemConf[]? items;
}

/// <summary>One kind of item. Name and description are terms.</summary>
public struct ItemConf
{
    public string? name;
    public string? description;
    public ItemType type;
    public ItemAttribute[]? attributes;
    public int stackableCount;
    public string? additionalData; // JSON that every new item starts with.

    public readonly bool IsCollectable => stackableCount > 1;
}
