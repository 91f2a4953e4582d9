using Gloamvale.Game.Core.Util;

namespace Gloamvale.Game.Ai;

/// <summary>Hides a man's model while the camera is inside it, as when he presses the player against a wall.</summary>
public sealed class OutOfSight(Man man, IReadOnlyList<Drawable> parts) : Component, ILateUpdate
{
    private const float Clearance = 0.6f;

    private bool _isInTheEye;

    public void LateUpdate()
    {
        var away = man.PlayerController.MainCamera.Object.Position - man.Object.Position;
        var isInTheEye = away.Flat().Length() < Clearance && away.Y is > 0 and < Man.Height;
        if (isInTheEye == _isInTheEye)
            return;

        _isInTheEye = isInTheEye;
        foreach (var part in parts)
            part.Enabled = !isInTheEye;
    }
}
