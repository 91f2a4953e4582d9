using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Quests.Catalogue;

/// <summary>The terms of a person's name and description, and the content keys of the large and the small portrait.</summary>
public readonly record struct NpcInfoData(
    NpcType npcType, string? titleKey, string? descriptionKey, string? fullSpriteName, string? shortSpriteName);

public sealed class NpcInfoDataList
{
    private const string Portraits = "Pictures/Portraits/";

    /// <summary>The cardboard town's journal has a portrait of its own for the neighbour, and for nobody else.</summary>
    public string NeighborPortrait { get; init; } = Portraits + nameof(NpcType.Neighbor);

    public NpcInfoData GetInfoByNpcType(NpcType type)
    {
        if (type == NpcType.None || !Enum.IsDefined(type))
            return default;

        var portrait = type == NpcType.Neighbor ? NeighborPortrait : Portraits + type;
        return new(type, $"PERSON_{type}", $"PERSON_{type}_TEXT", portrait, portrait);
    }
}
