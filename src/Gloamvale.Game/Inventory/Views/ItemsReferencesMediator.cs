using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Inventory.Views;

/// <summary>
/// Links a level's views with the run's items, by uid: a view shows one unit, and the view of a stack is that of its top unit.
/// </summary>
public sealed class ItemsReferencesMediator(
    Scene scene, ViewPool pool, ItemsHolder items, IInventoryProvider inventory, IItemFactory factory)
{
    private const float DropPower = 0.1f;
    private const float DropHeight = 1.5f;
    private const float SecondsBetweenDrops = 0.3f;

    private readonly List<BackpackItem> _sceneItems = [];
    private IHands _hands = null!;
    private double _droppingUntil = double.MinValue;

    public event Action<BackpackItem>? OnPickUpItem;

    /// <summary>A unit has left the inventory: dropped, thrown or used up.</summary>
    public event Action<BackpackItem>? OnDropItem;

    private Clock Clock => scene.Runtime.Clock;

    public void Initialize(IHands hands) => _hands = hands;

    public Item? GetItem(BackpackItem view) => items.GetItemByUid(view.Uid, view.ItemType);

    /// <summary>The item behind the view, made if there is none.</summary>
    public Item CreateItemWithUid(BackpackItem view)
    {
        if (GetItem(view) is { } known)
            return known;

        if (view.Uid == "")
            view.RandomUid();
        var item = factory.Create(view.ItemType);
        item.AddUid(view.Uid);
        return item;
    }

    /// <summary>It stays listed until it goes back to the pool.</summary>
    public void AddToScene(BackpackItem view)
    {
        if (_sceneItems.Contains(view))
            return;

        _sceneItems.Add(view);
        view.Pushed += _ =>
        {
            _sceneItems.Remove(view);

            // Used up, and not only put away with the level.
            if (!view.Object.IsActive)
                GetItem(view)?.IsLeftBehind = false;
        };
    }

    public void RemoveFromSceneByObject(SceneObject thing) => _sceneItems.RemoveAll(view => view.Object == thing);

    /// <param name="blockPush">The view stays, because the hands are about to take it.</param>
    public bool AddToInventory(BackpackItem itemReference, bool blockPush)
    {
        if (!inventory.PlaceInInventory(CreateItemWithUid(itemReference)))
            return false;

        if (!blockPush)
            itemReference.Push();
        OnPickUpItem?.Invoke(itemReference);
        return true;
    }

    /// <summary>The view's unit leaves its stack.</summary>
    /// <param name="createNewItem">It lives on as an item of its own, in no cell. Otherwise it is gone from the game.</param>
    public T RemoveFromInventory<T>(T view, bool createNewItem) where T : BackpackItem
    {
        if (GetItem(view) is not { } stack || !stack.IsInInventory())
            return view;

        var data = stack.ToContainer().addData;
        var attributes = ItemAttribute.Story;
        if (view.IsRent)
            attributes |= ItemAttribute.Rent;
        if (stack.HasAttribute(ItemAttribute.Bought))
            attributes |= ItemAttribute.Bought;
        AddToScene(view);
        stack.RemoveUid(view.Uid);
        if (createNewItem)
        {
            var unit = data == "" ? factory.Create(stack.Type) : factory.Create(stack.Type, data);
            unit.AddAttribute(attributes);
            unit.AddUid(view.Uid);
        }

        scene.Runtime.Log.Raise(OnDropItem, view);
        return view;
    }

    /// <summary>The player throws the view's unit, or drops it. An item that he has paid for stays his.</summary>
    public BackpackItem LetGo(BackpackItem view)
    {
        var stack = GetItem(view);
        if (stack?.IsInInventory() != true)
            return view;

        var isPaidFor = stack.HasAttribute(ItemAttribute.Bought) || stack.HasAttribute(ItemAttribute.Rent);
        RemoveFromInventory(view, createNewItem: true);
        if (!isPaidFor)
            return view;

        // Picked up again, it must not count as found for the story.
        var unit = GetItem(view)!;
        unit.RemoveAttribute(ItemAttribute.Story);
        unit.IsLeftBehind = true;
        return view;
    }

    public bool IsConcreteItemInInventory(BackpackItem view) => GetItem(view)?.IsInInventory() == true;

    /// <summary>Drops it as soon as the hands are no longer busy.</summary>
    public void DropItemAsync(Item item, bool forceThrow)
    {
        DropWhenFree().Forget(scene.Runtime.Log);

        async Task DropWhenFree()
        {
            await scene.Runtime.Scheduler.While(() => _hands.IsBusy, scene.Token);
            await DropItem(item, forceThrow);
        }
    }

    /// <summary>The top unit falls into the level. Nothing happens while the hands are busy, or just after another drop.</summary>
    /// <param name="forceThrow">Even an item that can't be thrown.</param>
    public async Task DropItem(Item item, bool forceThrow)
    {
        if (Clock.UnscaledTime < _droppingUntil || _hands.IsBusy || item.IsDestroyed || !(forceThrow || item.IsThrowable()))
            return;

        var view = await FindReferenceAsync(item);
        if (!view.IsInHands)
            DropItem(view);
        else if (Clock.TimeScale == 0 || !_hands.ThrowItem(DropPower))
            _hands.ThrowItemNoAnim();
        LetGo(view);
    }

    /// <summary>Lets it fall a step ahead of the player, or as far ahead as there is room.</summary>
    public void DropItem(BackpackItem view)
    {
        _droppingUntil = Clock.UnscaledTime + SecondsBetweenDrops;
        var (thing, player) = (view.Object, _hands.Owner);
        thing.LetFall();
        thing.Position = player.Position + Vector3.UnitY * DropHeight + player.Forward;
        thing.KeepClearOfWalls(_hands.Eye);
        thing.FallPast(_hands.Owner);
        thing.IsActive = true;
    }

    public BackpackItem? FindReferenceOnScene(Item item)
    {
        var view = item.UId is [.., var top] ? FindView(top, item.Type) : null;
        view?.IsRent = item.HasAttribute(ItemAttribute.Rent);
        return view;
    }

    /// <summary>The view of the top unit. A new one is switched off and not listed: place it and switch it on, or release it.</summary>
    public async Task<BackpackItem> FindReferenceAsync(Item item)
    {
        if (FindReferenceOnScene(item) is { } listed)
            return listed;

        var uid = item.UId[^1];
        var view = await pool.PopAsync<BackpackItem>(item.Type.ToString())
            ?? throw new InvalidOperationException($"The template \"{item.Type}\" is no {nameof(BackpackItem)}.");
        view.Disable();
        view.SetItemUId(uid);
        view.IsRent = item.HasAttribute(ItemAttribute.Rent);
        return view;
    }

    public BackpackItem? FindReferenceInScene(ItemType type)
    {
        foreach (var view in _sceneItems)
        {
            if (view.ItemType == type && view.Object.IsActiveInHierarchy)
                return view;
        }

        return null;
    }

    /// <summary>Gives back a view that was only borrowed.</summary>
    public void ReleaseReference(BackpackItem? view)
    {
        if (!view.IsMissing() && !_sceneItems.Contains(view))
            view.Push();
    }

    public Item? GetItemByTypeFromInventory(ItemType type) => items.IsInInventory(type, out var item) ? item : null;

    /// <summary>From the first of the areas that has one.</summary>
    public Item? GetItemByTypeFromInventory(ItemType type, IReadOnlyList<InventoryType> areas) =>
        areas.SelectMany(area => items.GetItems(item => item.Type == type && item.ContainsInInventory(area))).FirstOrDefault();

    /// <summary>All of them, or none.</summary>
    public async Task<bool> TryRemoveItemsFromInventory(ItemType type, int count)
    {
        if (inventory.GetInventoryItemsCount(type) < count)
            return false;

        for (var unit = 0; unit < count; unit++)
            await RemoveFromInventory(type);
        return true;
    }

    public Task<bool> RemoveFromInventory(ItemType type) => RemoveFromInventory(GetItemByTypeFromInventory(type));

    /// <summary>The top unit leaves the inventory. Its view is listed and switched off, and the caller may place it.</summary>
    public async Task<bool> RemoveFromInventory(Item? item)
    {
        if (item?.IsInInventory() != true)
            return false;

        PrizeFromHands(item);
        RemoveFromInventory(await FindReferenceAsync(item), createNewItem: true);
        return true;
    }

    /// <summary>One unit of each such item, in the inventory or not.</summary>
    public async Task RemoveAndDestroy(ItemType type, ItemAttribute attribute)
    {
        foreach (var item in items.GetItems(type, attribute))
            Destroy(await FindReferenceAsync(item));
    }

    /// <summary>The view's unit is used up, and the view goes back.</summary>
    public void Destroy(BackpackItem view)
    {
        view.IsRent = false;
        if (GetItem(view) is { } item)
        {
            item.RemoveAttribute(ItemAttribute.Rent);
            PrizeFromHands(item);
        }

        RemoveFromInventory(view, createNewItem: true).Push();
    }

    public void RemoveFromInventoryAndDestroy(ItemType type) =>
        RemoveFromInventoryAndDestroy(GetItemByTypeFromInventory(type)).Forget(scene.Runtime.Log);

    public async Task RemoveFromInventoryAndDestroy(Item? item)
    {
        if (item?.IsInInventory() == true)
            Destroy(await FindReferenceAsync(item));
    }

    private BackpackItem? FindView(string uid, ItemType type) =>
        _sceneItems.Find(view => view.Uid == uid && view.ItemType == type && !view.IsDestroyed);

    private void PrizeFromHands(Item item)
    {
        if (!item.HasAttribute(ItemAttribute.InHands) || _hands.ItemInHands is not { } held)
            return;

        held.IsActive = false;
        _hands.ThrowItemNoAnim();
    }
}
