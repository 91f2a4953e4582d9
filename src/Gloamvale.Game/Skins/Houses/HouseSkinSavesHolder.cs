using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Skins.City;

namespace Gloamvale.Game.Skins.Houses;

/// <summary>Knows which looks of the neighbour's house the player owns, and which one it has.</summary>
public sealed class HouseSkinSavesHolder : DataHolder<HouseSkinSaveData>
{
    public const string SkinDefault = "SKIN_DEFAULT";

    private readonly CitySkinDataHolder _town;
    private readonly Log _log;

    public HouseSkinSavesHolder(ILocalDataProvider files, IHoldersRegistry registry,
        CitySkinDataHolder town, Log log) : base(files, registry)
    {
        (_town, _log) = (town, log);
        TakeOverOlderRecord();
        AddDefaultSkin();
        InitializeSeenSkins();
    }

    public event Action? OnEquippedSkinUpdate;

    public string EquippedSkin => Data.equippedSkinId ?? SkinDefault;

    /// <summary>Then the next story level is the cardboard town. A mini-game from the menu plays in the real one all the same.</summary>
    public bool IsCardboardChosen => EquippedSkin == Const.SKIN_DEFAULT_minecraft;

    public IReadOnlyList<string> OwnedSkins => BoughtIds;

    private List<string> BoughtIds => Data.boughSkinId ??= [];

    public void SetEquippedSkin(string id)
    {
        if (EquippedSkin == id)
            return;

        // The real house follows the new choice as a whole when the level is entered. Under cardboard it keeps what it wears.
        if (id != Const.SKIN_DEFAULT_minecraft)
        {
            foreach (var (quarter, category) in _town.Data.Slots.Where(slot => slot.Quarter == QuarterId.Neighbor).ToList())
                _town.Data.Set(quarter, category, BundleId.None);
        }

        Data.equippedSkinId = id;
        _log.Raise(OnEquippedSkinUpdate);
    }

    public void UnlockSkin(string? skinId, string? source)
    {
        if (skinId is null)
            return;

        BoughtIds.Add(skinId);
        if (source is not null)
            Data.TryAddSourceOfReceipt(skinId, source);
    }

    public bool IsSkinBought(string? id) => id is not null && BoughtIds.Contains(id);

    /// <summary>Owning a look of the house includes its elements, which can also be put on one by one.</summary>
    public bool HasElement(string productId) => OwnedSkins.Any(id =>
        HouseSkinLoader.HouseSkinIds.TryGetValue(id, out var bundle) && ElementsOf(bundle).Contains(productId));

    /// <summary>Owning all elements of a look includes the look.</summary>
    public void UnlockCompleted(IReadOnlyCollection<string> elements)
    {
        foreach (var (id, bundle) in HouseSkinLoader.HouseSkinIds)
        {
            if (!IsSkinBought(id) && ElementsOf(bundle).All(elements.Contains))
                UnlockSkin(id, SkinsController.HasAlreadySource);
        }
    }

    public bool GetSeenState(string id) => Data.seenSkinIds?.Contains(id) ?? false;

    public bool GetNotificationSeenState(string id) => Data.notificationSeenSkinIds?.Contains(id) ?? false;

    public void SetSeenState(string id) => Data.seenSkinIds = Joined(Data.seenSkinIds, [id]);

    public void SetSeenSkins() => Data.seenSkinIds = Joined(Data.seenSkinIds, OwnedIds());

    public void SetSeenNotificationSkins() => Data.notificationSeenSkinIds = Joined(Data.notificationSeenSkinIds, OwnedIds());

    protected override HouseSkinSaveData CreateDefault() => new()
    {
        equippedSkinId = SkinDefault,
        boughSkinId = [SkinDefault],
        sourceOfReceiptSkins = [new() { id = SkinDefault, sourceOfReceipt = [SkinsController.HasAlreadySource] }],
    };

    private static IEnumerable<string> ElementsOf(BundleId bundle) =>
        from category in Enum.GetValues<CategoryId>()
        where category != CategoryId.None
        select IdParser.ProductName(QuarterId.Neighbor, category, bundle);

    private static List<string> Joined(List<string>? ids, IEnumerable<string> more) => [.. (ids ?? []).Union(more)];

    private IEnumerable<string> OwnedIds() => [.. BoughtIds, EquippedSkin, SkinDefault];

    private void TakeOverOlderRecord()
    {
        foreach (var (id, source) in Data.sourcesOfBoughtSkins ?? [])
        {
            if (!IsSkinBought(id))
                UnlockSkin(id, source);
        }

        Data.sourcesOfBoughtSkins = null;
        if (string.IsNullOrEmpty(Data.equippedSkinId))
            Data.equippedSkinId = SkinDefault;
    }

    private void AddDefaultSkin()
    {
        if (!IsSkinBought(SkinDefault))
            BoughtIds.Add(SkinDefault);
        Data.TryAddSourceOfReceipt(SkinDefault, SkinsController.HasAlreadySource);
    }

    // Only what is obtained from now on is marked as new.
    private void InitializeSeenSkins()
    {
        if (Data.seenSKinsInitialized)
            return;

        Data.seenSKinsInitialized = true;
        SetSeenSkins();
        SetSeenNotificationSkins();
    }
}
