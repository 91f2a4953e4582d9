namespace Gloamvale.Game.Cinematics;

/// <summary>A place in a film: a point, a name in the level, or an actor wherever he is at that moment.</summary>
public readonly record struct Spot
{
    private Vector3 Offset { get; init; }

    private Vector3 OwnOffset { get; init; }

    internal string? Name { get; private init; }

    private SceneObject? Object { get; init; }

    public static implicit operator Spot(Vector3 point) => new() { Offset = point };

    public static implicit operator Spot((float X, float Y, float Z) point) => new Vector3(point.X, point.Y, point.Z);

    public static implicit operator Spot(string name) => new() { Name = name };

    public static implicit operator Spot(SceneObject thing) => new() { Object = thing };

    public static implicit operator Spot(Actor actor) => actor.Object;

    public Spot Up(float metres) => Plus(0, metres, 0);

    /// <summary>Along the world's axes.</summary>
    public Spot Plus(float x, float y, float z) => this with { Offset = Offset + new Vector3(x, y, z) };

    /// <summary>The way that the anchor or actor faces.</summary>
    public Spot Ahead(float metres, float right = 0, float up = 0) => this with { OwnOffset = OwnOffset + new Vector3(right, up, metres) };

    internal Vector3 PositionIn(Film film) => BaseIn(film) is { } thing
        ? thing.Position + Vector3.Transform(OwnOffset, thing.Rotation) + Offset
        : OwnOffset + Offset;

    internal Quaternion RotationIn(Film film) => BaseIn(film)?.Rotation ?? Quaternion.Identity;

    private SceneObject? BaseIn(Film film) => Name is null ? Object : film.Find(Name);
}
