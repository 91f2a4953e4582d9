using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Quests.Catalogue;

/// <summary>The terms of a person's name and description, and the content keys of his large and his small portrait.</summary>
public readonly record struct NpcInfoData(
    NpcType npcType, string? titleKey, string? descriptionKey, string? fullSpriteName, string? shortSpriteName);

public sealed class NpcInfoDataList
{
    public NpcInfoData GetInfoByNpcType(NpcType type) => type == NpcType.None || !Enum.IsDefined(type)
        ? default
        : new(type, $"PERSON_{type}", $"PERSON_{type}_TEXT", $"Pictures/Portraits/{type}", $"Pictures/Portraits/{type}");
}
