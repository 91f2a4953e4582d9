namespace Gloamvale.Engine.Navigation;

/// <summary>A* from patch to patch, each entered at the cell that best serves the goal; then the path is pulled straight.</summary>
internal sealed class PathSearch(NavMesh mesh)
{
    private readonly Dictionary<int, Visit> _visits = new(4096);
    private readonly PriorityQueue<int, float> _open = new(1024);
    private readonly List<PathCorner> _rough = new(512);
    private readonly List<(NavLink Link, NavPoint From, NavPoint To)> _crossings = new(32);
    private Vector3 _goal;
    private AreaMask _areas;

    public void Find(NavPoint start, NavPoint goal, AreaMask areas, WalkList<NavLink> links, NavPath path)
    {
        (_goal, _areas) = (goal.Position, areas);
        _visits.Clear();
        _open.Clear();
        FindCrossings(links);
        Offer(start, 0, NavCell.None, default);

        var goalPatch = mesh.Cells[goal.Cell].Patch;
        var end = start;
        while (_open.TryDequeue(out var patch, out _))
        {
            var visit = _visits[patch];
            if (visit.IsClosed)
                continue;

            _visits[patch] = visit with { IsClosed = true };
            if (patch == goalPatch)
            {
                end = goal;
                break;
            }

            end = Expand(patch, visit, end);
        }

        TraceBack(end);
        Straighten(path.Buffer);
        path.Status = end.Cell == goal.Cell ? PathStatus.Complete : PathStatus.Partial;
    }

    private void FindCrossings(WalkList<NavLink> links)
    {
        _crossings.Clear();
        foreach (var link in links)
        {
            var isAllowed = link.Area is null || (mesh.MaskOf(link.Area).Bits & _areas.Bits) != 0;
            if (!isAllowed || FloorAt(link.Start) is not { } from || FloorAt(link.End) is not { } to)
                continue;

            _crossings.Add((link, from, to));
            if (link.IsTwoWay)
                _crossings.Add((link, to, from));
        }
    }

    private NavPoint? FloorAt(Vector3 linkEnd) => mesh.Nearest(linkEnd, NavLink.Reach, _areas);

    /// <summary>Offers every way out of a patch, and returns the point nearest to the goal that is known so far.</summary>
    private NavPoint Expand(int patch, in Visit visit, NavPoint nearest)
    {
        var cells = mesh.Cells;
        var cell = patch;
        var nearestDistance = Vector3.DistanceSquared(nearest.Position, _goal);

        // Once around the rim: east along the south side, north along the east side, and so on.
        for (var heading = NavCell.East; heading <= NavCell.South; heading++)
        {
            var length = heading % 2 == 0 ? cells[patch].Width : cells[patch].Depth;
            for (var i = 0; i < length; i++)
            {
                if (i > 0)
                    cell = cells[cell].Next[heading];
                if (Vector3.DistanceSquared(cells[cell].Center, _goal) is var distance && distance < nearestDistance)
                    (nearest, nearestDistance) = (CenterOf(cell), distance);
                if (cells[cell].Next[(heading + 3) % 4] is var beyond && mesh.IsOpen(beyond, _areas))
                    Offer(CenterOf(beyond), visit.CostTo(cells[beyond].Center), patch, new PathCorner(CenterOf(cell)));
            }
        }

        foreach (var (link, from, to) in _crossings)
        {
            if (cells[from.Cell].Patch != patch)
                continue;

            var cost = visit.CostTo(from.Position) + Vector3.Distance(from.Position, to.Position) + link.ExtraCost;
            Offer(to, cost, patch, new PathCorner(from, link));
        }

        return nearest;
    }

    private NavPoint CenterOf(int cell) => mesh.PointOn(cell, mesh.Cells[cell].Center);

    private void Offer(NavPoint entry, float cost, int fromPatch, PathCorner exit)
    {
        var patch = mesh.Cells[entry.Cell].Patch;
        var estimate = cost + Vector3.Distance(entry.Position, _goal);
        if (_visits.TryGetValue(patch, out var known) && (known.IsClosed || known.Estimate <= estimate))
            return;

        _visits[patch] = new Visit(entry, cost, estimate, fromPatch, exit, IsClosed: false);
        _open.Enqueue(patch, estimate);
    }

    private void TraceBack(NavPoint end)
    {
        _rough.Clear();
        _rough.Add(new PathCorner(end));
        for (var visit = _visits[mesh.Cells[end.Cell].Patch]; ; visit = _visits[visit.FromPatch])
        {
            _rough.Add(new PathCorner(visit.Entry));
            if (visit.FromPatch == NavCell.None)
                break;
            _rough.Add(visit.Exit);
        }

        _rough.Reverse();
    }

    private void Straighten(List<PathCorner> corners)
    {
        for (var at = 0; ; at = FarthestInSight(at))
        {
            corners.Add(_rough[at]);
            if (at == _rough.Count - 1)
                return;
        }
    }

    private int FarthestInSight(int from)
    {
        var far = from + 1;
        while (_rough[from].Link is null && far < _rough.Count - 1 && _rough[far].Link is null)
            far++;
        while (far > from + 1 && mesh.Walk(_rough[from].Point, _rough[far].Position, _areas, slides: false) != _rough[far].Point.Cell)
            far--;
        return far;
    }

    private readonly record struct Visit(NavPoint Entry, float Cost, float Estimate, int FromPatch, PathCorner Exit, bool IsClosed)
    {
        public float CostTo(Vector3 point) => Cost + Vector3.Distance(Entry.Position, point);
    }
}
