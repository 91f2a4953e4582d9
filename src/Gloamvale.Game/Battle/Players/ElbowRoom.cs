using Gloamvale.Game.Player;

namespace Gloamvale.Game.Battle.Players;

/// <summary>
/// Keeps a player out of the others. He sees them a little late, and so may run into somebody's middle, where no collider holds him back.
/// </summary>
public static class ElbowRoom
{
    /// <summary>From one's middle to the other's: coats are wider than colliders.</summary>
    private const float Distance = 0.8f;

    private const float PushPerMetre = 8;
    private const float FastestPush = 3;

    /// <summary>The walk without its share into the other one, and with a push away from him if he is too near.</summary>
    /// <param name="evenly">Where to when both stand on one point.</param>
    public static Vector3 Keep(Vector3 walk, Vector3 feet, Vector3 other, Vector3 evenly)
    {
        var way = feet - other;
        var gap = way.Flat().Length();

        // One may stand on somebody's head.
        if (gap >= Distance || MathF.Abs(way.Y) > PlayerTemplate.Height - PlayerTemplate.Radius)
            return walk;

        var away = gap > 0.01f ? way.Flat() / gap : evenly;
        return walk + away * (MathF.Min((Distance - gap) * PushPerMetre, FastestPush) - MathF.Min(Vector3.Dot(walk, away), 0));
    }
}
