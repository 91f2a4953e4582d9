using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.World.Locks;

namespace Gloamvale.Game.Quests.Help;

/// <summary>Tells when a player gets on though no task ends: a lock gives way, or he finds what he hasn't yet found in this level.</summary>
public sealed class Headway : IDisposable
{
    private readonly ItemsReferencesMediator _items;
    private readonly LockDataHolder _locks;
    private readonly HashSet<ItemType> _found = [];

    public Headway(ItemsReferencesMediator items, LockDataHolder locks)
    {
        (_items, _locks) = (items, locks);
        items.OnPickUpItem += OnPickUp;
        locks.Unlocked += OnUnlocked;
    }

    public event Action? Made;

    public void Dispose()
    {
        _items.OnPickUpItem -= OnPickUp;
        _locks.Unlocked -= OnUnlocked;
    }

    private void OnPickUp(BackpackItem thing)
    {
        if (_found.Add(thing.ItemType))
            Made?.Invoke();
    }

    private void OnUnlocked() => Made?.Invoke();
}
