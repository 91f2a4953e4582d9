/*
 * Sweeps a sphere along one step and reports the first collider on the way that the predicate
 * doesn't let through.
 */
namespace Gloamvale.Game.Battle.Weapons;

/// <summary>What something that flies through a match meets, apart from what it passes by.</summary>
internal sealed class FlightPath(PhysicsWorld physics, float radius, Predicate<Collider> isPassedBy)
{
    private const float Standstill = 1e-6f;

    private readonly List<Hit> _hits = [];

    public bool TryHit(Vector3 from, Vector3 step, out Hit nearest)
    {
        nearest = default;
        // Compared squared, so a step shorter than 0.001 has no direction worth sweeping and meets
        // nothing.
        if (step.LengthSquared() < Standstill)
            return false;

        physics.SweepAll(Volume.Sphere(from, radius), step, step.Length(), LayerMask.All, _hits, sorted: true);
        foreach (var hit in _hits)
        {
            if (isPassedBy(hit.Collider))
                continue;

            nearest = hit;
            return true;
        }
        return false;
    }
}
