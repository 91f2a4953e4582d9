using System.Runtime.CompilerServices;

namespace Gloamvale.Engine.Navigation;

/// <summary>A square of floor on which the body fits. A column of the grid has one for each storey.</summary>
internal struct NavCell
{
    public const int None = -1;
    public const int East = 0;
    public const int North = 1;
    public const int West = 2;
    public const int South = 3;
    public const float Size = 0.25f;

    public Vector3 Center;

    /// <summary>The floor's rise for each metre along x and z.</summary>
    public Vector2 Slope;

    public Sides Next;

    /// <summary>The index of the rectangle that this cell belongs to; none while an obstacle covers it.</summary>
    public int Patch;

    public byte Area;
    public byte Obstacles;

    public static int ColumnOf(float metres) => (int)MathF.Floor(metres / Size);

    /// <summary>The point of this square of floor that is nearest, seen from above.</summary>
    public readonly Vector3 Closest(Vector3 point)
    {
        var most = new Vector2(Size / 2 - 0.001f);
        var offset = Vector2.Clamp(new Vector2(point.X - Center.X, point.Z - Center.Z), -most, most);
        return Center + new Vector3(offset.X, Vector2.Dot(offset, Slope), offset.Y);
    }

    [InlineArray(4)]
    public struct Sides
    {
        private int _first;
    }
}

/// <summary>The columns of the grid, which lie on whole multiples of the cell size.</summary>
internal readonly record struct NavGrid(int Left, int Bottom, int Width, int Depth)
{
    public int Count => Width * Depth;

    public static NavGrid Over(Bounds bounds)
    {
        var (left, bottom) = (NavCell.ColumnOf(bounds.Min.X), NavCell.ColumnOf(bounds.Min.Z));
        return new NavGrid(left, bottom, NavCell.ColumnOf(bounds.Max.X) - left + 1, NavCell.ColumnOf(bounds.Max.Z) - bottom + 1);
    }

    public NavGrid Within(NavGrid other)
    {
        var (left, bottom) = (Math.Max(Left, other.Left), Math.Max(Bottom, other.Bottom));
        var (right, top) = (Math.Min(Left + Width, other.Left + other.Width), Math.Min(Bottom + Depth, other.Bottom + other.Depth));
        return new NavGrid(left, bottom, Math.Max(right - left, 0), Math.Max(top - bottom, 0));
    }

    /// <summary>The column of a point; none outside the grid.</summary>
    public int IndexOf(Vector3 point)
    {
        var (x, z) = (NavCell.ColumnOf(point.X) - Left, NavCell.ColumnOf(point.Z) - Bottom);
        return (uint)x < Width && (uint)z < Depth ? z * Width + x : NavCell.None;
    }

    public Vector3 CenterOf(int index) => new Vector3(Left + index % Width + 0.5f, 0, Bottom + index / Width + 0.5f) * NavCell.Size;
}
