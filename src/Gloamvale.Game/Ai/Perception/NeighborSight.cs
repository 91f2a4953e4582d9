namespace Gloamvale.Game.Ai.Perception;

/// <summary>The neighbour's eyes, and how sure he is of what they show him.</summary>
public sealed class NeighborSight(Neighbor him)
{
    // Just below the crown of a standing player: who crouches behind something low is not seen over it.
    private const float PlayerHead = 1.45f;

    /// <summary>How much of the player he saw in the last physics step, from 0 to 1.</summary>
    public float Visibility { get; private set; }

    private bool IsSure => him.Suspicion.IsTriggered || !him.AiSettings.enableSuspicion;

    public void Rest() => Visibility = 0;

    public void Look()
    {
        Visibility = him.DistanceToPlayer < him.DistToDetect ? SeenOfPlayer() : 0;
        if (him.AiSettings.enableSuspicion)
            him.Suspicion.Update(Visibility, Clock.FixedStep);
        if (Visibility == 0)
            return;

        him.RememberPlayer();
        if (IsSure && him.CanSeePlayer())
            him.SetTarget(him.PlayerController);
    }

    private float SeenOfPlayer()
    {
        if (him.Sees(him.Eye, him.PlayerPosition + Vector3.UnitY * Man.Height / 2))
            return 1;
        if (!him.AiSettings.enableSuspicion)
            return 0;

        var head = him.Object.Position + Vector3.UnitY * Man.Height * 0.9f;
        return him.Sees(head, him.PlayerPosition + Vector3.UnitY * PlayerHead) ? him.AiSettings.suspicionPartialVisibilityFactor : 0;
    }
}
