/*
 * Controls whether the neighbour may use one window link. The link starts shut; once the
 * characters are spawned, the component follows the neighbour's two link events. Opening is a
 * routine that waits for a free way, and closing stops that routine and takes effect at once.
 */
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Util;

namespace Gloamvale.Game.Ai;

/// <summary>Opens a window's link while the neighbour is in a hurry, unless glass or boards are in the way.</summary>
public sealed class OffMeshController(NavLink link) : Component, INpcLevelSpawnEvent
{
    private const float SecondsBetweenLooks = 0.25f;

    private static readonly Vector3 Opening = new(0, 1.3f, 0);

    [Inject] private readonly NpcLevelSpawner _characters = null!;
    [Inject] private readonly EventAggregator _events = null!;

    private Vector3 Way => (link.End - link.Start).Flat();

    /// <summary>
    /// Looks level from the link's start to its end, 1.3 above the start, so a difference in height
    /// between the ends is left out.
    /// </summary>
    private bool IsBarred =>
        Runtime.Physics.Raycast(new Ray(link.Start + Opening, Way.Normalized()), Way.Length(), Sightlines.Barriers, out _);

    public void ActivateOffMeshLink()
    {
        // Ends an earlier wait, so that repeated calls leave a single routine running.
        Routines.StopAll();
        Routines.Start(OpenWhenFree());
    }

    public void DeactivateOffMeshLink()
    {
        Routines.StopAll();
        link.Enabled = false;
    }

    public void OnEvent()
    {
        if (_characters.Neighbor is not { } neighbor)
            return;

        neighbor.ActivateMeshLinks += ActivateOffMeshLink;
        neighbor.DisableMeshLinks += DeactivateOffMeshLink;
        // The link begins to open right after the spawn, without waiting for the neighbour's first
        // event.
        ActivateOffMeshLink();
    }

    protected override void OnWake()
    {
        link.Enabled = false;
        _events.Subscribe<INpcLevelSpawnEvent>(this);
    }

    private IEnumerator<Wait> OpenWhenFree()
    {
        while (IsBarred)
            yield return Wait.Seconds(SecondsBetweenLooks);
        // From here on the way isn't looked at again until the next activation.
        link.Enabled = true;
    }
}
