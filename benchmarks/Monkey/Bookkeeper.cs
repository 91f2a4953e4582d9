using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Rewards;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Weapons;
using Gloamvale.Scripting;
using Gloamvale.Scripting.Solving;
using TaskStatus = Gloamvale.Game.Quests.TaskStatus;

namespace Gloamvale.Benchmarks.Monkey;

/// <summary>
/// Follows every unit and every apple from frame to frame, and from one run of the game to the next. Whatever comes or goes
/// needs a reason.
/// </summary>
public sealed class Bookkeeper(Action<string> complain) : IQuestDataObserver<ProgressData>
{
    private readonly Dictionary<DifficultyMode, Dictionary<string, Unit>> _owned = [];
    private readonly HashSet<string> _pickedUp = [];
    private readonly HashSet<string> _putDown = [];
    private Runtime _runtime = null!;
    private ItemsReferencesMediator? _references;
    private HashSet<string> _ghosts = [];
    private double _nextLook;
    private int? _apples;
    private int _paidOut;
    private bool _hasQuestActed;
    private bool _wasArmed;
    private bool _isChanged;

    private ItemsHolder Items => _runtime.Project.Resolve<ItemsHolder>();

    public void Watch(Runtime runtime)
    {
        (_runtime, _isChanged, _nextLook) = (runtime, true, 0);
        var apples = runtime.Need<IApplesHolder>();
        apples.OnApplesAdd += count => _apples += count;
        apples.OnApplesReduce += count => _apples -= count;
        Items.OnCountEvent += _ => _isChanged = true;
        Items.OnMoveEvent += _ => _isChanged = true;
        runtime.Need<IInventoryProvider>().PayoutItemEvent += _ => _paidOut++;
        runtime.Need<QuestProgressHolder>().Attach(this);
        _hasQuestActed = false;
    }

    public void Update(int questId, ProgressData data) => _hasQuestActed = true;

    public void AfterFrame()
    {
        if (_runtime.Find<PlayerControllerNew>()?.ItemsReferencesMediator is { } references && references != _references)
            (_references = references).OnPickUpItem += view => _pickedUp.Add(view.Uid);

        var isArmed = _runtime.ItemInHands?.Get<Armament>() is not null;
        if (_isChanged && _runtime.Need<IInventoryProvider>().IsInit && _runtime.Need<InventoryDataHolder>().LiveStore is { } store)
        {
            Compare(store, isArmed || _wasArmed);
            _isChanged = false;
        }

        (_paidOut, _hasQuestActed, _wasArmed) = (0, false, isArmed);
        _pickedUp.Clear();
    }

    /// <summary>Checks what would take too long in every frame.</summary>
    public void AfterMove()
    {
        var apples = _runtime.Need<IApplesHolder>().GetGoldenApplesCount();
        if (apples != (_apples ?? apples))
            complain($"He has {apples} apples, and by what he got and paid it would be {_apples}.");
        _apples = apples;

        var rewarded = _runtime.Need<QuestRewardStatusHolder>().Collected;
        if (rewarded.Distinct().Count() != rewarded.Count)
            complain($"A reward was paid twice: {string.Join(", ", rewarded)}.");

        // A thing that is being taken still lies in the level for a moment, so that only one found there twice is a fault.
        if (_runtime.Clock.Time < _nextLook)
            return;
        var held = _runtime.ItemInHands;
        var views = _runtime.Scenes.Active.GetAll<BackpackItem>().FindAll(view => view.Object.IsActiveInHierarchy && view.Uid != "");
        var ghosts = views.Where(view => view.Object != held && !view.IsInHands && Items.IsInInventory(view.ItemType, view.Uid))
            .Concat(views.GroupBy(view => (view.ItemType, view.Uid)).SelectMany(twins => twins.Skip(1)))
            .Select(view => $"{view.ItemType} {view.Uid}").ToHashSet();
        foreach (var ghost in ghosts.Intersect(_ghosts))
            complain($"{ghost} lies in the level, and is somewhere else as well.");
        (_ghosts, _nextLook) = (ghosts, _runtime.Clock.Time + 3);
    }

