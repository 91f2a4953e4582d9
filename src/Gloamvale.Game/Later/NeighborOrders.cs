namespace Gloamvale.Game.Ai;

/// <summary>Stands in for what the world asks of the neighbour.</summary>
public static class NeighborOrders
{
    public static void StartWalkToNoise(this Neighbor neighbor, Vector3 place, int level)
    {
    }

    public static void WalkToDestination(this Neighbor neighbor, Vector3 place)
    {
    }
}
