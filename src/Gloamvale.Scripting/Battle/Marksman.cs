/*
 * Picks an enemy, picks a weapon for the distance, and plays the shot as fed input. A caller takes
 * an enemy from Spot, passes him to Shoot and steps through the frames that it returns. Shoot
 * either changes the weapon or aims and fires, so a change needs a second round of Spot and Shoot
 * before the shot. Both share _nextShot, which keeps Spot silent until the pause is over.
 * WeaponFor serves both sides: what can be hit and what is taken in hand.
 */
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Battle.Weapons;

namespace Gloamvale.Scripting.Battle;

/// <summary>Chooses the weapon for the distance, and aims at where an enemy will be. Pauses and misses keep him human.</summary>
internal sealed class Marksman(Runtime runtime, MatchControls controls, NetPlayerState me)
{
    /// <summary>
    /// Also the bonus that Spot gives an apple carrier. Candidates are nearer than this, so a
    /// carrier's score is below zero: at 20 metres he scores -6 and goes before an enemy at 2.
    /// </summary>
    private const float Sight = 26;
    private const float ThiefsSight = 8;
    private const float ShotPause = 0.8f;
    private const float ThrowSeconds = 0.5f;
    private const float AimSeconds = 0.24f;
    /// <summary>
    /// Pockets from this index on need the inventory opened with Tab before their digit is pressed.
    /// </summary>
    private const int BeltPockets = 4;

    /// <summary>How far a hurried shot goes astray, for each metre.</summary>
    private const float Unsteadiness = 0.045f;

    /// <summary>
    /// Clock time before which Spot returns nobody.
    /// </summary>
    private double _nextShot;

    private float SwingDistance => me.Config.LightsaberRange;

    /// <summary>Seconds until the host hears of what is done here.</summary>
    public float Lag => Math.Max(0, runtime.Network.RoundTripMs(NetworkWorld.HostId)) / 1000f;

    public static Vector3 Chest(NetPlayerState player) => player.Object.Position + Vector3.UnitY;

    /// <summary>He has a weapon besides the saber.</summary>
    public bool IsArmed => WeaponFor(SwingDistance * 2) != PvPItemId.Lightsaber;

    /// <summary>
    /// The enemy to shoot at: one who carries the apple, or else the nearest. A player who carries one himself only sees enemies close by.
    /// </summary>
    public NetPlayerState? Spot() => runtime.Clock.Time < _nextShot ? null : Enemies().Where(CanHit)
        .MinBy(enemy => Vector3.Distance(Chest(enemy), controls.Eye) - (enemy.HasApple ? Sight : 0));

    public IEnumerable<NetPlayerState> Enemies() =>
        runtime.Network.All<NetPlayerState>().Where(other => other.Base != me.Base && other.State == PlayerNetState.Normal);

    /// <summary>
    /// Not an iterator itself: the halt, the choice of weapon and the new _nextShot take effect at
    /// the call, and the returned frames only feed the input.
    /// </summary>
    public IEnumerable Shoot(NetPlayerState enemy)
    {
        controls.Halt();
        var item = WeaponFor(Vector3.Distance(Chest(enemy), controls.Eye));
        if (me.Held != item)
        {
            _nextShot = runtime.Clock.Time + me.Config.WeaponSwitchSeconds;
            return Take(item);
        }

        _nextShot = runtime.Clock.Time + ShotPause;
        // A throwable is charged by holding the right button, other weapons click the left one.
        // Among those, the sticky gun's shots are aimed as falling.
        return PvPInventoryRules.IsThrowable(item)
            ? Aim(enemy, IceGun.ThrowSpeed, falls: true, Key.MouseRight, ThrowSeconds)
            : Aim(enemy, me.Config.Weapon(me.Weapon).BulletSpeed, me.Weapon == PvPWeaponId.StickyGun, Key.MouseLeft);
    }

