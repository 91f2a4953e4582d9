namespace Gloamvale.Engine.Navigation;

/// <summary>A solid of the level. Every one is in the way; the top of a walkable one is floor, where it isn't too steep.</summary>
public readonly record struct NavBox(OrientedBox Box, bool IsWalkable = true, string? Area = null);

/// <summary>The body that a mesh is made for.</summary>
/// <param name="Climb">The highest step.</param>
/// <param name="Slope">The steepest floor, in degrees.</param>
public sealed record NavBody(float Radius = 0.4f, float Height = 2, float Climb = 0.3f, float Slope = 30);

/// <summary>A set of a mesh's named areas.</summary>
public readonly record struct AreaMask(uint Bits)
{
    public static AreaMask All => new(uint.MaxValue);

    public static AreaMask operator ~(AreaMask mask) => new(~mask.Bits);

    public static AreaMask operator |(AreaMask a, AreaMask b) => new(a.Bits | b.Bits);

    internal static AreaMask Of(int area) => new(1u << area);

    internal bool Contains(int area) => Contains(Of(area));

    internal bool Contains(AreaMask all) => (Bits & all.Bits) == all.Bits;
}

/// <summary>A place on the mesh.</summary>
public readonly record struct NavPoint(Vector3 Position, string Area)
{
    internal int Cell { get; init; }
}
