using Gloamvale.Game.Core;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Hands;

namespace Gloamvale.Scripting.State;

/// <summary>What is under the crosshair and within reach of the hands.</summary>
public sealed class TargetField : IStateField
{
    public string Name => "target";

    public object? Read(Runtime runtime)
    {
        if (runtime.Find<PlayerControllerNew>()?.MainCamera.Object is not { } eye)
            return null;

        var look = new Ray(eye.Position, eye.Forward);
        var seen = PlayerRaycaster.Cast(runtime.Physics, look, Const.PlayerRaycastLength, Layers.PlayerRaycasterDefaultLayerMask)?.Collider;
        return (seen?.Body?.Object ?? seen?.Object)?.Name;
    }
}
