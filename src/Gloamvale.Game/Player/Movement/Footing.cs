namespace Gloamvale.Game.Player.Movement;

/// <summary>What the player's movement asks of the ground and the walls around him.</summary>
public sealed class Footing(PlayerMovementSettings settings, PhysicsWorld physics)
{
    /// <summary>The upward share of the normal of the steepest face that can be walked up: 40 degrees.</summary>
    private const float WalkableFace = 0.766f;

    /// <summary>The same for a touch on an edge. The round foot rolls over edges up to about two thirds of its radius.</summary>
    private const float ClimbableEdge = 0.3f;

    private const float Skin = 0.02f;

    private readonly List<Hit> _hits = [];

    /// <summary>The centre of the capsule's lower ball.</summary>
    private Vector3 Ankle => settings.Collider.Volume is var body ? body.Center - Vector3.UnitY * body.HalfSize.Y : default;

    private float Radius => settings.Collider.Radius;

    public bool IsGrounded() =>
        physics.Overlaps(Volume.Sphere(settings.GroundChecker.Position, settings.SphereRadius), settings.GroundLayer);

    public string Surface()
    {
        var foot = Volume.Sphere(Ankle, Radius * 0.7f);
        return physics.Sweep(foot, -Vector3.UnitY, 2 * Radius, settings.GroundLayer, out var hit) ? hit.Collider.Surface : "";
    }

    public bool HasHeadroom(float height)
    {
        var column = Volume.Capsule(Ankle + Vector3.UnitY * Radius, Ankle + Vector3.UnitY * (height - 2 * Radius), Radius - 2 * Skin);
        return !physics.Overlaps(column, settings.GroundLayer);
    }

    /// <summary>The vertical speed at which this walk follows the ground.</summary>
    public float RiseOfGround(Vector3 walk) =>
        FindWalkableFace(Ankle, 2 * Radius, out var normal) ? -Vector3.Dot(walk, normal) / normal.Y : 0;

    /// <summary>The walk without its share into what is too steep to climb. Upright walls are left to physics.</summary>
    /// <param name="isClimbing">It leads up a slope or over an edge.</param>
    public Vector3 AlongSteepFaces(Vector3 walk, out bool isClimbing)
    {
        isClimbing = false;
        physics.SweepAll(Volume.Sphere(Ankle, Radius), walk, walk.Length() * Clock.FixedStep + Skin, settings.GroundLayer, _hits);
        foreach (var hit in _hits)
        {
            var away = hit.Normal.Flat().Normalized();
            if (hit.Normal.Y is < 0.02f or > 0.99f || Vector3.Dot(walk, away) >= 0)
                continue;

            if (CanClimb(hit, away))
                isClimbing = true;
            else
                walk -= away * Vector3.Dot(walk, away);
        }

        return walk;
    }

    /// <summary>What is loose is walked into, and so pushed aside.</summary>
    private bool CanClimb(Hit hit, Vector3 away) =>
        hit.Normal.Y >= WalkableFace
        || hit.Collider.Body is { IsKinematic: false }
        || (hit.Normal.Y >= ClimbableEdge && FindWalkableFace(hit.Point - away * Skin / 2 + Vector3.UnitY * Radius, Radius + Skin, out _));

    private bool FindWalkableFace(Vector3 above, float depth, out Vector3 normal)
    {
        physics.Raycast(new Ray(above, -Vector3.UnitY), depth, settings.GroundLayer, out var hit);
        normal = hit.Normal;
        return normal.Y >= WalkableFace;
    }
}
