namespace Gloamvale.Game.Player.Movement;

/// <summary>
/// Keeps a player out of others. In a match he sees them a little late, and so may run into somebody's middle, where no collider holds him
/// back.
/// </summary>
public static class ElbowRoom
{
    private const float PushPerMetre = 8;
    private const float FastestPush = 3;

    /// <summary>The walk without its share into the other one, and with a push away from him if he is too near.</summary>
    /// <param name="evenly">Where to when both stand on one point.</param>
    /// <param name="distance">From one's middle to the other's: coats are wider than colliders.</param>
    public static Vector3 Keep(Vector3 walk, Vector3 feet, Vector3 other, Vector3 evenly, float distance = 0.8f)
    {
        var way = feet - other;
        var gap = way.Flat().Length();

        // One may stand on somebody's head.
        if (gap >= distance || MathF.Abs(way.Y) > PlayerTemplate.Height - PlayerTemplate.Radius)
            return walk;

        var away = gap > 0.01f ? way.Flat() / gap : evenly;
        return walk + away * (MathF.Min((distance - gap) * PushPerMetre, FastestPush) - MathF.Min(Vector3.Dot(walk, away), 0));
    }
}
