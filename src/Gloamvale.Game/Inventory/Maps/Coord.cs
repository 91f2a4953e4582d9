namespace Gloamvale.Game.Inventory.Maps;

/// <summary>A cell's place. In the inventory, x is the index in its area and y the number of the area.</summary>
public record struct Coord
{
    public static readonly Coord Zero = new(0, 0);

    /// <summary>Where a resident is that is on no cell.</summary>
    public static readonly Coord Default = new(int.MinValue, int.MinValue);

    public static readonly IReadOnlyList<Coord> Directions = [new(1, 0), new(0, -1), new(-1, 0), new(0, 1)];
    public static readonly IReadOnlyList<Coord> Diagonals = [new(-1, 1), new(1, 1), new(1, -1), new(-1, -1)];

    public int x;
    public int y;

    public Coord(int x, int y) => (this.x, this.y) = (x, y);

    public static Coord operator +(Coord a, Coord b) => new(a.x + b.x, a.y + b.y);

    public static Coord operator -(Coord a, Coord b) => new(a.x - b.x, a.y - b.y);

    public static Coord operator *(Coord a, int factor) => new(a.x * factor, a.y * factor);

    public static Coord Neighbor(Coord coord, int direction) => coord + Directions[direction];

    public static Coord DiagonalNeighbor(Coord coord, int direction) => coord + Diagonals[direction];

    public readonly bool IsNeighbor(Coord other) => Directions.Contains(other - this);

    public readonly int[] ToArray() => [x, y];

    public override readonly string ToString() => $":[{x},{y}]";
}
