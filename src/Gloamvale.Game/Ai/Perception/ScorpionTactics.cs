namespace Gloamvale.Game.Ai.Perception;

/// <summary>The drones' geometry. All of it lies in the horizontal plane.</summary>
public static class ScorpionTactics
{
    /// <param name="viewAngle">To each side.</param>
    /// <param name="closeRadius">Within it, the direction doesn't matter.</param>
    public static bool InViewCone(Vector3 forward, Vector3 toTarget, float viewAngle, float closeRadius) =>
        viewAngle >= 180 || toTarget.Flat().Length() <= closeRadius
        || (forward.Flat().LengthSquared() >= 1e-6f && Rotations.Between(forward.Flat(), toTarget.Flat()) < viewAngle);

    public static float BulletLeadTime(float distance, float bulletSpeed) => bulletSpeed <= 0 || distance <= 0 ? 0 : distance / bulletSpeed;

    /// <summary>Never slower than the walk. A cap of 0 is none.</summary>
    public static float ChaseSpeed(float walkSpeed, float multiplier, float maxSpeed) =>
        Math.Min(walkSpeed * Math.Max(multiplier, 1), maxSpeed > 0 ? Math.Max(walkSpeed, maxSpeed) : float.PositiveInfinity);

    public static (Vector3 Center, float Radius) Territory(IReadOnlyList<Vector3> points, float margin)
    {
        if (points.Count == 0)
            return default;

        var center = points.Aggregate(Vector3.Add) / points.Count;
        return (center, points.Max(point => (point - center).Flat().Length()) + Math.Max(margin, 0));
    }

    public static Vector3 ClampToTerritory(Vector3 position, Vector3 center, float radius) =>
        radius <= 0 ? position : Maths.MoveTowards(center with { Y = position.Y }, position, radius);
}
