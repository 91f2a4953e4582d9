using Gloamvale.Game.Core;
using Gloamvale.Game.Player;

namespace Gloamvale.Scripting.State;

/// <summary>What is under the crosshair and within reach of the hands.</summary>
public sealed class TargetField : IStateField
{
    private const float Reach = 2.5f;

    public string Name => "target";

    public object? Read(Runtime runtime) =>
        runtime.Find<PlayerControllerNew>()?.MainCamera.Object is { } eye
        && runtime.Physics.Raycast(new Ray(eye.Position, eye.Forward), Reach, Layers.PlayerRaycasterDefaultLayerMask, out var hit)
            ? (hit.Collider.Body?.Object ?? hit.Collider.Object).Name
            : null;
}
