namespace Gloamvale.Engine.Navigation;

/// <summary>A* from patch to patch, each entered at the cell that best serves the goal; then the path is pulled straight.</summary>
internal sealed class PathSearch(NavMesh mesh, NavRegions regions)
{
    private readonly NavPatches _patches = mesh.PatchGraph;
    private readonly PriorityQueue<int, float> _open = new(1024);
    private readonly List<PathCorner> _rough = new(512);
    private Visit[] _visits = [];
    private int _search;
    private Vector3 _goal;
    private AreaMask _areas;

    /// <summary>A way must lead to the goal.</summary>
    public void Find(NavPoint start, NavPoint goal, AreaMask areas, List<PathCorner> corners)
    {
        (_goal, _areas) = (goal.Position, areas);
        _search++;
        _open.Clear();
        if (_visits.Length < _patches.All.Count)
            _visits = new Visit[_patches.All.Count * 5 / 4];

        var goalPatch = mesh.Cells[goal.Cell].Patch;
        Offer(mesh.Cells[start.Cell].Patch, start.Position, 0, new Arrival(NavCell.None));
        while (_open.Dequeue() is var patch && patch != goalPatch)
        {
            if (!_visits[patch].IsClosed)
                Expand(_patches[patch]);
        }

        TraceBack(start, goal);
        Straighten(corners);
    }

    private void Expand(NavPatch patch)
    {
        ref var visit = ref _visits[patch.Index];
        visit.IsClosed = true;

        // An agent that stands in a forbidden area may still walk out of it.
        var areas = _areas | AreaMask.Of(patch.Area);
        for (var i = 0; i < patch.Gates.Count; i++)
        {
            var gate = patch.Gates[i];
            if (IsClosed(gate.To) || !areas.Contains(_patches[gate.To].Area))
                continue;

            var cell = gate.BestCell(visit.Entry, _goal);
            var entry = gate.Beyond(cell);
            Offer(gate.To, entry, visit.CostTo(entry), new Arrival(patch.Index, Gate: i, cell));
        }

        for (var i = 0; i < regions.Jumps.Count; i++)
        {
            if (regions.Jumps[i].FromPatch != patch.Index || regions.Jumps[i] is var jump && !_areas.Contains(jump.Needs))
                continue;

            var cost = visit.CostTo(jump.From.Position) + Vector3.Distance(jump.From.Position, jump.To.Position) + jump.Link.ExtraCost;
            Offer(jump.ToPatch, jump.To.Position, cost, new Arrival(patch.Index, Jump: i));
        }
    }

    private bool IsClosed(int patch) => _visits[patch].Search == _search && _visits[patch].IsClosed;

    private void Offer(int patch, Vector3 entry, float cost, Arrival arrival)
    {
        var estimate = cost + Vector3.Distance(entry, _goal);
        ref var visit = ref _visits[patch];
        if (visit.Search == _search && (visit.IsClosed || visit.Estimate <= estimate))
            return;

        visit = new Visit(_search, entry, cost, estimate, arrival);
        _open.Enqueue(patch, estimate);
    }

    private void TraceBack(NavPoint start, NavPoint goal)
    {
        _rough.Clear();
        _rough.Add(new PathCorner(goal));
        for (var by = _visits[mesh.Cells[goal.Cell].Patch].Arrival; by.From != NavCell.None; by = _visits[by.From].Arrival)
        {
            if (by.Jump != NavCell.None)
            {
                var jump = regions.Jumps[by.Jump];
                _rough.AddRange(new PathCorner(jump.To), new PathCorner(jump.From, jump.Link));
                continue;
            }

            var gate = _patches[by.From].Gates[by.Gate];
            var exit = mesh.Step(gate.First, gate.Along, by.Cell);
            var entry = mesh.Step(exit, NavGate.Outwards(gate.Along), 1);
            _rough.AddRange(new PathCorner(mesh.CenterOf(entry)), new PathCorner(mesh.CenterOf(exit)));
        }

        _rough.Add(new PathCorner(start));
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

    /// <summary>From which patch one was entered: by a cell of one of that patch's gates, or by a jump.</summary>
    private readonly record struct Arrival(int From, int Gate = 0, int Cell = 0, int Jump = NavCell.None);

    /// <param name="Search">The search that wrote it; what earlier ones left counts for nothing.</param>
    private record struct Visit(int Search, Vector3 Entry, float Cost, float Estimate, Arrival Arrival, bool IsClosed = false)
    {
        public readonly float CostTo(Vector3 point) => Cost + Vector3.Distance(Entry, point);
    }
}
