using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Quests.Catalogue;

/// <summary>The terms of a person's name and description, and the content keys of his large and his small portrait.</summary>
public readonly record struct NpcInfoData(
    NpcType npcType, string? titleKey, string? descriptionKey, string? fullSpriteName, string? shortSpriteName);

public sealed class NpcInfoDataList
{
    private const string Portraits = "Pictures/Portraits/";

    /// <summary>He is the only one who wears something else in the cardboard town's journal.</summary>
    public string NeighborPortrait { get; init; } = Portraits + nameof(NpcType.Neighbor);

    public NpcInfoData GetInfoByNpcType(NpcType type)
    {
        if (type == NpcType.None || !Enum.IsDefined(type))
            return default;

        var portrait = type == NpcType.Neighbor ? NeighborPortrait : Portraits + type;
        return new(type, $"PERSON_{type}", $"PERSON_{type}_TEXT", portrait, portrait);
    }
}
