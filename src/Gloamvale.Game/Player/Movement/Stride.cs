namespace Gloamvale.Game.Player.Movement;

/// <summary>
/// Walks a body. The walk is forced on it in every step, so every slope and edge would become a launching ramp if it were let.
/// </summary>
public sealed class Stride(Body body, Footing footing)
{
    /// <summary>Taken from the vertical speed in each step of a walk, to hold the feet on the ground.</summary>
    private const float GroundPull = 0.2f;

    private float _lastRise;

    /// <param name="walk">Level, in metres a second. Zero brings the body to a halt.</param>
    /// <param name="isOnFoot">It stands on the ground and isn't about to leave it.</param>
    public void Walk(Vector3 walk, bool isOnFoot)
    {
        var rise = body.Velocity.Y;
        if (walk != Vector3.Zero)
        {
            walk = footing.AlongSteepFaces(walk, out var isClimbing);
            if (isOnFoot)
                rise = MathF.Min(rise, footing.RiseOfGround(walk)) - GroundPull;
            else if (isClimbing)
                rise = MathF.Min(rise, MathF.Max(_lastRise, 0));
            body.Velocity = walk with { Y = rise };
        }
        else if (body.Velocity.Flat().LengthSquared() > 1e-6f)
        {
            // A player who stops on the way up a ramp doesn't hop.
            body.Velocity = new Vector3(0, isOnFoot ? MathF.Min(rise, 0) : rise, 0);
        }

        _lastRise = body.Velocity.Y;
    }

    /// <summary>Notes the speed of the jump: beside a rail or a kerb, the player never rises faster than in the step before.</summary>
    public void LeaveGround() => _lastRise = body.Velocity.Y;
}
