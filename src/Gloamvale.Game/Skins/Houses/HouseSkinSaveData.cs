using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Skins.Houses;

public struct HouseSkinSaveData : IHasBookkeeping
{
    public string? equippedSkinId;
    public List<string>? boughSkinId; // An id comes twice when it was granted twice.
    public List<string>? seenSkinIds;
    public List<string>? notificationSeenSkinIds;
    public bool seenSKinsInitialized;
    public HouseSkinSourceOfReceiptSaveData[]? sourceOfReceiptSkins;
    public Dictionary<string, string?>? sourcesOfBoughtSkins; // Where older versions kept the houses and their first sources.

    public HouseSkinSourceOfReceiptSaveData GetSourceOfReceiptData(string houseSkinId) =>
        Array.Find(sourceOfReceiptSkins ??= [], entry => entry.id == houseSkinId);

    public void TryAddSourceOfReceipt(string houseSkinId, string source)
    {
        var entries = sourceOfReceiptSkins ??= [];
        var index = Array.FindIndex(entries, entry => entry.id == houseSkinId);
        if (index < 0)
            sourceOfReceiptSkins = [.. entries, new() { id = houseSkinId, sourceOfReceipt = [source] }];
        else if (entries[index].sourceOfReceipt?.Contains(source) != true)
            entries[index].sourceOfReceipt = [.. entries[index].sourceOfReceipt ?? [], source];
    }

    /// <summary>
    /// Which houses are owned, and which one is worn. It reads like a record of the older versions, which a device may have synced last.
    /// </summary>
    public readonly object? GetProgress()
    {
        var owned = sourcesOfBoughtSkins?.ToDictionary() ?? [];
        foreach (var id in (boughSkinId ?? []).Where(id => id != HouseSkinSavesHolder.SkinDefault))
            owned.TryAdd(id, FirstSourceOf(id));

        Dictionary<string, object?> progress = new() { [nameof(sourcesOfBoughtSkins)] = owned.Count > 0 ? owned : null };
        if (equippedSkinId is [_, ..] and not HouseSkinSavesHolder.SkinDefault)
            progress[nameof(equippedSkinId)] = equippedSkinId;
        return progress;
    }

    private readonly string? FirstSourceOf(string id)
    {
        var first = Array.Find(sourceOfReceiptSkins ?? [], entry => entry.id == id).sourceOfReceipt?.FirstOrDefault();
        return first == SkinsController.HasAlreadySource ? null : first;
    }
}

public struct HouseSkinSourceOfReceiptSaveData
{
    public string? id;
    public string[]? sourceOfReceipt;
}
