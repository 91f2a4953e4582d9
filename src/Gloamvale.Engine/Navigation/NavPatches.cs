/*
 * Splits the open floor into rectangles and lists the gates by which each leads to its neighbours.
 * Gather is where the work starts: it releases the patches of the touched tiles, grows new ones
 * from the open cells, then walks the rims to find the gates. The cells, an array shared with the
 * mesh, hold the index of their patch. That index stays a valid place in the list, because an
 * emptied patch keeps its place until it is used again.
 */
namespace Gloamvale.Engine.Navigation;

/// <summary>A mesh's open cells, gathered into rectangles with gates between them, so that a search over a town stays short.</summary>
internal sealed class NavPatches(NavMesh mesh)
{
    // No patch crosses a tile's border, so an obstacle only makes the tiles under it gather anew.
    private const int TileCells = 16;

    private readonly NavCell[] _cells = mesh.Cells;
    private readonly List<NavPatch> _all = [];
    private readonly Stack<NavPatch> _spare = [];
    /// <summary>
    /// The patches whose gates this gathering has already listed, since the walk over the cells
    /// meets a patch many times.
    /// </summary>
    private readonly HashSet<NavPatch> _changed = [];

    /// <summary>Spare ones among them have no origin and no gates.</summary>
    public ReadOnlyList<NavPatch> All => new(_all);

    public NavPatch this[int index] => _all[index];

    public NavPatch Of(int cell) => _all[_cells[cell].Patch];

    /// <summary>Gathers anew the tiles that these columns touch.</summary>
    public void Gather(NavGrid columns)
    {
        var (left, bottom) = (TileStart(columns.Left), TileStart(columns.Bottom));
        // Columns 3 to 12 give one whole tile, from 0 up to 16.
        var (right, top) = (TileStart(columns.Left + columns.Width) + TileCells, TileStart(columns.Bottom + columns.Depth) + TileCells);
        var tiles = new NavGrid(left, bottom, right - left, top - bottom);
        foreach (var cell in mesh.CellsIn(tiles))
            Release(cell);
        // Growing waits until all these cells are released, since a cell that still has a patch
        // can't join another.
        foreach (var cell in mesh.CellsIn(tiles))
        {
            if (CanJoin(cell, cell))
                Grow(cell);
        }

        // The patches round about have gates into these tiles.
        _changed.Clear();
        // One more column on each side takes in those patches, whose gates may still name an index
        // that is now spare or another rectangle.
        foreach (var cell in mesh.CellsIn(new NavGrid(left - 1, bottom - 1, tiles.Width + 2, tiles.Depth + 2)))
        {
            if (_cells[cell].Patch != NavCell.None && _changed.Add(Of(cell)))
                FindGates(Of(cell));
        }
    }

    /// <summary>
    /// Rounds down below zero too: 19 gives 16, and -3 gives -16.
    /// </summary>
    private static int TileStart(int column) => column & ~(TileCells - 1);

    private static bool BeginsTile(float metres) => NavCell.ColumnOf(metres) % TileCells == 0;

    private void Release(int cell)
    {
        // Only the origin gives the patch back, so it is pushed once, however many cells it has.
        if (_cells[cell].Patch != NavCell.None && Of(cell) is var patch && patch.Origin == cell)
        {
            patch.Origin = NavCell.None;
            patch.Gates.Clear();
            _spare.Push(patch);
        }

        _cells[cell].Patch = NavCell.None;
    }

    /// <summary>
    /// Takes the longest row eastwards first, then adds rows to the north while the full width
    /// fits. A row of five with one covered cell north of it stays five by one.
    /// </summary>
    private void Grow(int origin)
    {
        if (!_spare.TryPop(out var patch))
            _all.Add(patch = new NavPatch(_all.Count));
        patch.Origin = origin;
        patch.Width = 1;
        patch.Depth = 0;
        patch.Area = _cells[origin].Area;
        patch.Bounds = Bounds.Empty;

        var east = _cells[origin].Next[NavCell.East];
        while (CanJoin(east, origin) && !BeginsTile(_cells[east].Center.X))
        {
            patch.Width++;
            east = _cells[east].Next[NavCell.East];
        }

        var row = origin;
        // The first row is marked before the next is tested, as CanJoinRow looks for this patch's
        // index to the south.
        do
        {
            for (int x = 0, cell = row; x < patch.Width; x++, cell = _cells[cell].Next[NavCell.East])
                (_cells[cell].Patch, patch.Bounds) = (patch.Index, patch.Bounds.Including(_cells[cell].Center));
            patch.Depth++;
            row = _cells[row].Next[NavCell.North];
        }
        while (CanJoinRow(row, patch));
    }

    private bool CanJoinRow(int first, NavPatch patch)
    {
        for (int x = 0, cell = first; x < patch.Width; x++, cell = _cells[cell].Next[NavCell.East])
        {
            // Each cell must also step south into this patch, or floor beyond a ledge or wall
            // could join the rectangle.
            var south = CanJoin(cell, patch.Origin) ? _cells[cell].Next[NavCell.South] : NavCell.None;
            if (south == NavCell.None || _cells[south].Patch != patch.Index)
                return false;
        }

        return !BeginsTile(_cells[first].Center.Z);
    }

    private bool CanJoin(int cell, int origin) =>
        cell != NavCell.None && _cells[cell] is { Patch: NavCell.None, Obstacles: 0 } && _cells[cell].Area == _cells[origin].Area;

    private void FindGates(NavPatch patch)
    {
        var (gates, cell) = (patch.Gates, patch.Origin);
        gates.Clear();

        // Once around the rim: east along the south side, north along the east side, and so on.
        for (var along = NavCell.East; along <= NavCell.South; along++)
        {
            var before = NavCell.None;
            for (var i = 0; i < (along % 2 == 0 ? patch.Width : patch.Depth); i++)
            {
                // A corner cell ends one side and begins the next, so the first turn of each side
                // takes no step.
                if (i > 0)
                    cell = _cells[cell].Next[along];
                var beyond = _cells[cell].Next[NavGate.Outwards(along)];
                var to = beyond == NavCell.None ? NavCell.None : _cells[beyond].Patch;
                // Neighbours 7, 7, none, 7 along one side make two gates, of two cells and of one.
                // A run ends at the corner, as the next side faces another way.
                if (to != NavCell.None && to == before)
                    gates[^1] = gates[^1] with { Count = gates[^1].Count + 1, End = _cells[beyond].Center };
                else if (to != NavCell.None)
                    gates.Add(new NavGate(to, cell, along, 1, _cells[beyond].Center, _cells[beyond].Center));
                before = to;
            }
        }
    }
}
