/*
 * Decides whether a melee swing reaches a target, by height, distance and angle.
 */
namespace Gloamvale.Game.Battle.Rules;

public static class MeleeRules
{
    private const float MostHeight = 2;
    private const float ReachSlack = 0.5f;
    private const float TouchDistance = 0.5f;

    /// <summary>Whether a swing meets a target. Only the horizontal direction counts for the angle.</summary>
    public static bool InReach(Vector3 head, Vector3 forward, Vector3 chest, float range, float angle)
    {
        var way = (chest - head).Flat();
        forward = forward.Flat();
        if (MathF.Abs(chest.Y - head.Y) > MostHeight || Vector3.Distance(head, chest) > range + ReachSlack)
            return false;

        // The angle is the full width of the swing, so 90 allows 45 to either side. A target
        // almost straight above or below, or a vertical look, gives no usable direction and passes
        // without the angle test.
        return way.LengthSquared() < TouchDistance * TouchDistance || forward.LengthSquared() < 1e-4f
            || Rotations.Between(forward, way) <= angle * 0.5f;
    }
}
