using Gloamvale.Game.Core;
using Gloamvale.Game.Player.Hands;

namespace Gloamvale.Game.Minigames;

public static class RoundCameras
{
    /// <summary>A camera that sees what the player's would, for as long as his is off.</summary>
    public static Camera AddRoundCamera(this SceneObject eye, float fieldOfView)
    {
        var seen = ~(HandsRig.OwnLayers | LayerMask.Of(Layers.MiniMapRender));
        var camera = eye.Add(new Camera { IsMain = true, FieldOfView = fieldOfView, Layers = seen });
        Layers.LimitDistances(camera);
        return camera;
    }
}
