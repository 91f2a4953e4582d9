/*
 * Tasks about items that are used, thrown, picked up or rented. Use and throw arrive as scene
 * events, pickups from the player and rents from the rent manager. Most compare the item with the
 * one in the config, where data that names no item lets any count. BaseRentTask does the hooking
 * up for both rent tasks, which only decide in OnRented whether to count.
 */
using System.Globalization;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Rent;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player;
using Gloamvale.Game.Weapons.Guns;

namespace Gloamvale.Game.Rewards.SeasonPass.Tasks.Kinds;

public sealed class UseItemTask(EventAggregator events) : EventTask<IUseItemEvent>(events), IUseItemEvent
{
    public void OnEvent(ItemType item)
    {
        if (Config.Counts(item))
            UpdateProgress();
    }
}

public sealed class ThrowItemTask(EventAggregator events) : EventTask<IPlayerThrowEvent>(events), IPlayerThrowEvent
{
    public void OnEvent(BackpackItem item)
    {
        if (Config.Counts(item.ItemType))
            UpdateProgress();
    }
}

public sealed class PickupItemTask(PlayerAction player) : BaseTask
{
    public override void Initialize(TaskData taskData, Action<ITask> progressUpdated)
    {
        base.Initialize(taskData, progressUpdated);
        player.TakeBackpackItem += OnTaken;
    }

    public override void Dispose()
    {
        base.Dispose();
        player.TakeBackpackItem -= OnTaken;
    }

    private void OnTaken(Component item)
    {
        // The event hands over any component, so those that aren't backpack items are passed over.
        if (item is BackpackItem taken && Config.Counts(taken.ItemType))
            UpdateProgress();
    }
}

public sealed class RentItemTask(InventoryItemRentManager rents) : BaseRentTask(rents)
{
    protected override void OnRented(ItemType item)
    {
        if (Config.Counts(item))
            UpdateProgress();
    }
}

/// <summary>The task's data says how many rents have to run side by side.</summary>
public sealed class RentItemsAtOnceTask(InventoryItemRentManager rents) : BaseRentTask(rents)
{
    protected override void OnRented(ItemType item)
    {
        // Text that is no number leaves 0 here, so the comparison below holds nothing back.
        _ = int.TryParse(Config.data, CultureInfo.InvariantCulture, out var atOnce);
        // The item itself doesn't matter. With data "3", each rent that finds three or more valid
        // ones counts, so a fourth beside them counts again.
        if (Rents.GetValidRentsCount() >= atOnce)
            UpdateProgress();
    }
}

public abstract class BaseRentTask(InventoryItemRentManager rents) : BaseTask
{
    protected InventoryItemRentManager Rents => rents;

    public override void Initialize(TaskData taskData, Action<ITask> progressUpdated)
    {
        base.Initialize(taskData, progressUpdated);
        rents.ItemRented += OnRented;
    }

    public override void Dispose()
    {
        base.Dispose();
        rents.ItemRented -= OnRented;
    }

    protected abstract void OnRented(ItemType item);

    /// <summary>
    /// Takes the event's two arguments and passes on the item alone, as the length of the rent
    /// plays no part.
    /// </summary>
    private void OnRented(ItemType item, long seconds) => OnRented(item);
}
