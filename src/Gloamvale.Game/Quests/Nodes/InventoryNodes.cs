/*
 * Lets a quest give, take, find and place the player's items. An Item is the record that the
 * inventory keeps, while a BackpackItem is its view, with an object in the scene;
 * ItemsReferencesMediator leads from the first to the second, and the nodes that need an object
 * await it. Action nodes do their work when a flow runs them, and function nodes answer with a
 * value from Invoke. Nodes that move an item look it up first and stop early if the player has
 * none, so that nothing is half done.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Spawners;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Quests.Nodes;

/// <summary>Gives new items. One that finds no room in the area goes wherever there is some, at last into the chest.</summary>
public sealed class AddBackpackItem : ActionNode
{
    [Inject] private readonly IInventoryProvider _inventory = null!;
    [Inject] private readonly PlayerAction _player = null!;

    /// <summary>Left out: onto a stack of its kind, the belt or the backpack.</summary>
    public Value<InventoryType>? InventoryType { get; init; }

    public required Value<ItemType> ItemType { get; init; }

    public Value<int> Amount { get; init; } = 1;

    public Value<bool> NotifyUpdate { get; init; } = true;

    public Value<ItemAttribute[]>? ItemAttributes { get; init; }

    public override string Title => $"Give {Amount} {ItemType}";

    protected override void Run(ref Flow flow)
    {
        // Each round makes and places one item of its own, so a gift of 5 can end up spread over
        // several areas. Zero or a negative amount gives nothing.
        for (var i = Amount.Read(); i > 0; i--)
        {
            var item = _inventory.CreateItem(ItemType.Read());
            // Attributes go on before the item is placed, so the inventory receives it complete.
            // Without any, the empty array makes this a step that does nothing.
            Array.ForEach(ItemAttributes?.Read() ?? [], item.AddAttribute);
            // Tries the chosen area, then any place, then the chest, and stops at the first that
            // takes the item. With no area chosen it starts at the second. The enum is written
            // with Contracts in front because InventoryType alone means the property here.
            if (!(InventoryType is { } area && _inventory.PlaceInInventory(item, area.Read())) && !_inventory.PlaceInInventory(item))
                _inventory.PlaceInInventory(item, Contracts.InventoryType.Chest);
        }

        // Told once after the whole gift, not for each item, so listeners see the final state.
        if (NotifyUpdate.Read())
            _player.OnInventoryUpdate?.Invoke();
    }
}

/// <summary>Takes that many from wherever they are, or none. The flow doesn't wait for it.</summary>
public sealed class RemoveBackpackItem : ActionNode
{
    [Inject] private readonly ItemsReferencesMediator _references = null!;

    public required Value<ItemType> ItemType { get; init; }

    public Value<int> Amount { get; init; } = 1;

    public override string Title => $"Take {Amount} {ItemType}";

    /// <summary>
    /// Type and amount are read now, but the removal may still be going on when the next node runs;
    /// a count taken there can still include these items.
    /// </summary>
    protected override void Run(ref Flow flow) =>
        _references.TryRemoveItemsFromInventory(ItemType.Read(), Amount.Read()).Forget(Runtime.Log);
}

public sealed class InitAsBackpackItem : AwaitedNode
{
    [Inject] private readonly BackpackItemUtils _utils = null!;

    public required Value<View> View { get; init; }

    /// <summary>
    /// A view of any other kind, or none at all, is passed over without an error.
    /// </summary>
    protected override Task RunAsync(Flow flow) =>
        View.Read() is BackpackItem item ? _utils.InitializeBackpackItem(item) : Task.CompletedTask;
}

public sealed class GetItemByType : CallableFunctionNode<Item?>
{
    [Inject] private readonly ItemsHolder _items = null!;

    public required Value<ItemType> ItemType { get; init; }

    protected override Item? Invoke() => _items.GetItem(ItemType.Read());
}

public sealed class GetItemByUidNode : CallableFunctionNode<Item?>
{
    [Inject] private readonly ItemsHolder _items = null!;

    public required Value<ItemType> ItemType { get; init; }

    public required Value<string> Uid { get; init; }

    protected override Item? Invoke() => _items.GetItemByUid(Uid.Read(), ItemType.Read());
}

/// <summary>In any of the four areas.</summary>
public sealed class HasBackpackItemNode : CallableFunctionNode<bool>
{
    [Inject] private readonly IInventoryProvider _inventory = null!;

    public required Value<ItemType> ItemType { get; init; }

    public Value<int> Amount { get; init; } = 1;

    /// <summary>
    /// Asks for at least one, whatever the amount says. Without the floor, an amount of 0 would be
    /// true for a player who has none.
    /// </summary>
    protected override bool Invoke() => _inventory.GetInventoryItemsCount(ItemType.Read()) >= Math.Max(1, Amount.Read());
}

public sealed class HasInventorySpaceNode : CallableFunctionNode<bool>
{
    [Inject] private readonly IInventoryProvider _inventory = null!;

    public required Value<InventoryType> InventoryType { get; init; }

    protected override bool Invoke() => _inventory.HasSpace(InventoryType.Read());
}

public sealed class FindBackpackItemNode : CallableFunctionNodeAsync<BackpackItem>
{
    [Inject] private readonly ItemsReferencesMediator _references = null!;

    public required Value<Item> Item { get; init; }

    /// <summary>
    /// The input is the record, the result its view, which may have to be waited for.
    /// </summary>
    protected override Task<BackpackItem> Invoke() => _references.FindReferenceAsync(Item.Read());
}

/// <summary>The first thing of a kind that is out in the level or in the hands; null when there is none.</summary>
public sealed class FindBackpackItemInSceneNode : CallableFunctionNode<SceneObject?>
{
    [Inject] private readonly ItemsReferencesMediator _references = null!;

    [Port("Item Type")]
    public required Value<ItemType> ItemType { get; init; }

    /// <summary>
    /// The search gives a view, of which only the object is handed out.
    /// </summary>
    protected override SceneObject? Invoke() => _references.FindReferenceInScene(ItemType.Read())?.Object;
}

/// <summary>Makes a new item, and fixes it at the root's origin.</summary>
public sealed class CreateBackpackItemInWorldNode : CallableFunctionNodeAsync<SceneObject>
{
    [Inject] private readonly ItemsReferencesMediator _references = null!;
    [Inject] private readonly IInventoryProvider _inventory = null!;

    public required Value<ItemType> ItemType { get; init; }

    public required Value<SceneObject> Root { get; init; }

    public Value<ItemAttribute> Attributes { get; init; } = ItemAttribute.None;

    protected override async Task<SceneObject> Invoke()
    {
        // The item is only created here and not placed in the inventory, so it doesn't count as
        // something the player carries.
        var item = _inventory.CreateItem(ItemType.Read());
        item.AddAttribute(Attributes.Read());
        // The view is asked for after the attribute is set, so it is obtained for an item that
        // already carries it.
        var view = await _references.FindReferenceAsync(item);
        // The view is added to the scene before it gets its parent, and its collider stays solid
        // as far as this call is concerned.
        _references.AddToScene(view);
        view.InsertIntoParent(Root.Read(), makeColliderTrigger: false);
        return view.Object;
    }
}

/// <summary>Moves an item out of the inventory to the root's origin. The result is null when the player has none.</summary>
public sealed class PlaceBackpackItemNode : CallableFunctionNodeAsync<SceneObject?>
{
    [Inject] private readonly ItemsHolder _items = null!;
    [Inject] private readonly ItemsReferencesMediator _references = null!;
    [Inject] private readonly PlayerInteractSystem _hands = null!;

    public required Value<ItemType> ItemType { get; init; }

    public required Value<SceneObject> Root { get; init; }

    public Value<bool> MakeColliderTrigger { get; init; } = false;

    protected override async Task<SceneObject?> Invoke()
    {
        // Tested before anything is awaited or moved: without the item, the root and the hands
        // stay as they are.
        if (!_items.IsInInventory(ItemType.Read(), out var item))
            return null;

        var view = await _references.FindReferenceAsync(item);
        // The view goes to the root first, and only then are the hands cleared.
        _hands.InsertItem(view, Root.Read(), MakeColliderTrigger.Read());
        _hands.HideItemInHands();
        // Asks about this very view, not about its type, so another item of the same kind doesn't
        // cause a removal. If the view is no longer in the inventory, there is nothing to take
        // out.
        if (_references.IsConcreteItemInInventory(view))
            _references.RemoveFromInventory(view, createNewItem: true);
        // The whole tree is moved to the default layer, not just the top object, so no part keeps
        // the layer it had before.
        view.Object.SetLayerOfTree(Layers.Default);
        return view.Object;
    }
}

/// <summary>The flow ends here when the player doesn't carry the item.</summary>
public sealed class PlaceItemInHandsNode : FlowNode, IFlowTarget, IFlowSource
{
    [Inject] private readonly ItemsHolder _items = null!;
    [Inject] private readonly ItemsReferencesMediator _references = null!;
    [Inject] private readonly PlayerInteractSystem _hands = null!;

    public required Value<ItemType> ItemType { get; init; }

    public FlowOutput Out => FlowOut();

    public FlowInput In => FlowIn(async flow =>
    {
        // Read once, so that the check, the search and the log all speak of the same type even if
        // the input changes during the wait.
        var type = ItemType.Read();
        // Empty hands, or a thing that is no backpack item, give null here, which differs from
        // every type. If the right kind is already held, the inventory isn't touched and the flow
        // passes at once.
        if (_hands.ItemInHands?.Get<BackpackItem>()?.ItemType != type)
        {
            if (!_items.CanTakeFromInventory(type, out var item))
            {
                Runtime.Log.Error($"You havnt item: {type}");
                return;
            }

            // The view is awaited first, so the flow leaves through Out only after this call has
            // been made.
            _hands.TakeOtherItemFromInventoryWithoutAnim(await _references.FindReferenceAsync(item));
        }

        Out.Call(flow);
    });
}

public sealed class PlaceWorldItemInHandsNode : ActionNode
{
    public required Value<WorldItem> WorldItem { get; init; }

    protected override void Run(ref Flow flow) => WorldItem.Read().TakeItem();
}

public sealed class HideItemInHandsNode : ActionNode
{
    [Inject] private readonly PlayerInteractSystem _hands = null!;

    protected override void Run(ref Flow flow) => _hands.HideItemInHands();
}

public sealed class DestroyItem : AwaitedNode
{
    [Inject] private readonly ItemsReferencesMediator _references = null!;

    public required Value<Item> Item { get; init; }

    /// <summary>
    /// Destroy works on the view, so the view is fetched first, even for an item that is not on
    /// show.
    /// </summary>
    protected override async Task RunAsync(Flow flow) => _references.Destroy(await _references.FindReferenceAsync(Item.Read()));
}

public sealed class SetAvailableToTakeNode : ActionNode
{
    public required Value<BackpackItem> BackpackItem { get; init; }

    /// <summary>
    /// Lifts the mark that keeps the view from being taken; the item itself isn't moved.
    /// </summary>
    protected override void Run(ref Flow flow) =>
        BackpackItem.Read().additionalData.RemoveAttribute(BackpackItemViewAttribute.UnavailableToTake);
}

public sealed class IsQuestItemNode : QuestionNode
{
    public required Value<SceneObject> Item { get; init; }

    public required Value<QuestObjectType> Type { get; init; }

    /// <summary>
    /// A missing object, or one without a QuestObject, gives null, which equals no type, so the
    /// flow leaves through False.
    /// </summary>
    protected override bool Ask(Flow flow) => Item.Read()?.Get<QuestObject>()?.QuestObjectType == Type.Read();
}
