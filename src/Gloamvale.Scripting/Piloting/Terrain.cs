using Gloamvale.Game.Player;

namespace Gloamvale.Scripting.Piloting;

/// <summary>A level's collision as the player's legs find it. What he can open, and what he carries, is not in his way.</summary>
public sealed class Terrain(SceneObject player, LayerMask mask, IReadOnlyList<IWayOpener> openers)
{
    public const float StepRise = 0.32f;
    public const float CrouchedHeight = 1;

    /// <summary>A little less than the player has, since the real body slides round corners.</summary>
    public const float Radius = PlayerTemplate.Radius - 0.04f;

    private const float LeastFlatness = 0.8f;
    private const float ProbeSpacing = 0.25f;

    private readonly List<Hit> _hits = [];
    private Dictionary<Collider, Bounds> _solids = [];

    private PhysicsWorld Physics => player.Runtime.Physics;

    public static Volume Body(Vector3 feet, float head, float radius = Radius) =>
        Volume.Capsule(feet + Vector3.UnitY * radius, feet with { Y = MathF.Max(head - radius, feet.Y + radius + 0.01f) }, radius);

    public static bool IsFooting(Hit ground) => ground.Normal.Y >= LeastFlatness;

    /// <summary>Takes the level as it is now, and returns where something has come, gone or moved since the last time.</summary>
    public List<Bounds> Refresh()
    {
        var before = _solids;
        _solids = player.Runtime.Scenes.Active.GetAll<Collider>().Where(IsSolid).ToDictionary(solid => solid, solid => solid.Bounds);
        return [.. OnlyIn(_solids, before), .. OnlyIn(before, _solids)];

        static IEnumerable<Bounds> OnlyIn(Dictionary<Collider, Bounds> these, Dictionary<Collider, Bounds> those) =>
            these.Where(solid => !those.TryGetValue(solid.Key, out var place) || place != solid.Value).Select(solid => solid.Value);
    }

    public bool Sweep(Volume volume, Vector3 direction, float length, out Hit hit)
    {
        Physics.SweepAll(volume, direction, length, mask, _hits, sorted: true);
        foreach (var met in _hits)
        {
            hit = met;
            if (_solids.ContainsKey(hit.Collider))
                return true;
        }

        hit = default;
        return false;
    }

    /// <summary>What feet that are let down from this point meet.</summary>
    public bool Drop(Vector3 feet, float depth, out Hit ground) =>
        Sweep(Volume.Sphere(feet + Vector3.UnitY * Radius, Radius), -Vector3.UnitY, depth, out ground);

    /// <summary>Whether a body of this size gets there in a line, over even ground.</summary>
    public bool IsStraight(Vector3 from, Vector3 to, float height, float radius)
    {
        var probes = (int)MathF.Ceiling(Vector3.Distance(from.Flat(), to.Flat()) / ProbeSpacing);
        var feet = from;
        for (var probe = 1; probe <= probes; probe++)
        {
            var lifted = feet + Vector3.UnitY * StepRise;
            var next = Vector3.Lerp(from, to, (float)probe / probes) with { Y = lifted.Y };
            if (Sweep(Body(lifted, feet.Y + height, radius), next - lifted, Vector3.Distance(lifted, next), out _)
                || !Physics.Raycast(new Ray(next, -Vector3.UnitY), StepRise + 0.22f, mask, out var ground)
                || !IsFooting(ground) || ground.Point.Y > feet.Y + 0.22f)
            {
                return false;
            }

            feet = ground.Point;
        }

        return MathF.Abs(feet.Y - to.Y) < StepRise;
    }

    /// <summary>What the player has to open before he can go there, if it is within so many metres.</summary>
    public (Collider Obstacle, IWayOpener Opener)? ObstacleBetween(Vector3 from, Vector3 to, float height, float within)
    {
        var body = Body(from + Vector3.UnitY * StepRise, from.Y + height);
        Physics.SweepAll(body, (to - from).Flat(), MathF.Min((to - from).Flat().Length(), within), mask, _hits, sorted: true);
        if (to.Y < from.Y - StepRise && _hits.Count == 0)
            Physics.SweepAll(Body(to with { Y = from.Y }, from.Y + height), -Vector3.UnitY, from.Y - to.Y, mask, _hits, sorted: true);

        foreach (var hit in _hits)
        {
            if (OpenerOf(hit.Collider) is { } opener)
                return (hit.Collider, opener);
        }

        return null;
    }

    private IWayOpener? OpenerOf(Collider collider) => openers.FirstOrDefault(opener => opener.CanOpen(collider));

    private bool IsSolid(Collider collider) => collider is { IsLive: true, IsTrigger: false } && mask.Contains(collider.Object.Layer)
        && !collider.Object.IsWithin(player) && OpenerOf(collider) is null;
}