    private bool CanHit(NetPlayerState enemy)
    {
        var distance = Vector3.Distance(Chest(enemy), controls.Eye);
        // An apple carrier looks 8 metres far instead of 26. Beyond the saber's reach, a gun or an
        // apple must be at hand for the distance.
        return distance < (me.HasApple ? ThiefsSight : Sight)
            && (distance < SwingDistance || WeaponFor(distance) != PvPItemId.Lightsaber)
            && !runtime.Physics.IsWallBetween(controls.Eye, Chest(enemy));
    }

    private PvPItemId WeaponFor(float distance)
    {
        // A gun counts if it has ammunition or can be reloaded, and if its bullet lives long
        // enough: speed 20 for 1.5 seconds reaches 30 metres. Of these, the one that freezes
        // longest wins; apples come next, the saber last.
        var guns = PvPWeapons.Guns.Where(gun => me.IsWeaponAvailable(gun)
            && (me.AmmoOf(gun) > 0 || PvPInventoryRules.CanReload(me.Inventory, gun))
            && me.Config.Weapon(gun) is var stats && distance < stats.BulletSpeed * stats.BulletLifetime);
        if (distance > SwingDistance && guns.Any())
            return PvPInventoryRules.ItemOf(guns.MaxBy(gun => me.Config.Weapon(gun).FreezeSeconds));
        return distance > SwingDistance && me.Inventory.Apples > 0 ? PvPItemId.Apple : PvPItemId.Lightsaber;
    }

    private IEnumerable Take(PvPItemId item)
    {
        var pocket = Array.FindIndex(PvPInventoryRules.Cells(me.Inventory), cell => cell.Item == item);
        if (pocket >= BeltPockets)
        {
            foreach (var frame in runtime.FramesOfPress(Key.Tab))
                yield return frame;
        }
        // Pockets count from zero: index 2 presses Digit3.
        foreach (var frame in runtime.FramesOfPress(Key.Digit1 + pocket))
            yield return frame;
    }

    private IEnumerable Aim(NetPlayerState enemy, float speed, bool falls, Key trigger, float charge = 0)
    {
        var (since, from) = (runtime.Clock.Time, Chest(enemy));
        // Drawn once for the whole shot, so the aim is off steadily instead of trembling.
        var slip = runtime.Random.InsideUnitCircle() * Unsteadiness;
        if (charge > 0)
            runtime.Input.FeedKey(trigger, isDown: true);
        // A throw lasts its charge of 0.5 seconds, a plain shot the 0.24 of aiming.
        var until = since + Math.Max(charge, AimSeconds);
        while (runtime.Clock.Time < until && enemy.IsSpawned && !PlayerStates.IsDisabled(me.State))
        {
            var way = WayTo(enemy, since, from, speed, falls);
            // The sideways part is at right angles to the way, and both parts grow with distance:
            // at 20 metres the shot strays by up to about 0.9.
            controls.Look(way + new Vector3(slip.X * way.Z, slip.Y * way.Length(), -slip.X * way.X));
            yield return null;
        }

        // Without a charge this presses the trigger, and the next frame releases it. With one,
        // this is the release that throws. Either way the key ends up.
        runtime.Input.FeedKey(trigger, isDown: charge == 0);
        yield return null;
        runtime.Input.FeedKey(trigger, isDown: false);
        yield return null;
    }

    private Vector3 WayTo(NetPlayerState enemy, double since, Vector3 from, float speed, bool falls)
    {
        var (now, watched) = (Chest(enemy), (float)(runtime.Clock.Time - since));
        var way = now - controls.Eye;
        // Without a speed there is no flight time to divide by, so the aim goes straight at the
        // chest.
        if (speed <= 0)
            return way;

        var flight = way.Length() / speed;
        var pace = watched > 0 ? (now - from) / watched : Vector3.Zero;
        // Leads the target and lifts the aim against the fall. At 20 metres and speed 40 the
        // flight takes 0.5 seconds: a pace of 4 adds 2 metres, and a gravity of 10 adds 1.25
        // upwards.
        return way + pace.Flat() * flight + (falls ? -runtime.Physics.Gravity * flight * flight / 2 : Vector3.Zero);
    }
}
