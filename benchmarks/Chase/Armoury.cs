/*
 * Gives the trespasser a weapon by changing the inventory directly, then lets the pilot take it in
 * hand and use it on an enemy. What Take returns must be played to its end before Use is called,
 * since Use chooses the kind of attack by what is in the hands at that moment.
 */
using System.Collections;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Weapons;
using Gloamvale.Game.Weapons.Guns;
using Gloamvale.Game.Weapons.Melee;
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Benchmarks.Chase;

/// <summary>Hands the trespasser one weapon at a time. He uses it by keys and mouse.</summary>
public sealed class Armoury(Scene scene, Pilot pilot)
{
    public static readonly ItemType[] Everything = [.. Arsenal.Kinds, ItemType.Apple, ItemType.FrozenApple, ItemType.ExplodingApple];

    private static readonly ItemType[] Ammunition =
        [ItemType.StickyBullet, ItemType.Battery, ItemType.CryoBattery, ItemType.BubbleTank, ItemType.Apple];

    private readonly IInventoryProvider _inventory = scene.Container.Resolve<IInventoryProvider>();
    private readonly ItemsHolder _items = scene.Container.Resolve<ItemsHolder>();
    private readonly PlayerInteractSystem _hands = scene.Container.Resolve<PlayerInteractSystem>();
    private ItemType _last;

    public BackpackItem? Held => _hands.ItemInHands?.Get<BackpackItem>();

    /// <summary>Removes the last weapon and all older ones of this kind, also from the level, where traps would pile up.</summary>
    public IEnumerable Take(ItemType kind)
    {
        // The inventory changes as soon as Take is called, for it is no iterator; only what it
        // returns is played frame by frame.
        if (_items.IsInInventory(_last))
            _inventory.RemoveItems(_last, ItemAttribute.None);
        _inventory.RemoveItems(_last = kind, ItemAttribute.None);
        _inventory.PlaceInInventory(_inventory.CreateItem(kind), InventoryType.Belt);
        // Only kinds that have run out are added, so repeated calls don't pile up ammunition.
        foreach (var lacking in Ammunition.Where(each => !_items.IsInInventory(each)))
            _inventory.PlaceInInventory(_inventory.CreateItem(lacking), InventoryType.Backpack);
        // Held is read inside the lambda, once the weapon has been changed. Read earlier, it would
        // still be the former one.
        return pilot.Hold(kind).Then(() =>
            Held is Gun { ReadyToShoot: false } ? scene.Runtime.FramesOfPress(Key.R).Then(() => pilot.Pause(1.4f)) : Array.Empty<object>());
    }

    public IEnumerable Use(BaseAI victim) =>
        Held is Gun or MeleeWeapon ? pilot.Attack(Held.ItemType, victim.Object) : pilot.ThrowAt(victim.Eye, above: 0.4f);
}
