/*
 * Finds out whether a goal can be reached and, if not, which reachable point to head for. Survey
 * floods the patches into regions and notes the ways between them, through gates and over links.
 * It has to run again after patches are gathered, because it keeps their indices. NearestReachable
 * then spreads from the start's region along the ways that the mask allows; the marks it leaves
 * hold for that query only.
 */
namespace Gloamvale.Engine.Navigation;

/// <summary>A link in one direction, with both ends on the floor.</summary>
internal readonly record struct NavJump(NavLink Link, NavPoint From, NavPoint To, int FromPatch, int ToPatch, AreaMask Needs);

/// <summary>
/// Knows what can be reached without searching, since a search for what can't would visit the whole town.
/// A region is a stretch of floor of one area; there are few of them, and few ways between them.
/// </summary>
internal sealed class NavRegions(NavMesh mesh)
{
    private readonly NavPatches _patches = mesh.PatchGraph;
    /// <summary>
    /// By patch index; spare patches keep none.
    /// </summary>
    private readonly List<int> _regionOf = [];
    /// <summary>
    /// By region, so its length is also the number of regions.
    /// </summary>
    private readonly List<bool> _isReached = [];
    private readonly List<NavJump> _jumps = [];
    private readonly HashSet<Way> _ways = [];
    private readonly Stack<NavPatch> _flood = [];

    public ReadOnlyList<NavJump> Jumps => new(_jumps);

    /// <summary>To be called when floor or links have changed.</summary>
    public void Survey(WalkList<NavLink> links)
    {
        _regionOf.Clear();
        _isReached.Clear();
        _jumps.Clear();
        _ways.Clear();
        for (var i = 0; i < _patches.All.Count; i++)
            _regionOf.Add(NavCell.None);
        foreach (var patch in _patches.All)
        {
            if (patch.Origin != NavCell.None && _regionOf[patch.Index] == NavCell.None)
                AddRegion(patch);
        }

        // Links come after the regions, since a jump needs the region at each end. One with an end
        // out of reach of open floor is left out.
        foreach (var link in links)
        {
            if (mesh.Nearest(link.Start, NavLink.Reach) is not { } start || mesh.Nearest(link.End, NavLink.Reach) is not { } end)
                continue;
            AddJump(link, start, end);
            if (link.IsTwoWay)
                AddJump(link, end, start);
        }
    }

    /// <summary>The goal itself where a way leads to it, else the point nearest to it to which one does.</summary>
    public NavPoint NearestReachable(NavPoint start, NavPoint goal, AreaMask areas)
    {
        // Start and goal must be on open cells, as only those have a patch. The start's region
        // counts as reached even where the mask forbids its area.
        MarkReached(_regionOf[mesh.Cells[start.Cell].Patch], areas);
        if (_isReached[_regionOf[mesh.Cells[goal.Cell].Patch]])
            return goal;

        var (nearest, least) = (start, Vector3.DistanceSquared(start.Position, goal.Position));
        foreach (var patch in _patches.All)
        {
            if (patch.Origin == NavCell.None || !_isReached[_regionOf[patch.Index]])
                continue;
            var closest = patch.Bounds.ClosestPoint(goal.Position);
            // No cell centre of the patch is nearer than its bounds. If the start is 10 m from the
            // goal, least begins at 100, and a patch 11 m away is passed over without a walk.
            if (Vector3.DistanceSquared(closest, goal.Position) >= least)
                continue;

            // The walk ends at a cell's centre, which can be farther from the goal than the point
            // on the bounds, so the distance is measured again.
            var point = mesh.CenterOf(mesh.Walk(mesh.CenterOf(patch.Origin), closest, AreaMask.All, slides: false));
            if (Vector3.DistanceSquared(point.Position, goal.Position) is var distance && distance < least)
                (nearest, least) = (point, distance);
        }

        return nearest;
    }

    private void AddRegion(NavPatch seed)
    {
        var region = _regionOf[seed.Index] = _isReached.Count;
        _isReached.Add(false);
        _flood.Push(seed);
        while (_flood.TryPop(out var patch))
        {
            foreach (var gate in patch.Gates)
            {
                var (next, nextRegion) = (_patches[gate.To], _regionOf[gate.To]);
                if (nextRegion == NavCell.None && next.Area == seed.Area)
                {
                    _regionOf[gate.To] = region;
                    _flood.Push(next);
                }
                else if (nextRegion != NavCell.None && nextRegion != region)
                {
                    // A patch of another area that has no region yet is passed over above. When it
                    // is flooded later, its gate back finds this region, and both directions are
                    // added then, each needing the area it enters.
                    _ways.Add(new Way(region, nextRegion, AreaMask.Of(next.Area)));
                    _ways.Add(new Way(nextRegion, region, AreaMask.Of(seed.Area)));
                }
            }
        }
    }

    private void AddJump(NavLink link, NavPoint from, NavPoint to)
    {
        var (fromPatch, toPatch) = (_patches.Of(from.Cell), _patches.Of(to.Cell));
        // The mask must hold both the area landed in and the link's own, if it names one.
        var needs = AreaMask.Of(toPatch.Area) | (link.Area is null ? default : mesh.MaskOf(link.Area));
        _jumps.Add(new NavJump(link, from, to, fromPatch.Index, toPatch.Index, needs));
        _ways.Add(new Way(_regionOf[fromPatch.Index], _regionOf[toPatch.Index], needs));
    }

    private void MarkReached(int start, AreaMask areas)
    {
        for (var region = 0; region < _isReached.Count; region++)
            _isReached[region] = region == start;
        // The ways are in no particular order, so passes repeat until one adds nothing. With 1 to
        // 2 listed before 0 to 1, a start in 0 reaches 1 in the first pass and 2 in the second.
        for (var hasGrown = true; hasGrown;)
        {
            hasGrown = false;
            foreach (var (from, to, needs) in _ways)
            {
                if (_isReached[from] && !_isReached[to] && areas.Contains(needs))
                    hasGrown = _isReached[to] = true;
            }
        }
    }

    private readonly record struct Way(int From, int To, AreaMask Needs);
}
