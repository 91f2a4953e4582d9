using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;

namespace Gloamvale.Game.Skins;

/// <summary>Knows which skins the player owns and which ones the characters wear. It is ready as soon as it is made.</summary>
public partial class SkinsController : IDisposable
{
    public const string SkinBoxSource = "SkinBoxSource";
    public const string HasAlreadySource = "HasAlreadySource";

    private readonly IReadOnlyList<SkinsControllerData> _characters;
    private readonly SkinsDataHolder _saves;
    private readonly SkinsCollectionsHolder _collections;
    private readonly SkinboxOpenController _drops;
    private readonly IApplesHolder _apples;
    private readonly AnalyticProvider _analytics;
    private readonly Log _log;
    private readonly Dictionary<NpcType, Action<Skin>?> _subscribers = [];

    public SkinsController(
        IReadOnlyList<SkinsControllerData> characters, SkinsDataHolder saves, SkinsCollectionsHolder collections,
        SkinboxOpenController drops, IApplesHolder apples, AnalyticProvider analytics, Log log)
    {
        _characters = characters;
        _saves = saves;
        _collections = collections;
        _drops = drops;
        (_apples, _analytics, _log) = (apples, analytics, log);
        Load();
        SettleWhatTheLastRunDrew();
        drops.OnSkinboxOpened += HandleSkinboxOpen;
    }

    public event Action<Skin>? OnSkinUnlocked;
    public event Action? OnEquippedSkinUpdate;

    /// <summary>False where the characters don't wear the player's choice: none is offered there to be put on.</summary>
    public virtual bool IsChoiceWorn => true;

    private IEnumerable<Skin> AllSkins => _characters.SelectMany(character => character.Skins);

    public SkinsControllerData GetSkinsControllerDataByNpcType(NpcType type) => _characters.First(each => each.NpcType == type);

    public SkinsControllerData? GetSkinsControllerDataBySkin(string? skinId) =>
        _characters.FirstOrDefault(character => character.Skins.Any(skin => skin.Id == skinId));

    public Skin? GetSkin(string? skinId) => AllSkins.FirstOrDefault(skin => skin.Id == skinId);

    public List<Skin> GetAllSkinsList(bool includeHidden) =>
        _collections.AllSkins.FindAll(skin => includeHidden || !skin.IsHiddenInCatalog);

    public List<Skin> GetUnlockedSkins(NpcType type) => [.. SkinsOf(type).Where(skin => skin.IsUnlocked && !skin.IsHiddenInCatalog)];

    public Skin GetDefaultSkin(NpcType type) => GetSkinsControllerDataByNpcType(type).DefaultSkin;

    public virtual Skin GetSelectedSkin(NpcType type)
    {
        if (SkinsOf(type).FirstOrDefault(skin => skin.IsSelected) is { } worn)
            return worn;

        var usual = GetDefaultSkin(type);
        usual.State = SkinState.SELECTED;
        _log.Raise(_subscribers.GetValueOrDefault(type), usual);
        return usual;
    }

    /// <summary>False also for an id that names no skin.</summary>
    public bool IsSkinLocked(string? skinId) => GetSkin(skinId) is { IsUnlocked: false };

    /// <summary>Does nothing for a skin that is owned or unknown.</summary>
    public void UnlockSkin(string? skinId, string? source)
    {
        if (GetSkin(skinId) is not { IsUnlocked: false } skin)
            return;

        skin.State = SkinState.UNLOCKED;
        skin.TryAddSourceOfReceipt(source);
        Store();
        _log.Raise(OnSkinUnlocked, skin);
    }

    /// <summary>
    /// Puts a skin on, or the character's default if it is locked or another character's. Where the choice isn't worn, it is only stored.
    /// </summary>
    public void EquipSkin(NpcType type, Skin skin)
    {
        var worn = skin.IsUnlocked && SkinsOf(type).Contains(skin) ? skin : GetDefaultSkin(type);
        foreach (var owned in SkinsOf(type).Where(each => each.IsUnlocked))
            owned.State = SkinState.UNLOCKED;
        worn.State = SkinState.SELECTED;
        Store();

        _log.Raise(_subscribers.GetValueOrDefault(type), GetSelectedSkin(type));
        var collection = _collections.GetCollectionByNpcType(type).GetSkinCollection(worn);
        _analytics.GetEvent<ISkinSelectDesignAe>().Publish(collection, worn.Tier, worn.Id);
        _log.Raise(OnEquippedSkinUpdate);
    }

    /// <summary>The callback hears of every skin that the character puts on from now on.</summary>
    public void SubscribeOnSkinSelect(NpcType type, Action<Skin> callback) =>
        _subscribers[type] = _subscribers.GetValueOrDefault(type) + callback;

    public void UnSubscribeOnSkinSelect(NpcType type, Action<Skin> callback) =>
        _subscribers[type] = _subscribers.GetValueOrDefault(type) - callback;

    /// <summary>Unlocks what the store reports as bought, and notes with every owned skin the products that hold it.</summary>
    public void CompleteFromStore(IStoreProvider store)
    {
        foreach (var id in store.GetProducts(product => product.IsBought).SelectMany(product => product.PayoutNames(PayoutId.Skin)))
            UnlockSkin(id, id);

        foreach (var skin in AllSkins.Where(skin => skin.IsUnlocked))
        {
            var sources = skin.SourceOfReceipt is [] ? [HasAlreadySource] : ProductsWith(skin).ToArray();
            Array.ForEach(sources, skin.TryAddSourceOfReceipt);
        }
        Store();

        IEnumerable<string> ProductsWith(Skin skin) => store
            .GetProducts(product => product.HasPayoutByName(PayoutId.Skin, skin.Id) || product.HasPayout(PayoutId.GoldenVexelPass))
            .Where(product => !product.IsForRealMoney || product.IsBought)
            .Select(product => product.id);
    }

    public virtual void Dispose() => _drops.OnSkinboxOpened -= HandleSkinboxOpen;

    private IReadOnlyList<Skin> SkinsOf(NpcType type) => GetSkinsControllerDataByNpcType(type).Skins;

    private void Load()
    {
        foreach (var skin in AllSkins)
            skin.State = skin.Rarity == SkinRarity.DEFAULT ? SkinState.SELECTED : SkinState.LOCKED;

        foreach (var entry in _saves.Data.skinContainers ?? [])
        {
            if (GetSkin(entry.id) is { } skin)
                (skin.State, skin.SourceOfReceipt) = (entry.state, entry.sourceOfReceipt ?? []);
            else
                _log.Error("Cannot load skin: " + entry.id);
        }
        Store();
    }

    // Not written at once: what was paid for a skin and the skin itself reach the disk together.
    private void Store() => _saves.SetSkinsContainers(AllSkins);
}
