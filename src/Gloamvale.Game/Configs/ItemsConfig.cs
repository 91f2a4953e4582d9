using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Configs;

public struct ItemsConfig
{
    public bool correctParseMarker;
    public ItemConf[]? items;

    /// <summary>The empty entry for a kind that has none.</summary>
    public readonly ItemConf GetConfByItemType(ItemType type)
    {
        foreach (var conf in items ?? [])
        {
            if (conf.type == type)
                return conf;
        }

        return default;
    }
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
