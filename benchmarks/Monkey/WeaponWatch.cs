/*
 * Works out once per frame which weapon was used, from the gun event and from changes to the held
 * item. UsedInThisFrame must be called after every step, as it compares with what the last call
 * remembered.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Weapons.Guns;
using Gloamvale.Game.Weapons.Traps;
using Gloamvale.Scripting;

namespace Gloamvale.Benchmarks.Monkey;

/// <summary>Notices when a gun has fired, a bat has swung or a trap has left the player's hands.</summary>
internal sealed class WeaponWatch : IGunShootEvent
{
    private EventAggregator? _events;
    private BackpackItem? _held;
    private bool _hasFired;
    private bool _wasSwinging;

    public void OnEvent() => _hasFired = true;

    public ItemType UsedInThisFrame(Runtime runtime)
    {
        // Another runtime can bring another aggregator, so this subscribes again, but only once to
        // each.
        if (runtime.Find<EventAggregator>() is { } events && events != _events)
            (_events = events).Subscribe<IGunShootEvent>(this);

        var isSwinging = _held is not null && runtime.Find<IPlayerStateReader>()?.HasState(PlayerState.IsItemInUse) == true;
        var isSetDown = _held is Trap { IsDestroyed: false, IsInHands: false, Object.IsActive: true };
        // Names the item held at the last call, since a trap has left the hands by now. A swing
        // counts only in its first frame.
        var used = _hasFired || isSetDown || (isSwinging && !_wasSwinging) ? _held?.ItemType : null;
        (_held, _hasFired, _wasSwinging) = (runtime.ItemInHands?.Get<BackpackItem>(), false, isSwinging);
        return used ?? ItemType.None;
    }
}
