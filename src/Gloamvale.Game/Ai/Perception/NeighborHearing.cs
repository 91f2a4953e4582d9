using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.Ai.Perception;

/// <summary>
/// The neighbour's ears. How far a noise carries counts along the way that he would walk to it: round corners, but not through walls.
/// </summary>
public sealed class NeighborHearing(Neighbor neighbor)
{
    private const float FootstepPath = 5;
    private const float AlarmPath = 100;

    private readonly NavPath _path = new();

    public bool Hears(Vector3 noise, int level)
    {
        var carries = ReachOf(level);

        // No way is shorter than the straight one, which spares most noises the search for theirs.
        if (neighbor.DistanceTo(noise) > carries)
            return false;

        var way = LengthOfWayTo(noise);
        return way > 0 && way <= carries;
    }

    /// <summary>0 where there is no way.</summary>
    public float LengthOfWayTo(Vector3 place)
    {
        if (!neighbor.NavAgent.IsOnMesh || neighbor.FloorNear(place) is not { } floor)
            return 0;
        if (neighbor.Runtime.Navigation.FindPath(neighbor.Object.Position, floor, _path) == PathStatus.None)
            return 0;

        // A path that stops at a locked door must not make the noise behind it seem near.
        return _path.Length + Vector3.Distance(_path.Corners[^1].Position, floor);
    }

    private float ReachOf(int level) => level switch
    {
        NoiseLevel.Footstep => FootstepPath,
        NoiseLevel.Landing => neighbor.DistToDetect,
        NoiseLevel.Alarm => AlarmPath,
        _ => 0,
    };
}
