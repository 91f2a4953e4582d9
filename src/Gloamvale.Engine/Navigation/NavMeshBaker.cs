using System.Runtime.InteropServices;

namespace Gloamvale.Engine.Navigation;

/// <summary>Finds the floor of a level in its boxes: lays it out in cells, takes away where the body doesn't fit, joins the rest.</summary>
internal sealed class NavMeshBaker
{
    private static readonly Vector3[] Steps = [Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitX, -Vector3.UnitZ];

    private readonly NavBody _body;
    private readonly NavGrid _grid;
    private readonly List<string> _areas = [NavMesh.Walkable];
    private readonly List<Floor> _floors;
    private readonly int[] _firstFloor;

    private NavMeshBaker(NavGrid grid, NavBody body)
    {
        _grid = grid;
        _body = body;
        // A town has little more floor than columns, and to grow such a list takes as long as to fill it.
        _floors = new List<Floor>(grid.Count * 5 / 4);
        _firstFloor = new int[grid.Count];
        Array.Fill(_firstFloor, NavCell.None);
    }

    private Span<Floor> Floors => CollectionsMarshal.AsSpan(_floors);

    public static NavMesh Bake(IReadOnlyList<NavBox> boxes, NavBody body)
    {
        var walkable = boxes.Where(box => box.IsWalkable).ToList();
        var extent = walkable.Select(box => box.Box.Bounds).DefaultIfEmpty().Aggregate((all, next) => all.Including(next));
        var baker = new NavMeshBaker(NavGrid.Over(extent), body);
        foreach (var box in walkable)
            baker.Lay(box);
        foreach (var box in boxes)
            baker.Hinder(new NavSolid(box.Box));
        return baker.Join();
    }

    private void Lay(NavBox box)
    {
        if (box.Area is not null && !_areas.Contains(box.Area))
            _areas.Add(box.Area);

        var area = (byte)_areas.IndexOf(box.Area ?? NavMesh.Walkable);
        var levelEnough = MathF.Cos(float.DegreesToRadians(_body.Slope + 0.5f));
        var solid = new NavSolid(box.Box);
        var columns = NavGrid.Over(solid.Bounds).Within(_grid);
        for (var i = 0; i < columns.Count; i++)
        {
            var center = columns.CenterOf(i);
            if (!solid.Pierce(center, out _, out center.Y, out var normal) || normal.Y < levelEnough)
                continue;

            var slope = new Vector2(-normal.X, -normal.Z) / normal.Y;
            var floor = new Floor { Center = center, Slope = slope, Area = area, Cell = NavCell.None };

            // Of two floors within a step of each other one stands on the upper, and a named area wins a tie.
            var known = FloorNear(center);
            if (known == NavCell.None)
            {
                ref var first = ref _firstFloor[_grid.IndexOf(center)];
                _floors.Add(floor with { NextInColumn = first });
                first = _floors.Count - 1;
            }
            else if (center.Y + (area > 0 ? 0.01f : 0) > Floors[known].Center.Y + (Floors[known].Area > 0 ? 0.01f : 0))
            {
                Floors[known] = floor with { NextInColumn = Floors[known].NextInColumn };
            }
        }
    }

    private void Hinder(in NavSolid solid)
    {
        var floors = Floors;
        var columns = NavGrid.Over(solid.Bounds.Grown(_body.Radius)).Within(_grid);
        for (var i = 0; i < columns.Count; i++)
        {
            for (var floor = _firstFloor[_grid.IndexOf(columns.CenterOf(i))]; floor != NavCell.None; floor = floors[floor].NextInColumn)
                floors[floor].IsCramped = floors[floor].IsCramped || solid.Hinders(floors[floor].Center, _body);
        }
    }

    private NavMesh Join()
    {
        var floors = Floors;
        var (firstCell, count) = (new int[_grid.Count + 1], 0);
        for (var column = 0; column < _grid.Count; column++)
        {
            for (var floor = _firstFloor[column]; floor != NavCell.None; floor = floors[floor].NextInColumn)
            {
                if (!floors[floor].IsCramped && FindNeighbours(floors[floor].Center, out _))
                    floors[floor].Cell = count++;
            }

            firstCell[column + 1] = count;
        }

        var cells = new NavCell[count];
        foreach (ref var floor in floors)
        {
            if (floor.Cell == NavCell.None)
                continue;

            FindNeighbours(floor.Center, out var next);
            foreach (ref var beside in next)
                beside = floors[beside].Cell;
            cells[floor.Cell] =
                new NavCell { Center = floor.Center, Slope = floor.Slope, Area = floor.Area, Next = next, Patch = NavCell.None };
        }

        RemoveOneWaySteps(cells);
        return new NavMesh(_grid, cells, firstCell, _areas, _body);
    }

    /// <summary>Two floors of one column can both be within a step of a neighbour, which leads back to only one of them.</summary>
    private static void RemoveOneWaySteps(NavCell[] cells)
    {
        for (var cell = 0; cell < cells.Length; cell++)
        {
            for (var side = 0; side < Steps.Length; side++)
            {
                ref var next = ref cells[cell].Next[side];
                if (next != NavCell.None && cells[next].Next[(side + 2) % 4] != cell)
                    next = NavCell.None;
            }
        }
    }

    /// <summary>False on a ledge, from which agents keep a cell away.</summary>
    private bool FindNeighbours(Vector3 center, out NavCell.Sides next)
    {
        next = default;
        for (var side = 0; side < Steps.Length; side++)
        {
            if ((next[side] = FloorNear(center + Steps[side] * NavCell.Size)) == NavCell.None)
                return false;
        }

        return true;
    }

    /// <summary>The highest floor within a step: at a ramp's foot that is the ramp, and not the ground beneath it.</summary>
    private int FloorNear(Vector3 point)
    {
        var floors = Floors;
        var column = _grid.IndexOf(point);
        var (best, bestRise) = (NavCell.None, -_body.Climb);
        for (var floor = column == NavCell.None ? column : _firstFloor[column]; floor != NavCell.None; floor = floors[floor].NextInColumn)
        {
            if (floors[floor].Center.Y - point.Y is var rise && rise >= bestRise && rise <= _body.Climb)
                (best, bestRise) = (floor, rise);
        }

        return best;
    }

    private struct Floor
    {
        public Vector3 Center;
        public Vector2 Slope;
        public int NextInColumn;
        public int Cell;
        public byte Area;
        public bool IsCramped;
    }
}
