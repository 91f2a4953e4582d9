using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.Player.Hands;

/// <summary>Keeps the mark <c>InHands</c> on whichever stack has the held unit, also when stacks merge or part.</summary>
public sealed class PlayerInteractItem(ItemsHolder items)
{
    private BackpackItem? _held;
    private Item? _marked;

    /// <summary>The held unit has been taken out of the game behind the hands' back.</summary>
    public bool HasLostItsUnit { get; private set; }

    /// <summary>Units have come, gone or moved meanwhile, so a held gun may have more or less to fire.</summary>
    public bool HasNews { get; set; }

    public void AddInHandsAttribute(SceneObject thing)
    {
        ClearInHandsAttribute();
        _held = thing.Get<BackpackItem>();
        items.OnCountEvent += FollowUnit;
        items.OnMoveEvent += FollowUnit;
        FollowUnit(null);
    }

    public void ClearInHandsAttribute()
    {
        items.OnCountEvent -= FollowUnit;
        items.OnMoveEvent -= FollowUnit;
        items.GetItemByAttribute(ItemAttribute.InHands)?.RemoveAttribute(ItemAttribute.InHands);
        (_held, _marked, HasLostItsUnit) = (null, null, false);
    }

    private void FollowUnit(Item? changed)
    {
        HasNews = true;
        var stack = _held is null ? null : items.GetItemByUid(_held.Uid, _held.ItemType);
        if (stack == _marked)
            return;

        _marked?.RemoveAttribute(ItemAttribute.InHands);
        stack?.AddAttribute(ItemAttribute.InHands);
        (_marked, HasLostItsUnit) = (stack, stack is null);
    }
}
