namespace Gloamvale.Game.Core.Util;

public static class Sightlines
{
    /// <summary>What an eye can't see through. A door counts also while it swings.</summary>
    public static readonly LayerMask Opaque =
        Layers.ToMask(Layers.Player, Layers.Default, Layers.InteriorCull, Layers.InteriorStuff, Layers.DoorProcessingInteracting);

    /// <summary>What a hand can't reach through.</summary>
    public static readonly LayerMask Solid = Opaque | Layers.ToMask(Layers.Glass);

    /// <summary>What shuts a way: walls, doors and panes, and not a chair that stands in it.</summary>
    public static readonly LayerMask Barriers = Solid & ~LayerMask.Of(Layers.Player, Layers.InteriorStuff);

    private static readonly LayerMask AllButPlayer = ~LayerMask.Of(Layers.Player);

    /// <summary>Whether the player is the first thing on the line from one point through the other.</summary>
    public static bool MeetsPlayer(this PhysicsWorld physics, Vector3 from, Vector3 through, LayerMask mask)
    {
        var (ray, length) = (new Ray(from, (through - from).Normalized()), Vector3.Distance(from, through));

        // A door may swing through the player. He is hidden once his middle is behind the leaf, even if a part of him sticks out before it.
        return physics.Raycast(ray, length + 1, mask, out var hit) && hit.Collider.Object.IsPlayer()
            && !physics.Raycast(ray, length, mask & AllButPlayer, out _);
    }
}
