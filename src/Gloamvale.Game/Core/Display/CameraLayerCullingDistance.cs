using Gloamvale.Game.Core.Util;

namespace Gloamvale.Game.Core.Display;

public readonly record struct LayerDistance(LayerMask layer, float distance);

/// <summary>Keeps the camera on its object from drawing some layers beyond a distance.</summary>
public sealed class CameraLayerCullingDistance(params LayerDistance[] layerDist) : Component
{
    protected override void OnWake()
    {
        var distances = Object.Require<Camera>().LayerDistances;
        Array.Clear(distances);
        foreach (var (layer, distance) in layerDist)
            distances[LayerMaskUtils.GetLayerNumber(layer)] = distance;
    }
}
