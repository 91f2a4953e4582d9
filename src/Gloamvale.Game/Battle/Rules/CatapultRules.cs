namespace Gloamvale.Game.Battle.Rules;

/// <summary>Why a player can't get on a catapult.</summary>
public enum MountReject : byte
{
    None = 0,
    NotNormal = 1,
    TooFar = 2,
    Taken = 3,
    AlreadyRiding = 4,
    WrongTeam = 5,
}

/// <summary>Why a catapult doesn't shoot. Without an arc there is no point to aim at.</summary>
public enum CatapultFireReject : byte
{
    None = 0,
    NotRider = 1,
    NotNormal = 2,
    Reloading = 3,
    Match = 4,
    NoArc = 5,
    Shield = 6,
}

/// <summary>Who rides a catapult, how far it turns and tilts, what its shield does, and where its shot flies. Angles are degrees.</summary>
public static class CatapultRules
{
    /// <summary>The shortest shot, in metres.</summary>
    public const float MinRange = 6;

    public const float DefaultReach = 35;

    /// <summary>How near a player has to be to get on.</summary>
    public const float MountDistance = 4;

    public static readonly Vector3 RiderCameraOffset = new(0.1f, 3.5f, 1.2f);

    private const float ArcHeight = 4;
    private const float ShieldSpeed = 2;
    private static readonly Quaternion RiderCameraTurn = Rotations.FromAngles(10, 180);

    public static MountReject CanMount(PlayerNetState state, float distance, bool isSeatFree, bool alreadyRides, bool isOwnTeams)
    {
        if (alreadyRides)
            return MountReject.AlreadyRiding;
        if (!isOwnTeams)
            return MountReject.WrongTeam;
        if (state != PlayerNetState.Normal)
            return MountReject.NotNormal;
        if (distance > MountDistance)
            return MountReject.TooFar;
        return isSeatFree ? MountReject.None : MountReject.Taken;
    }

    public static CatapultFireReject CanFire(
        bool isRider, PlayerNetState state, bool matchAllows, double now, double readyAt, bool isShieldActive)
    {
        if (!isRider)
            return CatapultFireReject.NotRider;
        if (state != PlayerNetState.Normal)
            return CatapultFireReject.NotNormal;
        if (!matchAllows)
            return CatapultFireReject.Match;
        if (isShieldActive)
            return CatapultFireReject.Shield;
        return now < readyAt ? CatapultFireReject.Reloading : CatapultFireReject.None;
    }

    public static float ReloadLeft(double now, double readyAt) => (float)Math.Max(0, readyAt - now);

    public static float ReachOrDefault(float maxRange) => maxRange > MinRange ? maxRange : DefaultReach;

    /// <summary>Keeps the yaw within the half angle to either side of the catapult's facing.</summary>
    public static float ClampYaw(float facing, float wanted, float halfAngle)
    {
        var turn = Rotations.Wrap(wanted - facing);
        return facing + Math.Clamp(turn > 180 ? turn - 360 : turn, -halfAngle, halfAngle);
    }

    /// <summary>The sling's tilt for the pitch of the rider's look.</summary>
    public static float TiltForPitch(float pitch, float up, float down) => Math.Clamp(-pitch, -down, up);

    public static float ClampRiderPitch(float pitch, float up, float down) => Math.Clamp(pitch, -up, down);

    public static void RiderCamera(
        Vector3 slingPosition, Quaternion slingRotation, float tilt, out Vector3 position, out Quaternion rotation)
    {
        var tilted = slingRotation * Rotations.FromAngles(tilt, 0);
        position = slingPosition + Vector3.Transform(RiderCameraOffset, tilted);
        rotation = tilted * RiderCameraTurn;
    }

    /// <summary>The shield's next height, from 0 (lowered) to 1.</summary>
    public static float ShieldLift(float lift, bool up, float seconds) => Maths.MoveTowards(lift, up ? 1 : 0, ShieldSpeed * seconds);

    public static float ShieldAngle(float lift)
    {
        lift = Maths.Clamp01(lift);
        return lift * lift * (3 - 2 * lift) * 90;
    }

    /// <summary>A shield protects until it is fully down.</summary>
    public static bool ShieldActive(bool up, float lift) => up || lift > 0;

    /// <summary>Where the shot is after that part of its flight, 0 to 1.</summary>
    public static Vector3 ShotPositionAt(Vector3 from, Vector3 to, float flown)
    {
        flown = Maths.Clamp01(flown);
        return Vector3.Lerp(from, to, flown) + Vector3.UnitY * (ArcHeight * MathF.Sin(MathF.PI * flown));
    }

    public static bool IsHit(Vector3 impact, PvPBase shooter, PvPBase target, Vector3 targetPosition, float radius) =>
        TeamRules.IsEnemy(shooter, target) && Vector3.Distance(impact, targetPosition) <= radius;
}

public static class BallisticRules
{
    /// <summary>Moves the target along its bearing until it is neither too near nor too far. Its height stays.</summary>
    public static Vector3 ClampRange(Vector3 from, Vector3 to, float min, float max)
    {
        var way = (to - from).Flat();
        var distance = way.Length();
        var wanted = Math.Clamp(distance, min, max);
        return distance < 1e-4f || MathF.Abs(wanted - distance) < 1e-6f * Math.Max(wanted, distance)
            ? to
            : (from + way / distance * wanted) with { Y = to.Y };
    }
}
