namespace Gloamvale.Engine.Interface.Pointing;

/// <summary>What the pointer meets where the screen's interface lets it through: a canvas in the world, or a collider.</summary>
public sealed class WorldPointer
{
    private const float DefaultReach = 10;

    private readonly Runtime _runtime;
    private readonly List<Hit> _hits = new(16);

    internal WorldPointer(Runtime runtime) => _runtime = runtime;

    /// <summary>
    /// How many metres from the main camera a collider hears of the pointer. Each scene sets it anew, and the layers too.
    /// </summary>
    public float Reach { get; set; } = DefaultReach;

    public LayerMask Layers { get; set; } = LayerMask.All;

    internal void Reset() => (Reach, Layers) = (DefaultReach, LayerMask.All);

    internal SceneObject? ObjectAt(Vector2 pixel)
    {
        var (nearest, nearestDistance) = ColliderAt(pixel);
        foreach (var shown in _runtime.Interface.Canvases)
        {
            if (shown is not WorldCanvas canvas || !canvas.Meet(pixel, out var point, out var distance))
                continue;

            distance = canvas.Camera is null ? distance : 0;
            if (distance <= nearestDistance && canvas.Placements.ElementAt(point * canvas.Density) is { } element)
                (nearest, nearestDistance) = (element.Object, distance);
        }

        return nearest;
    }

    /// <summary>Triggers count only when something on them listens, or every zone would be in the way.</summary>
    private (SceneObject? Object, float Distance) ColliderAt(Vector2 pixel)
    {
        _hits.Clear();
        if (_runtime.Drawing.MainCamera is { } camera)
            _runtime.Physics.RaycastAll(camera.ScreenRay(pixel), Reach, Layers, _hits, triggers: true, sorted: true);

        foreach (var hit in _hits)
        {
            if (!hit.Collider.IsTrigger || hit.Collider.Object.Get<IPointerTarget>() is not null)
                return (hit.Collider.Object, hit.Distance);
        }

        return (null, float.PositiveInfinity);
    }
}
