using Gloamvale.Game.Core;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Hands;

namespace Gloamvale.Scripting.Piloting;

/// <summary>Where a walk may end.</summary>
/// <param name="IsMetAt">Gets the place of the player's feet.</param>
/// <param name="IsExact">The walk ends at the very point, where the ground allows.</param>
public sealed record Goal(Vector3 Point, Func<Vector3, bool> IsMetAt, bool IsExact = false)
{
    private const float Near = 0.8f;
    private const float ArmsLength = 1.7f;

    /// <summary>A little less than the hands reach, since a walk doesn't end at the very place.</summary>
    private const float Stretched = Const.PlayerRaycastLength - 0.15f;
    private const float SteepestLook = 62;

    /// <summary>What will do where no way leads to a comfortable place.</summary>
    public Goal? AtAStretch { get; private init; }

    /// <summary>On the point, or beside it with no wall between. The point may lie in a bush.</summary>
    public static Goal At(Vector3 point, PhysicsWorld physics) => new(
        point,
        feet => Vector3.Distance(feet, point) <= Near && !physics.IsWallBetween(point + Vector3.UnitY * 0.7f, feet + Vector3.UnitY * 0.7f),
        IsExact: true);

    /// <summary>Inside a zone, on an anchor that lies on the ground, and within reach and sight of anything else.</summary>
    public static Goal Of(SceneObject target, Terrain terrain)
    {
        if (target.Name.StartsWith("Zone_", StringComparison.Ordinal) && target.Get<Collider>() is { } zone)
            return Inside(zone);

        var lifted = target.Position + Vector3.UnitY * Terrain.StepRise;
        var isBare = target.GetInChildren<Collider>() is null && target.GetInChildren<Drawable>() is null;
        return isBare && terrain.Drop(lifted, Terrain.StepRise + 0.5f, out var ground) && ground.Distance > 0
            ? At(target.Position, target.Runtime.Physics)
            : InReachOf(target, terrain);
    }

    /// <summary>The points to aim at, the best first.</summary>
    public static IEnumerable<Vector3> AimPoints(SceneObject target)
    {
        var parts = target.GetAllInChildren<Collider>().Where(part => part.IsLive).OrderBy(part => part.IsTrigger)
            .Select(part => part.Bounds).Concat(target.GetAllInChildren<Drawable>().Take(1).Select(part => part.Bounds));
        return parts.SelectMany(box => new[] { box.Center, box.Center + Vector3.UnitY * box.Size.Y * 0.4f }).Take(8)
            .DefaultIfEmpty(target.Position);
    }

    /// <summary>How far the look goes until it meets the target; null when something else is in the way.</summary>
    public static float? Sight(Vector3 eye, Vector3 aim, SceneObject target)
    {
        var distance = Vector3.Distance(eye, aim);
        var ray = new Ray(eye, (aim - eye).Normalized());
        if (PlayerRaycaster.Cast(target.Runtime.Physics, ray, distance, Layers.PlayerRaycasterDefaultLayerMask) is not { } hit)
            return distance;

        if (target.GetInChildren<Collider>() is not null)
            return hit.Collider.Object.IsWithin(target) ? hit.Distance : null;

        // What has no collider of its own may lie in or on something that has one.
        var extent = target.GetInChildren<Drawable>()?.Bounds ?? Bounds.Around(aim, default);
        return extent.Grown(0.15f).Contains(hit.Point) || hit.Collider.Bounds.Contains(aim) ? hit.Distance : null;
    }

    private static Goal Inside(Collider zone)
    {
        var bounds = zone.Bounds.Grown(1);
        List<Collider> met = [];
        return new Goal(bounds.Center, feet =>
        {
            if (!bounds.Contains(feet))
                return false;

            var core = Terrain.Body(feet + Vector3.UnitY * 0.2f, feet.Y + Terrain.CrouchedHeight, radius: 0.01f);
            zone.Runtime.Physics.Overlap(core, LayerMask.Of(zone.Object.Layer), met, triggers: true);
            return met.Contains(zone);
        });
    }

    private static Goal InReachOf(SceneObject target, Terrain terrain)
    {
        var aims = AimPoints(target).ToList();
        var around = target.GetAllInChildren<Collider>()
            .Aggregate(Bounds.Around(aims[0], default), (sum, part) => sum.Including(part.Bounds))
            .Grown(Stretched + PlayerTemplate.EyeHeight);
        return new Goal(aims[0], feet => IsMet(feet, height => ArmsLength + height / 4))
        {
            AtAStretch = new Goal(aims[0], feet => IsMet(feet, _ => Stretched)),
        };

        bool IsMet(Vector3 feet, Func<float, float> reach)
        {
            if (!around.Contains(feet))
                return false;

            var standing = Terrain.Body(feet + Vector3.UnitY * Terrain.StepRise, feet.Y + PlayerTemplate.Height);
            var eye = feet + Vector3.UnitY * (terrain.Sweep(standing, Vector3.UnitY, 0.01f, out _) ? 1.05f : PlayerTemplate.EyeHeight);
            return aims.Exists(aim => MathF.Abs(Rotations.Between(aim - eye, Vector3.UnitY) - 90) < SteepestLook
                && Sight(eye, aim, target) <= reach(MathF.Abs(aim.Y - eye.Y)));
        }
    }
}
