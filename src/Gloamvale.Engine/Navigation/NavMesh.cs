namespace Gloamvale.Engine.Navigation;

/// <summary>Where agents can walk: small cells of floor, joined to their neighbours.</summary>
public sealed class NavMesh
{
    /// <summary>The area of all floor that has no other name.</summary>
    public const string Walkable = "Walkable";

    private readonly NavGrid _grid;
    private readonly int[] _firstCell;
    private readonly List<string> _areas;
    private readonly NavBody _body;

    internal NavMesh(NavGrid grid, NavCell[] cells, int[] firstCell, List<string> areas, NavBody body)
    {
        _grid = grid;
        Cells = cells;
        _firstCell = firstCell;
        _areas = areas;
        _body = body;
        PatchGraph = new NavPatches(this);
        PatchGraph.Gather(grid);
    }

    /// <summary>The rectangles of open floor, each as the bounds of its cells' centres, for showing the mesh.</summary>
    public IEnumerable<(Bounds Bounds, string Area)> Patches =>
        PatchGraph.All.Where(patch => patch.Origin != NavCell.None).Select(patch => (patch.Bounds, _areas[patch.Area]));

    internal NavCell[] Cells { get; }

    internal NavPatches PatchGraph { get; }

    /// <summary>May run on any thread.</summary>
    public static NavMesh Bake(IEnumerable<NavBox> boxes, NavBody? body = null) => NavMeshBaker.Bake([.. boxes], body ?? new NavBody());

    /// <summary>An area exists from the moment it is named, since a link may belong to one that no floor has.</summary>
    public AreaMask MaskOf(string area)
    {
        if (!_areas.Contains(area))
            _areas.Add(area);
        return AreaMask.Of(_areas.IndexOf(area));
    }

    public NavPoint? Nearest(Vector3 point, float within, AreaMask? areas = null)
    {
        // Most points asked for are on the floor already, and a wide search looks at thousands of columns.
        for (var reach = Math.Min(within, NavCell.Size); ; reach = Math.Min(within, 4 * reach))
        {
            var found = NearestWithin(point, reach, areas ?? AreaMask.All);
            if (found is not null || reach >= within)
                return found;
        }
    }

    internal NavPoint PointOn(int cell, Vector3 near) => new(Cells[cell].Closest(near), _areas[Cells[cell].Area]) { Cell = cell };

    internal NavPoint CenterOf(int cell) => PointOn(cell, Cells[cell].Center);

    internal bool IsOpen(int cell, AreaMask areas) =>
        cell != NavCell.None && Cells[cell].Obstacles == 0 && areas.Contains(Cells[cell].Area);

    /// <summary>Walks over the floor towards a point and returns the last cell reached. Sliding goes on along what is in the way.</summary>
    internal int Walk(NavPoint from, Vector3 to, AreaMask areas, bool slides)
    {
        // An agent that stands in a forbidden area may still walk out of it.
        var cell = from.Cell;
        areas |= AreaMask.Of(Cells[cell].Area);
        var way = to - from.Position;
        var (sideX, sideZ) = (way.X > 0 ? NavCell.East : NavCell.West, way.Z > 0 ? NavCell.North : NavCell.South);
        var leftX = Math.Abs(NavCell.ColumnOf(to.X) - NavCell.ColumnOf(from.Position.X));
        var leftZ = Math.Abs(NavCell.ColumnOf(to.Z) - NavCell.ColumnOf(from.Position.Z));

        // Shares of the way: that of one cell, and that at which the next border is crossed.
        var perCell = new Vector3(NavCell.Size) / Vector3.Abs(way);
        var border = (Cells[cell].Center - from.Position) / way + perCell / 2;
        var (borderX, borderZ) = (border.X, border.Z);
        while (leftX + leftZ > 0)
        {
            var crossesX = leftZ == 0 || (leftX > 0 && borderX < borderZ);
            if (slides && !IsOpen(Cells[cell].Next[crossesX ? sideX : sideZ], areas) && leftX > 0 && leftZ > 0)
                crossesX = !crossesX;

            var next = Cells[cell].Next[crossesX ? sideX : sideZ];
            if (!IsOpen(next, areas))
                break;

            cell = next;
            if (crossesX)
                (leftX, borderX) = (leftX - 1, borderX + perCell.X);
            else
                (leftZ, borderZ) = (leftZ - 1, borderZ + perCell.Z);
        }

        return cell;
    }

    /// <summary>Covers the floor on which the box would be in a body's way, or uncovers it again.</summary>
    internal void Carve(OrientedBox box, bool covers)
    {
        var solid = new NavSolid(box);
        var columns = NavGrid.Over(solid.Bounds.Grown(_body.Radius));
        var hasChanged = false;
        foreach (var cell in CellsIn(columns))
        {
            if (solid.Hinders(Cells[cell].Center, _body))
                hasChanged |= (Cells[cell].Obstacles += (byte)(covers ? 1 : -1)) == (covers ? 1 : 0);
        }

        if (hasChanged)
            PatchGraph.Gather(columns);
    }

    /// <summary>The open floor that is the fewest steps from a covered place. The nearest in a line may lie behind a wall.</summary>
    internal NavPoint? WayOut(NavPoint covered)
    {
        Span<int> met = stackalloc int[256];
        met[0] = covered.Cell;
        for (var (next, count) = (0, 1); next < count; next++)
        {
            if (Cells[met[next]].Obstacles == 0)
                return PointOn(met[next], covered.Position);

            foreach (var beside in Cells[met[next]].Next)
            {
                if (beside != NavCell.None && count < met.Length && !met[..count].Contains(beside))
                    met[count++] = beside;
            }
        }

        return null;
    }

    internal int Step(int cell, int side, int count)
    {
        for (; count > 0; count--)
            cell = Cells[cell].Next[side];
        return cell;
    }

    /// <summary>Of all storeys, from the south-west row by row.</summary>
    internal CellWalk CellsIn(NavGrid columns) => new(this, columns.Within(_grid));

    private NavPoint? NearestWithin(Vector3 point, float reach, AreaMask areas)
    {
        var (best, bestDistance) = (NavCell.None, reach);
        foreach (var cell in CellsIn(NavGrid.Over(new Bounds(point, point).Grown(reach))))
        {
            if (IsOpen(cell, areas) && Vector3.Distance(Cells[cell].Closest(point), point) is var distance && distance <= bestDistance)
                (best, bestDistance) = (cell, distance);
        }

        return best == NavCell.None ? null : PointOn(best, point);
    }

    /// <summary>Cells are stored column after column, so those of a row lie side by side.</summary>
    internal struct CellWalk(NavMesh mesh, NavGrid columns)
    {
        private int _row;
        private int _end;

        public int Current { get; private set; }

        public readonly CellWalk GetEnumerator() => this;

        public bool MoveNext()
        {
            for (Current++; Current >= _end; _row++)
            {
                if (_row == columns.Depth || columns.Width == 0)
                    return false;
                var first = (columns.Bottom + _row - mesh._grid.Bottom) * mesh._grid.Width + columns.Left - mesh._grid.Left;
                (Current, _end) = (mesh._firstCell[first], mesh._firstCell[first + columns.Width]);
            }

            return true;
        }
    }
}
