/*
 * Keeps the saved side of skins: their states, the boxes still to open, what was drawn from them
 * and what the player has seen. SkinsController reads the states when it loads and hands them back
 * through SetSkinsContainers after changes. Lists can be null in the save, and the readers here
 * take that as empty.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Skins;

public struct SkinsData : IHasBookkeeping
{
    public List<SkinContainer>? skinContainers;
    public int skinboxesNeedToOpen; // The neighbour's.
    public Dictionary<NpcType, int>? otherSkinboxesNeedToOpen;
    public List<string>? drawnSkinIds; // Out of their boxes, and neither unlocked nor sold yet.
    public List<string>? seenSkinIds;
    public List<string>? notificationSeenSkinIds;
    public bool seenSkinsInitialized;

    /// <summary>A start writes an entry for every skin, and gives the default ones a source.</summary>
    public readonly object? GetProgress() => new SkinsData
    {
        skinContainers = [.. (skinContainers ?? []).Where(IsWon).Select(entry => entry with { sourceOfReceipt = null })],
        skinboxesNeedToOpen = skinboxesNeedToOpen,
        otherSkinboxesNeedToOpen = otherSkinboxesNeedToOpen,
        drawnSkinIds = drawnSkinIds ?? [],
    };

    /// <summary>
    /// A default costume is left out even when worn, because SkinsController marks it SELECTED on a
    /// fresh save, where nothing has been won.
    /// </summary>
    private static bool IsWon(SkinContainer entry) =>
        entry.state != SkinState.LOCKED && entry.id is not (Const.SKIN_NEIGHBOUR_DEFAULT or Const.SKIN_POLICEMAN_DEFAULT);

    public struct SkinContainer
    {
        public string? id;
        public SkinState state;
        public string[]? sourceOfReceipt;
    }
}

public sealed class SkinsDataHolder : DataHolder<SkinsData>
{
    private readonly IReadOnlyList<SkinsControllerData> _characters;

    public SkinsDataHolder(ILocalDataProvider files, IHoldersRegistry registry, IReadOnlyList<SkinsControllerData> characters)
        : base(files, registry)
    {
        // Has to come before the calls below, since OwnedIds walks it.
        _characters = characters;
        if (Data.seenSkinsInitialized)
            return;

        // Only what is obtained from now on is marked as new.
        Data.seenSkinsInitialized = true;
        SetSeenSkins();
        SetSeenNotificationSkins();
    }

    /// <summary>
    /// Hands out the saved list itself, so a caller's Add or Remove changes the save. An id stands
    /// in it twice when it was drawn twice, and Remove takes out one.
    /// </summary>
    public List<string> DrawnSkinIds => Data.drawnSkinIds ??= [];

    /// <summary>
    /// Copies the states, so a later change to a skin is saved only by another call.
    /// </summary>
    public void SetSkinsContainers(IEnumerable<Skin> skins) => Data.skinContainers =
        [.. skins.Select(skin => new SkinsData.SkinContainer { id = skin.Id, state = skin.State, sourceOfReceipt = skin.SourceOfReceipt })];

    public int GetBoxCount(NpcType type) =>
        type == NpcType.Neighbor ? Data.skinboxesNeedToOpen : Data.otherSkinboxesNeedToOpen?.GetValueOrDefault(type) ?? 0;

    public void AddBoxes(NpcType type, int amount)
    {
        // The sum is made as a long, so a large gift stops at int.MaxValue instead of wrapping,
        // and 0 boxes with an amount of -1 stay 0.
        var count = (int)Math.Clamp((long)GetBoxCount(type) + amount, 0, int.MaxValue);
        if (type == NpcType.Neighbor)
            Data.skinboxesNeedToOpen = count;
        else
            (Data.otherSkinboxesNeedToOpen ??= [])[type] = count;
    }

    public bool GetSeenState(string id) => Data.seenSkinIds?.Contains(id) ?? false;

    public bool GetNotificationSeenState(string id) => Data.notificationSeenSkinIds?.Contains(id) ?? false;

    public void SetSeenState(string id) => Data.seenSkinIds = Joined(Data.seenSkinIds, [id]);

    public void SetSeenSkins() => Data.seenSkinIds = Joined(Data.seenSkinIds, OwnedIds());

    public void SetSeenNotificationSkins() => Data.notificationSeenSkinIds = Joined(Data.notificationSeenSkinIds, OwnedIds());

    private static List<string> Joined(List<string>? ids, IEnumerable<string> more) => [.. (ids ?? []).Union(more)];

    private IEnumerable<string> OwnedIds() => _characters.SelectMany(character => character.Skins).Where(IsOwned).Select(skin => skin.Id);

    /// <summary>
    /// Asks the save and not Skin.State, which SkinsController sets only after it has been given
    /// this holder. Without a match Find returns an entry with a null id, and then the rarity
    /// decides.
    /// </summary>
    private bool IsOwned(Skin skin) => Data.skinContainers?.Find(entry => entry.id == skin.Id) is { id: not null } saved
        ? saved.state != SkinState.LOCKED
        : skin.Rarity == SkinRarity.DEFAULT;
}
