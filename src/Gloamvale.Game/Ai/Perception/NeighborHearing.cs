using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.Ai.Perception;

/// <summary>The neighbour's ears. Noises come to him by the way that he would walk to them: round corners, but not through walls.</summary>
public sealed class NeighborHearing(Neighbor him)
{
    private const float FootstepPath = 5;
    private const float AlarmPath = 100;
    private const float NoWay = 1.5f;

    private readonly NavPath _path = new();
    private float _gap;

    /// <summary>He would come out beside the last noise, and not before a door that stays shut to him.</summary>
    public bool LeadsThere => _gap < NoWay;

    /// <summary>He can get nearer to the last noise than he is.</summary>
    public bool LeadsAnywhere => _path.Length >= NoWay;

    public bool Hears(Vector3 noise, int level)
    {
        var carries = ReachOf(level);

        // No way is shorter than the straight one, which spares most noises the search for theirs.
        if (him.DistanceTo(noise) > carries)
            return false;

        var way = LengthOfWayTo(noise);
        return way > 0 && way <= carries;
    }

    /// <summary>0 where there is no way.</summary>
    public float LengthOfWayTo(Vector3 place)
    {
        if (!him.NavAgent.IsOnMesh || him.FloorNear(place) is not { } floor)
            return 0;
        if (him.Runtime.Navigation.FindPath(him.Object.Position, floor, _path) == PathStatus.None)
            return 0;

        // A path that stops at a locked door must not make the noise behind it seem near.
        _gap = Vector3.Distance(_path.Corners[^1].Position, floor);
        return _path.Length + _gap;
    }

    private float ReachOf(int level) => level switch
    {
        NoiseLevel.Footstep => FootstepPath,
        NoiseLevel.Landing => him.DistToDetect,
        NoiseLevel.Alarm => AlarmPath,
        _ => 0,
    };
}
