namespace Gloamvale.Game.Ai.Perception;

/// <summary>The neighbour's eyes, and how sure he is of what they show him.</summary>
public sealed class NeighborSight(Neighbor neighbor)
{
    // Just below the crown of a standing player: who crouches behind something low is not seen over it.
    private const float PlayerHead = 1.45f;

    /// <summary>How much of the player he saw in the last physics step, from 0 to 1.</summary>
    public float Visibility { get; private set; }

    private bool IsSure => neighbor.Suspicion.IsTriggered || !neighbor.AiSettings.enableSuspicion;

    public void Rest() => Visibility = 0;

    public void Look()
    {
        Visibility = neighbor.DistanceToPlayer < neighbor.DistToDetect ? SeenOfPlayer() : 0;
        if (neighbor.AiSettings.enableSuspicion)
            neighbor.Suspicion.Update(Visibility, Clock.FixedStep);
        if (Visibility == 0)
            return;

        neighbor.RememberPlayer();
        if (IsSure && neighbor.CanSeePlayer())
            neighbor.SetTarget(neighbor.PlayerController);
    }

    private float SeenOfPlayer()
    {
        if (neighbor.Sees(neighbor.Eye, neighbor.PlayerPosition + Vector3.UnitY * Man.Height / 2))
            return 1;
        if (!neighbor.AiSettings.enableSuspicion)
            return 0;

        var head = neighbor.Object.Position + Vector3.UnitY * Man.Height * 0.9f;
        return neighbor.Sees(head, neighbor.PlayerPosition + Vector3.UnitY * PlayerHead)
            ? neighbor.AiSettings.suspicionPartialVisibilityFactor
            : 0;
    }
}
