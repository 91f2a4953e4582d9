namespace Gloamvale.Engine.Navigation;

/// <summary>
/// Where agents can walk: small cells of floor, joined to their neighbours, and gathered into rectangular patches
/// so that a search over a whole town stays short.
/// </summary>
public sealed class NavMesh
{
    /// <summary>The area of all floor that has no other name.</summary>
    public const string Walkable = "Walkable";

    // No patch crosses a tile's border, so an obstacle only makes the tiles under it gather anew.
    private const int TileCells = 16;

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
        GatherPatches(grid);
    }

    /// <summary>The rectangles of open floor, each as the bounds of its cells' centres, for showing the mesh.</summary>
    public IEnumerable<(Bounds Bounds, string Area)> Patches => Enumerable.Range(0, Cells.Length)
        .Where(cell => Cells[cell].Patch == cell)
        .Select(cell => (Bounds.Empty.Including(Cells[cell].Center).Including(Cells[FarCorner(cell)].Center), _areas[Cells[cell].Area]));

    internal NavCell[] Cells { get; }

    /// <summary>May run on any thread.</summary>
    public static NavMesh Bake(IEnumerable<NavBox> boxes, NavBody? body = null) => NavMeshBaker.Bake([.. boxes], body ?? new NavBody());

    /// <summary>An area exists from the moment it is named, since a link may belong to one that no floor has.</summary>
    public AreaMask MaskOf(string area)
    {
        if (!_areas.Contains(area))
            _areas.Add(area);
        return new AreaMask(1u << _areas.IndexOf(area));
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

    internal bool IsOpen(int cell, AreaMask areas) =>
        cell != NavCell.None && Cells[cell].Obstacles == 0 && areas.Contains(Cells[cell].Area);

    /// <summary>Walks over the floor towards a point and returns the last cell reached. Sliding goes on along what is in the way.</summary>
    internal int Walk(NavPoint from, Vector3 to, AreaMask areas, bool slides)
    {
        var cell = from.Cell;
        var way = to - from.Position;
        var (sideX, sideZ) = (way.X > 0 ? NavCell.East : NavCell.West, way.Z > 0 ? NavCell.North : NavCell.South);
        var leftX = Math.Abs(NavCell.ColumnOf(to.X) - NavCell.ColumnOf(from.Position.X));
        var leftZ = Math.Abs(NavCell.ColumnOf(to.Z) - NavCell.ColumnOf(from.Position.Z));
        while (leftX + leftZ > 0)
        {
            var shareAtBorder = (Cells[cell].Center - from.Position) / way + new Vector3(NavCell.Size / 2) / Vector3.Abs(way);
            var crossesX = leftZ == 0 || (leftX > 0 && shareAtBorder.X < shareAtBorder.Z);
            if (slides && !IsOpen(Cells[cell].Next[crossesX ? sideX : sideZ], areas) && leftX > 0 && leftZ > 0)
                crossesX = !crossesX;

            var next = Cells[cell].Next[crossesX ? sideX : sideZ];
            if (!IsOpen(next, areas))
                break;

            cell = next;
            (leftX, leftZ) = crossesX ? (leftX - 1, leftZ) : (leftX, leftZ - 1);
        }

        return cell;
    }

    /// <summary>Covers the floor on which the box would be in a body's way, or uncovers it again.</summary>
    internal void Carve(OrientedBox box, bool covers)
    {
        var solid = new NavSolid(box);
        var columns = NavGrid.Over(solid.Bounds.Grown(_body.Radius)).Within(_grid);
        for (var i = 0; i < columns.Count; i++)
        {
            var (first, end) = CellsAt(columns.CenterOf(i));
            for (var cell = first; cell < end; cell++)
            {
                if (solid.Hinders(Cells[cell].Center, _body))
                    Cells[cell].Obstacles += (byte)(covers ? 1 : -1);
            }
        }

        var (left, bottom) = (TileStart(columns.Left), TileStart(columns.Bottom));
        var (right, top) = (TileStart(columns.Left + columns.Width) + TileCells, TileStart(columns.Bottom + columns.Depth) + TileCells);
        GatherPatches(new NavGrid(left, bottom, right - left, top - bottom).Within(_grid));
    }

    internal int Step(int cell, int side, int count)
    {
        for (; count > 0; count--)
            cell = Cells[cell].Next[side];
        return cell;
    }

    private static int TileStart(int column) => column & ~(TileCells - 1);

    private static bool BeginsTile(float metres) => NavCell.ColumnOf(metres) % TileCells == 0;

    private int FarCorner(int patch) => Step(Step(patch, NavCell.North, Cells[patch].Depth - 1), NavCell.East, Cells[patch].Width - 1);

    private (int First, int End) CellsAt(Vector3 point) =>
        _grid.IndexOf(point) is >= 0 and var column ? (_firstCell[column], _firstCell[column + 1]) : default;

    private NavPoint? NearestWithin(Vector3 point, float reach, AreaMask areas)
    {
        var (best, bestDistance) = (NavCell.None, reach);
        var columns = NavGrid.Over(new Bounds(point, point).Grown(reach)).Within(_grid);
        for (var i = 0; i < columns.Count; i++)
        {
            var (first, end) = CellsAt(columns.CenterOf(i));
            for (var cell = first; cell < end; cell++)
            {
                if (IsOpen(cell, areas) && Vector3.Distance(Cells[cell].Closest(point), point) is var distance && distance <= bestDistance)
                    (best, bestDistance) = (cell, distance);
            }
        }

        return best == NavCell.None ? null : PointOn(best, point);
    }

    private void GatherPatches(NavGrid columns)
    {
        for (var i = 0; i < columns.Count; i++)
        {
            var (first, end) = CellsAt(columns.CenterOf(i));
            for (var cell = first; cell < end; cell++)
                Cells[cell].Patch = NavCell.None;
        }

        for (var i = 0; i < columns.Count; i++)
        {
            var (first, end) = CellsAt(columns.CenterOf(i));
            for (var cell = first; cell < end; cell++)
            {
                if (CanJoin(cell, cell))
                    GrowPatch(cell);
            }
        }
    }

    private void GrowPatch(int origin)
    {
        var width = 1;
        var east = Cells[origin].Next[NavCell.East];
        while (CanJoin(east, origin) && !BeginsTile(Cells[east].Center.X))
        {
            width++;
            east = Cells[east].Next[NavCell.East];
        }

        var (row, depth) = (origin, 0);
        do
        {
            for (int x = 0, cell = row; x < width; x++, cell = Cells[cell].Next[NavCell.East])
                Cells[cell].Patch = origin;
            depth++;
            row = Cells[row].Next[NavCell.North];
        }
        while (CanJoinRow(row, width, origin));

        (Cells[origin].Width, Cells[origin].Depth) = ((byte)width, (byte)depth);
    }

    private bool CanJoinRow(int first, int width, int origin)
    {
        for (int x = 0, cell = first; x < width; x++, cell = Cells[cell].Next[NavCell.East])
        {
            var south = CanJoin(cell, origin) ? Cells[cell].Next[NavCell.South] : NavCell.None;
            if (south == NavCell.None || Cells[south].Patch != origin)
                return false;
        }

        return !BeginsTile(Cells[first].Center.Z);
    }

    private bool CanJoin(int cell, int origin) =>
        cell != NavCell.None && Cells[cell] is { Patch: NavCell.None, Obstacles: 0 } && Cells[cell].Area == Cells[origin].Area;
}
