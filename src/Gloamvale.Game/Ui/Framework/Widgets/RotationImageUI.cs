namespace Gloamvale.Game.Ui.Framework.Widgets;

/// <summary>Keeps its element turning clockwise by so many degrees a second, also while the game is paused.</summary>
public sealed class RotationImageUI(float rotationSpeed) : Component, IUpdate
{
    public void Update() =>
        Object.LocalRotation =
            Quaternion.Normalize(Object.LocalRotation * Rotations.About(Vector3.UnitZ, rotationSpeed * Clock.UnscaledDelta));
}
