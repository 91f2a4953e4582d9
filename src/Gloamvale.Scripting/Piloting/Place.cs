namespace Gloamvale.Scripting.Piloting;

public enum Gait
{
    Walk,
    Crouch,
    Jump,
}

/// <summary>A point of the <see cref="WalkMap"/> where the player can stand.</summary>
public sealed class Place(Vector3 feet)
{
    public Vector3 Feet { get; internal set; } = feet;

    /// <summary>Null until somebody has looked, and again when something has changed nearby.</summary>
    internal List<Move>? Departures { get; set; }
}

public sealed record Move(Place From, Place To, Gait Gait)
{
    public float Length => Vector3.Distance(From.Feet, To.Feet);

    /// <summary>The detour, in metres, that a player would rather make than jump, crouch or drop.</summary>
    public float Trouble =>
        Gait switch { Gait.Jump => 8, Gait.Crouch => 2, _ => 0 } + (MathF.Abs(From.Feet.Y - To.Feet.Y) > Terrain.StepRise ? 4 : 0);

    public override string ToString() => $"a {Gait.ToString().ToLowerInvariant()} from {From.Feet:F2} to {To.Feet:F2}";
}
