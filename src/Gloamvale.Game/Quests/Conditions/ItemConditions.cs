/*
 * Lets quests wait for what the player owns, holds or uses, for a talk, and for a finished
 * mini-game. The conditions that count items listen to InventoryWatch, which gathers a burst of
 * item events into one notice, and then count afresh. The others listen to the object or system
 * itself. Those built on FollowingCondition read the world again at each notice and can turn false
 * again, while the talk and the mini-game are remembered when they happen.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.People;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Quests.Conditions;

/// <summary>Tells of every change to the player's items: once, in the next frame, when a move from cell to cell is complete.</summary>
public sealed class InventoryWatch(Scene scene, ItemsHolder items) : IInitializable, IDisposable
{
    /// <summary>
    /// True while a notice is already waiting for the next frame.
    /// </summary>
    private bool _isDirty;

    public event Action? Changed;

    public void Initialize()
    {
        items.OnCountEvent += OnChange;
        items.OnMoveEvent += OnChange;
    }

    public void Dispose()
    {
        items.OnCountEvent -= OnChange;
        items.OnMoveEvent -= OnChange;
    }

    private void OnChange(Item item) => TellSoon().Forget(scene.Runtime.Log);

    private async Task TellSoon()
    {
        // A move that raises three events in one frame starts three calls, but the second and
        // third end here, so Changed is raised once.
        if (_isDirty)
            return;

        _isDirty = true;
        await scene.Runtime.Scheduler.NextFrame(scene.Token);
        // Cleared before the event is raised, so that a listener who changes the items gets
        // another notice a frame later.
        _isDirty = false;
        scene.Runtime.Log.Raise(Changed);
    }
}

/// <summary>At least one is on belt or backpack; those in chest and pantry count towards the amount.</summary>
public sealed class HasBackpackItemCondition(ItemType itemType, int amount) : FollowingCondition
{
    [Inject] private readonly IInventoryProvider _inventory = null!;
    [Inject] private readonly ItemsHolder _items = null!;
    [Inject] private readonly InventoryWatch _watch = null!;

    /// <summary>
    /// For an amount of 3, one carried and two in the chest are enough; three in the chest and none
    /// carried are not.
    /// </summary>
    protected override bool IsMet => _items.CanTakeFromInventory(itemType) && _inventory.GetInventoryItemsCount(itemType) >= amount;

    protected override void Subscribe() => _watch.Changed += Refresh;

    protected override void StopTracking() => _watch.Changed -= Refresh;
}

/// <summary>The player owns enough of them, but carries none.</summary>
public sealed class IsInChestCondition(ItemType itemType, int amount) : FollowingCondition
{
    [Inject] private readonly IInventoryProvider _inventory = null!;
    [Inject] private readonly ItemsHolder _items = null!;
    [Inject] private readonly InventoryWatch _watch = null!;

    protected override bool IsMet => !_items.CanTakeFromInventory(itemType) && _inventory.GetInventoryItemsCount(itemType) >= amount;

    protected override void Subscribe() => _watch.Changed += Refresh;

    protected override void StopTracking() => _watch.Changed -= Refresh;
}

/// <summary>
/// Counts several item types together and keeps the sum as progress. Two of one type and one of
/// another make 3.
/// </summary>
public sealed class HasItemMultipleCondition(ItemType[] itemTypes, ConditionData conditionData, CountProgress defaultProgress)
    : QuestConditionProgress<CountProgress>(conditionData, defaultProgress)
{
    [Inject] private readonly IInventoryProvider _inventory = null!;
    [Inject] private readonly InventoryWatch _watch = null!;

    protected override void StartTracking()
    {
        // The base class has to listen to the progress first, so that the count written below is
        // also saved and reported.
        base.StartTracking();
        _watch.Changed += Count;
        Count();
    }

    protected override void StopTracking()
    {
        base.StopTracking();
        _watch.Changed -= Count;
    }

    /// <summary>
    /// The total is written afresh, not added to, so it also sinks when items are used up.
    /// </summary>
    private void Count() => Progress.Count = itemTypes.Sum(_inventory.GetInventoryItemsCount);
}

public sealed class HasQuestWorldItemInHandsCondition(QuestObjectType type) : FollowingCondition
{
    [Inject] private readonly PlayerInteractSystem _hands = null!;

    /// <summary>
    /// Empty hands, or an item that isn't a quest object, give null, which equals no type.
    /// </summary>
    protected override bool IsMet => _hands.ItemInHands.OrNull()?.Get<QuestObject>()?.QuestObjectType == type;

    protected override void Subscribe() => _hands.ItemInHandsChanged += Refresh;

    protected override void StopTracking() => _hands.ItemInHandsChanged -= Refresh;
}

/// <param name="isTrigger">True for one frame after each use, and not from the first one on.</param>
public sealed class IsInteractedCondition(SceneObject target, bool isTrigger) : QuestCondition
{
    [Inject] private readonly Scene _scene = null!;
    /// <summary>
    /// Looked up when the condition is built, so a target that can't be used fails there and not
    /// when the quest starts to wait.
    /// </summary>
    private readonly IInteractable _interactable =
        target.Get<IInteractable>() ?? throw new InvalidOperationException($"{target.Name}: does not have Interactable component!");

    protected override void StartTracking() => _interactable.OnInteracted += OnInteracted;

    protected override void StopTracking() => _interactable.OnInteracted -= OnInteracted;

    private void OnInteracted()
    {
        SetState(true);
        // Without isTrigger the state stays true after the first use, and later uses report
        // nothing new.
        if (isTrigger)
            EndPulse().Forget(_scene.Runtime.Log);
    }

    private async Task EndPulse()
    {
        // Observers see true until the next frame. Without the return to false, SetState would
        // swallow the next use as no change.
        await _scene.Runtime.Scheduler.NextFrame(_scene.Token);
        SetState(false);
    }
}

/// <summary>Using the person begins this talk. If several wait for him, each use begins only one.</summary>
public sealed class IsSpokenToCondition(Npc person) : QuestCondition
{
    protected override void StartTracking() => person.Talks.Add(Begin);

    protected override void StopTracking() => person.Talks.Remove(Begin);

    private void Begin()
    {
        // Leaves the person's list before reporting, so that the next use of him goes to another
        // waiting talk, and this one doesn't begin twice.
        StopTracking();
        SetState(true);
    }
}

/// <summary>Something that a quest can wait to see switched on.</summary>
public interface IQuestActivatingObject
{
    event Action? OnStateChange;

    bool IsActivated { get; }
}

/// <summary>
/// Follows the target's own switch, in both directions. A target without one throws as soon as the
/// condition is built.
/// </summary>
public sealed class IsObjectActivatedCondition(SceneObject target) : FollowingCondition
{
    private readonly IQuestActivatingObject _object = target.Get<IQuestActivatingObject>()
        ?? throw new InvalidOperationException($"{target.Name}: does not have IQuestActivatingObject component!");

    protected override bool IsMet => _object.IsActivated;

    protected override void Subscribe() => _object.OnStateChange += Refresh;

    protected override void StopTracking() => _object.OnStateChange -= Refresh;
}

public sealed class HasMinigameCompleteCondition(WindowType windowType) : QuestCondition
{
    [Inject] private readonly MinigamesMediator _minigames = null!;

    protected override void StartTracking()
    {
        _minigames.OnMiniGameComplete += OnComplete;
        // A game finished before this point doesn't count: even a state kept from an earlier
        // observation goes back to false.
        SetState(false);
    }

    protected override void StopTracking() => _minigames.OnMiniGameComplete -= OnComplete;

    /// <summary>
    /// Once true, it stays true when a different mini-game is completed afterwards.
    /// </summary>
    private void OnComplete(WindowType completed) => SetState(State || completed == windowType);
}
