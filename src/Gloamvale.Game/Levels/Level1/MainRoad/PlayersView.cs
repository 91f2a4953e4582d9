using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Util;

namespace Gloamvale.Game.Levels.Level1.MainRoad;

internal static class PlayersView
{
    private const float DepthOfThings = 0.6f;

    private static readonly LayerMask Opaque = Sightlines.Opaque & ~LayerMask.Of(Layers.Player);

    public static bool ShowsThing(this Camera camera, SceneObject thing)
    {
        // Before it, as what hangs on a wall can be seen along the wall, too.
        var (eye, place) = (camera.Object.Position, thing.Position + thing.Forward * 0.3f);
        return camera.Sees(Bounds.Around(place, new Vector3(0.2f))) && !camera.Runtime.Physics.Raycast(
            new Ray(eye, (place - eye).Normalized()), Vector3.Distance(eye, place) - DepthOfThings, Opaque, out _);
    }
}
