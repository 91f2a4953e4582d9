namespace Gloamvale.Scripting.Piloting;

/// <summary>One hand on the keys and one on the mouse, and what their owner sees of the player.</summary>
public abstract class Controls(Runtime runtime)
{
    /// <summary>A turn acts on the walk only a step later, so the player stops while he is further off than this.</summary>
    private const float WidestMiss = 12;

    /// <summary>The lowest point of the player's body.</summary>
    public abstract Vector3 Feet { get; }

    public abstract Vector3 Eye { get; }

    public abstract bool IsSitting { get; }

    public abstract bool IsGrounded { get; }

    /// <summary>Yaw and pitch.</summary>
    protected abstract Vector2 View { get; }

    /// <summary>Degrees for each step of the mouse.</summary>
    protected abstract Vector2 Sensitivity { get; }

    public void Tap(Key key)
    {
        runtime.Input.FeedKey(key, isDown: true);
        runtime.Input.FeedKey(key, isDown: false);
    }

    /// <summary>
    /// Moves the mouse so that the player looks this way after the next frame. Returns by how many degrees he is off until then.
    /// </summary>
    public float Look(Vector3 direction)
    {
        var wanted = Rotations.ToAngles(Rotations.Looking(direction));
        var turn = new Vector2(Rotations.Signed(wanted.Y - View.X), Rotations.Signed(wanted.X - View.Y));
        runtime.Input.FeedMovement(turn / Sensitivity);
        return MathF.Max(MathF.Abs(turn.X), MathF.Abs(turn.Y));
    }

    /// <summary>Turns this way, and walks once the player looks there.</summary>
    public void Head(Vector3 direction) => runtime.Input.FeedKey(Key.W, isDown: Look(direction.Flat()) < WidestMiss);

    public void Halt() => runtime.Input.FeedKey(Key.W, isDown: false);
}
