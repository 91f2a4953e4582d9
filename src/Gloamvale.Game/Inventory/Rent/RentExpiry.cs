using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Game.Inventory.Rent;

/// <summary>
/// Takes rented items back when their time is over: in a level with a word to the player, in the menu silently. One that lies about and was
/// rented again is put away: the player carries the new one.
/// </summary>
public sealed class RentExpiry(
    InventoryItemRentManager rents, InventoryRentDataHolder saved, IInventoryProvider inventory, ItemsHolder items,
    AnalyticProvider analytics, ProcessController start, PromptMessageWindowValidator prompts, Runtime runtime,
    ItemsReferencesMediator? level = null) : IInitializable, ITickable, IDisposable
{
    private long? _lastSecond;
    private bool _hasNews;

    public void Initialize() => rents.ItemRented += PutAway;

    public void Dispose() => rents.ItemRented -= PutAway;

    public void Tick()
    {
        if (!start.IsProcessed || !inventory.IsInit || rents.TimeHelper.NowSeconds == _lastSecond)
            return;

        if (_lastSecond is null)
            TidyUp();
        _lastSecond = rents.TimeHelper.NowSeconds;
        rents.FollowClock();

        for (var i = saved.Rents.Count - 1; i >= 0; i--)
        {
            if (rents.IsRentValid(saved.Rents[i]))
                continue;
            End(saved.Rents[i].itemType);
            _hasNews = level is not null;
        }

        // Told only after a film or a mini-game.
        if (!_hasNews || prompts.IsLocked)
            return;
        _hasNews = false;
        rents.Toast(runtime.Texts.Get("TIME_OUT_RENT"));
    }

    private void PutAway(ItemType type, long duration)
    {
        if (items.GetItem(type, ItemAttribute.Rent) is { } item && level?.FindReferenceOnScene(item) is { IsInHands: false } view)
            view.Push();
    }

    private void TidyUp()
    {
        if (!rents.CanVote)
            saved.Data.votedItems?.Clear();

        // Ghost mode has its own inventory, so a rent may have ended while its item was out of reach.
        foreach (var item in items.GetItems(item => item.HasAttribute(ItemAttribute.Rent) && !saved.TryGetRent(item.Type, out _)))
            TakeBack(item.Type);
    }

    private void End(ItemType type)
    {
        saved.RemoveRent(type);
        TakeBack(type);
        if (level is not null)
            analytics.GetEvent<IEndOfRentDesignAe>().Publish(type);
    }

    private void TakeBack(ItemType type)
    {
        if (level is null)
            inventory.RemoveItems(type, ItemAttribute.Rent);
        else
            level.RemoveAndDestroy(type, ItemAttribute.Rent).Forget(runtime.Log);
    }
}
