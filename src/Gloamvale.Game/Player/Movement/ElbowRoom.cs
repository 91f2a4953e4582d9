namespace Gloamvale.Game.Player.Movement;

/// <summary>Keeps a player out of other people. They are moved without physics, so that colliders can't stop him in time.</summary>
public static class ElbowRoom
{
    private const float PushPerMetre = 8;
    private const float FastestPush = 3;

    /// <summary>Stops a walk before another person, and leads away from one who is too near.</summary>
    /// <param name="evenly">The way to push when both stand on one point.</param>
    /// <param name="distance">From one's middle to the other's: coats are wider than colliders.</param>
    /// <param name="play">
    /// How much nearer they may be without being pushed. Two players see each other late, and would both tremble.
    /// </param>
    public static Vector3 Keep(Vector3 walk, Vector3 feet, Vector3 other, Vector3 evenly, float distance, float play = 0)
    {
        var way = feet - other;

        // One may stand on somebody's head.
        if (MathF.Abs(way.Y) > PlayerTemplate.Height - PlayerTemplate.Radius)
            return walk;

        var gap = way.Flat().Length();
        var away = gap > 0.01f ? way.Flat() / gap : evenly;
        var speed = gap > distance
            ? (distance - gap) / Clock.FixedStep
            : Math.Clamp((distance - play - gap) * PushPerMetre, 0, FastestPush);
        return walk + away * MathF.Max(speed - Vector3.Dot(walk, away), 0);
    }

    /// <summary>
    /// Where to meet somebody who goes from one place to another: as soon as he is so near, or else where he comes nearest.
    /// </summary>
    public static Vector3 MeetingPlace(Vector3 feet, Vector3 from, Vector3 to, float distance)
    {
        var (way, there) = ((to - from).Flat(), (feet - from).Flat());
        var length = way.Length();
        if (length < 0.01f || there.Length() <= distance)
            return from;

        way /= length;
        var nearest = Vector3.Dot(there, way);
        var aside = there.LengthSquared() - nearest * nearest;
        var early = aside < distance * distance ? MathF.Sqrt(distance * distance - aside) : 0;
        return from + way * Math.Clamp(nearest - early, 0, length);
    }
}
