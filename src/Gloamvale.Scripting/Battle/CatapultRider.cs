/*
 * Decides whether this player should take his team's catapult, and plays the ride as fed keys and
 * turns of the view, one frame per yield. Free is the question to ask before Ride. Ride mounts,
 * then alternates Load and Shoot while prey remains and no enemy is near the seat, and dismounts
 * if still mounted. Free applies the same two tests, so a ride that could not fire is not begun.
 */
using Gloamvale.Game.Battle.Catapults;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Scripting.Battle;

/// <summary>Serves his team's catapult while enemies stand in its reach, and hides behind its shield while it loads.</summary>
internal sealed class CatapultRider(Runtime runtime, MatchControls controls, Marksman eyes, NetPlayerState me, Func<bool> canAct)
{
    /// <summary>
    /// Measured from the seat to the enemy. Ride tests it between shots, so a load and shot already
    /// begun are played out.
    /// </summary>
    private const float Alarm = 9;
    private const float AimSeconds = 0.6f;
    private const float MountSeconds = 1;
    private const float FlightSeconds = 2;
    private const float ShieldSeconds = 0.7f;

    /// <summary>
    /// The loops test this on each pass, so losing the mount or the ability to act ends them early.
    /// </summary>
    private bool IsRiding => controls.IsRiding && canAct();

    /// <summary>The team's free catapult, if this player is the nearest of several to it. A player without mates leaves it alone.</summary>
    public CatapultNet? Free()
    {
        if (me.HasApple || CatapultOf(me.Base) is not { IsFree: true } catapult || Prey(catapult) is null || IsInDanger(catapult))
            return null;

        // The list includes this player, who carries no apple at this point, so a count above one
        // means that a mate is there too.
        var mates = runtime.Network.All<NetPlayerState>().Where(other => other.Base == me.Base && !other.HasApple).ToList();
        return mates.Count > 1 && mates.MinBy(mate => Vector3.Distance(mate.Object.Position, catapult.Seat)) == me ? catapult : null;
    }

    /// <summary>From beside it, until there is nobody left to aim at or somebody comes too near.</summary>
    public IEnumerable Ride(CatapultNet catapult)
    {
        controls.Halt();
        foreach (var frame in runtime.FramesOfPress(Key.E))
            yield return frame;
        // Mounting may take some frames. If it has not happened within a second, the loop below is
        // skipped and E is not pressed again.
        for (var deadline = runtime.Clock.Time + MountSeconds; !IsRiding && runtime.Clock.Time < deadline;)
            yield return null;

        // Prey is chosen anew for each shot, before loading, and kept until the shot.
        while (IsRiding && !IsInDanger(catapult) && Prey(catapult) is { } prey)
        {
            foreach (var frame in Load(catapult).Then(() => Shoot(prey)))
                yield return frame;
        }

        if (IsRiding)
        {
            foreach (var frame in runtime.FramesOfPress(Key.E))
                yield return frame;
        }
    }

    private IEnumerable Load(CatapultNet catapult)
    {
        // With 3 seconds left to load, F is held for about 2.3 and let go at 0.7, which leaves the
        // shield time to vanish before the shot.
        if (catapult.ReloadLeft > ShieldSeconds)
        {
            runtime.Input.FeedKey(Key.F, isDown: true);
            while (IsRiding && catapult.ReloadLeft > ShieldSeconds)
                yield return null;
            // Reached also when the ride ends early, so that F does not stay down.
            runtime.Input.FeedKey(Key.F, isDown: false);
        }
        while (IsRiding && (catapult.ReloadLeft > 0 || catapult.IsShieldActive))
            yield return null;
    }

    private IEnumerable Shoot(NetPlayerState prey)
    {
        var (since, from) = (runtime.Clock.Time, prey.Object.Position);
        while (IsRiding && prey.IsSpawned && runtime.Clock.Time < since + AimSeconds)
        {
            var watched = (float)(runtime.Clock.Time - since);
            // Average speed since aiming began. In the first frame no time has passed, and zero
            // avoids a division by it.
            var pace = watched > 0 ? (prey.Object.Position - from).Flat() / watched : Vector3.Zero;
            // Aims ahead by flight time and lag: at 3 metres a second and 0.1 seconds of lag, 3 *
            // 2.1 = 6.3 metres.
            controls.Look(prey.Object.Position + pace * (FlightSeconds + eyes.Lag) - controls.Eye);
            yield return null;
        }
        foreach (var frame in runtime.FramesOfPress(Key.MouseLeft))
            yield return frame;
    }

    private CatapultNet? CatapultOf(PvPBase team) => runtime.Network.All<CatapultNet>().FirstOrDefault(catapult => catapult.Team == team);

    private bool IsInDanger(CatapultNet catapult) =>
        eyes.Enemies().Any(enemy => Vector3.Distance(enemy.Object.Position, catapult.Seat) < Alarm);

    /// <summary>The enemy with the apple, or else the one nearest to the catapult.</summary>
    private NetPlayerState? Prey(CatapultNet catapult) => eyes.Enemies().Where(enemy => CanHit(catapult, enemy))
        .OrderByDescending(enemy => enemy.HasApple)
            .ThenBy(enemy => Vector3.Distance(enemy.Object.Position, catapult.Seat)).FirstOrDefault();

    private bool CanHit(CatapultNet catapult, NetPlayerState enemy)
    {
        var way = (enemy.Object.Position - catapult.Seat).Flat();
        // X before Z makes +Z zero degrees and +X ninety, to compare with the catapult's yaw: a
        // way of (5, 0, 5) gives 45.
        var bearing = float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
        return way.Length() is > CatapultRules.MinRange and var distance && distance < catapult.MaxRange
            && MathF.Abs(Rotations.Signed(catapult.Object.Angles.Y - bearing)) < me.Config.CatapultTurnAngle;
    }
}
