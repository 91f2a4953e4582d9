/*
 * Handles on the host what a player does with his items: firing, holding, picking up and throwing.
 * PvPInventoryRules works out each new inventory, which is then assigned to the replicated value
 * as a whole. The two ready times, _weaponReadyAt and _reloadReadyAt, hold back shots after a
 * switch or a reload.
 */
using System.Globalization;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Players;

public sealed partial class NetPlayerState
{
    /// <summary>The player asks to fire once. An empty gun loads itself first.</summary>
    public FireReject TryUseShotOnHost()
    {
        AssertHost();
        if (!PvPInventoryRules.IsWeapon(Held))
            return FireReject.NotAWeapon;

        // One reading serves the checks, the reload and the fire rate, so that they can't disagree
        // about the time.
        var now = Clock.Time;
        var stats = _config.Weapon(Weapon);
        if (now < _reloadReadyAt)
            return FireReject.Reloading;
        if (State != PlayerNetState.Normal)
            return FireReject.NotNormal;
        if (HasApple && !_config.CarrierCanShoot)
            return FireReject.CarryingApple;
        if (now < _weaponReadyAt)
            return FireReject.Switching;
        // A reload that takes no time returns false, and the shot goes on with what was just
        // loaded, since Ammo is read afterwards. Otherwise the request ends here, and the player
        // has to ask again.
        if (PvPInventoryRules.CanReload(Inventory, Weapon) && ReloadOnHost(stats, now))
            return FireReject.Reloading;

        var reject = _fireRate.TryFire(now, stats.FireInterval, Ammo, State, HasApple, _config.CarrierCanShoot, _weaponReadyAt);
        if (reject == FireReject.None)
            _inventory.Value = PvPInventoryRules.AfterShot(Inventory, Weapon);
        return reject;
    }

    /// <summary>The player asks for another thing in his hand.</summary>
    public SwitchReject TryHoldOnHost(PvPItemId item)
    {
        AssertHost();
        if (PlayerStates.IsDisabled(State))
            return SwitchReject.Frozen;
        if (item == Held)
            return SwitchReject.SameWeapon;
        if (!PvPInventoryRules.CanHold(Inventory, item))
            return SwitchReject.Locked;

        if (PvPInventoryRules.TryWeapon(item, out var weapon))
        {
            // Other items leave Weapon as it was and start no switching delay, so that GiveOnHost
            // knows which weapon to put back.
            _weapon.Value = weapon;
            (_reloadReadyAt, _weaponReadyAt) = (double.NegativeInfinity, Clock.Time + _config.WeaponSwitchSeconds);
        }
        _held.Value = item;
        return SwitchReject.None;
    }

    /// <summary>False when it doesn't fit.</summary>
    public bool TryAddItemOnHost(PvPItemId item)
    {
        AssertHost();
        // TryAdd needs a variable that it can change, which a property isn't. The replicated value
        // is assigned only once the item has fitted.
        var inventory = Inventory;
        if (!PvPInventoryRules.TryAdd(ref inventory, item))
            return false;

        _inventory.Value = inventory;
        return true;
    }

    /// <summary>The player throws what he holds.</summary>
    public bool TryTakeThrownOnHost(out PvPItemId item)
    {
        AssertHost();
        // Filled in even when the answer is false, so the caller must go by the answer.
        item = Held;
        var inventory = Inventory;
        if (PlayerStates.IsDisabled(State) || !PvPInventoryRules.TryTake(ref inventory, item))
            return false;

        GiveOnHost(inventory);
        return true;
    }

    public void SetHasAppleOnHost(bool hasApple)
    {
        AssertHost();
        _hasApple.Value = hasApple;
    }

    /// <summary>When nothing is left of what the player held, his weapon comes back into his hand.</summary>
    private void GiveOnHost(PvPInventory inventory)
    {
        _inventory.Value = inventory;
        if (!PvPInventoryRules.CanHold(inventory, Held))
            _held.Value = PvPInventoryRules.ItemOf(Weapon);
    }

    /// <summary>True when it takes time.</summary>
    private bool ReloadOnHost(WeaponStats stats, double now)
    {
        // The shots are in the inventory from the start of the reload; _reloadReadyAt only holds
        // back firing them.
        _inventory.Value = PvPInventoryRules.AfterReload(Inventory, Weapon, stats.ShotsPerBattery);
        _log.Info(string.Create(
            CultureInfo.InvariantCulture, $"reload: owner={Owner} weapon={Weapon} seconds={stats.ReloadSeconds} {Inventory}"));
        if (stats.ReloadSeconds <= 0)
            return false;

        _reloadReadyAt = now + stats.ReloadSeconds;
        return true;
    }
}
