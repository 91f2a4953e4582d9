using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Skins;

public readonly record struct SkinsCollection(string EventName, IReadOnlyList<Skin> Skins);

/// <summary>One character's skins, grouped as boxes and catalogues offer them. A skin may stand in several groups.</summary>
public sealed class SkinsCollections(NpcType npcType, params SkinsCollection[] collections)
{
    public const string DefaultName = "Default";

    public NpcType NpcType => npcType;

    public List<Skin> GetAllSkins() => [.. collections.SelectMany(collection => collection.Skins).Distinct()];

    public string GetSkinCollection(Skin skin) =>
        collections.Where(each => each.Skins.Contains(skin)).Select(each => each.EventName).FirstOrDefault(DefaultName);

    /// <summary>
    /// What a box draws from, each skin with its collection. When the names give nothing, it is the default one; and only if that
    /// holds nothing for boxes either, all of it.
    /// </summary>
    public OrderedDictionary<Skin, string> GetAllSkinsByCollections(IEnumerable<string> names, string? excluded, bool includeHidden)
    {
        var tolerated = includeHidden ? SkinsAttributes.HiddenInCatalog : SkinsAttributes.None;
        OrderedDictionary<Skin, string> pool = [];
        foreach (var name in names.Where(name => name != excluded))
            Add(name, tolerated);
        if (!pool.Keys.Any(IsDrawn))
            Add(DefaultName, tolerated);
        if (!pool.Keys.Any(IsDrawn))
            Add(DefaultName, (SkinsAttributes)~0);
        return pool;

        void Add(string name, SkinsAttributes accepted)
        {
            foreach (var skin in Find(name)?.Skins.Where(skin => (skin.Attributes & ~accepted) == 0) ?? [])
                pool.TryAdd(skin, name);
        }

        static bool IsDrawn(Skin skin) => skin.Rarity != SkinRarity.DEFAULT;
    }

    private SkinsCollection? Find(string name) =>
        Array.FindIndex(collections, each => each.EventName == name) is >= 0 and var index ? collections[index] : null;
}

public sealed class SkinsCollectionsHolder(IReadOnlyList<SkinsCollections> collections)
{
    public List<Skin> AllSkins => [.. collections.SelectMany(character => character.GetAllSkins())];

    public SkinsCollections GetCollectionByNpcType(NpcType type) => collections.First(character => character.NpcType == type);
}