    private void Compare(DifficultyMode store, bool isArmed)
    {
        var stacks = Items.GetItems(item => item.IsInInventory());
        Dictionary<string, Unit> now = [];
        foreach (var (uid, unit) in stacks.SelectMany(stack => stack.ToContainer() is var saved
            ? saved.uid.Select(uid => (uid, new Unit(saved.type, saved.attributes))) : []))
        {
            if (!now.TryAdd(uid, unit))
                complain($"{unit.Kind} {uid} is in two cells.");
        }

        if (stacks.DistinctBy(stack => stack.Coord).Count() < stacks.Count)
            complain("Two stacks share a cell.");

        var before = _owned.GetValueOrDefault(store) ?? now;
        foreach (var (uid, unit) in before.Where(each => !now.ContainsKey(each.Key)))
        {
            var isPutDown = Items.GetItemByUid(uid, unit.Kind) is not null;
            if (isPutDown)
                _putDown.Add(uid);
            var isFired = isArmed && Arsenal.Ammunition.ContainsKey(unit.Kind);
            if (!isPutDown && !isFired && !MayVanish(unit, store))
                complain($"{unit} {uid} is lost.");
        }

        // A fired dart is a new unit. It can be picked up, and comes back by itself if it broke a window and the player was caught.
        foreach (var dart in Items.GetItems(item => item.Type == ItemType.StickyBullet && !item.IsInInventory()))
            _putDown.UnionWith(dart.UId);

        // What was bought in a Ghost game is kept when that ends, and the player's things that were left in a level come into the chest.
        var asGhost = _owned.GetValueOrDefault(DifficultyMode.Ghost) ?? [];
        var news = now.Where(each => !before.ContainsKey(each.Key) && !asGhost.ContainsKey(each.Key))
            .Where(each => !_pickedUp.Contains(each.Key) && !_putDown.Contains(each.Key))
            .Select(each => each.Value)
            .Where(unit => !IsGivenFreely(unit)).ToList();
        if (news.Count > _paidOut && !_hasQuestActed)
            complain($"{string.Join(", ", news)} came from nowhere.");
        _owned[store] = now;
    }

    /// <summary>
    /// A rent, the card on Mars, the disc that comes back when the level is loaded, the gun and darts that Mr Cao gives to a player without
    /// a gun, and the apples of the lessons about the chest and about throwing.
    /// </summary>
    private bool IsGivenFreely(Unit unit) => unit.Has(ItemAttribute.Rent) || unit.Kind switch
    {
        ItemType.ElectronicCard => _runtime.Scenes.Active.Name == Scenes.Level3,
        ItemType.CompactDisc => _runtime.Need<IInventoryProvider>().GetInventoryItemsCount(unit.Kind) == 1,
        ItemType.Gun or ItemType.StickyBullet => _runtime.StatusOf(TaskId.Neighbor_Quest1_Task1) == TaskStatus.Active,
        ItemType.Apple => _runtime.Need<GlobalDataHolder>().Data.isTutorialActive
            && (_runtime.Need<IWindowHandler>().IsOpen(WindowType.ChestView)
                || _runtime.StatusOf(TaskId.Tutorial_Quest1_Task11) == TaskStatus.Active),
        _ => false,
    };

    private bool MayVanish(Unit unit, DifficultyMode store)
    {
        var isNewGame = _runtime.Need<ConditionHubHolder>().Data.containers is null or [];

        // The story takes Mary's radio at its end, and also after a first catch, when the player has to fetch it again.
        return unit.Kind is ItemType.SkinBox or ItemType.ZombieTransmitter
            || unit.Has(ItemAttribute.Rent) || (isNewGame && store == DifficultyMode.Ghost)
            || (!unit.Has(ItemAttribute.Bought)
                && (unit.Has(ItemAttribute.Mission | ItemAttribute.Obsolete) || (isNewGame && unit.Has(ItemAttribute.Story))));
    }

    private readonly record struct Unit(ItemType Kind, ItemAttribute Attributes)
    {
        public bool Has(ItemAttribute any) => (Attributes & any) != 0;
    }
}
