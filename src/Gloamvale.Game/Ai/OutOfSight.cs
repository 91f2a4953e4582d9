using Gloamvale.Game.Core.Util;

namespace Gloamvale.Game.Ai;

/// <summary>On a man's model. Whoever is pressed against a wall by him looks past him, and not into his coat.</summary>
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
