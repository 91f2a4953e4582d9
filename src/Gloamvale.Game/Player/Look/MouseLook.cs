namespace Gloamvale.Game.Player.Look;

/// <summary>Turns the body left and right and pitches the camera's container, without any smoothing.</summary>
public sealed class MouseLook
{
    private Quaternion _characterRotation = Quaternion.Identity;
    private float _pitch;
    private (Quaternion Character, float Pitch) _default;

    /// <summary>Degrees for each unit of the look axis.</summary>
    public float XSensitivity { get; set; }

    public float YSensitivity { get; set; }

    public float MinimumClamp { get; init; } = -70;

    public float MaximumClamp { get; init; } = 70;

    public void Init(SceneObject character, SceneObject cameraContainer)
    {
        RestoreLocalRotation(character, cameraContainer);
        _default = (_characterRotation, _pitch);
    }

    public void SetDefaultLook() => (_characterRotation, _pitch) = _default;

    /// <summary>Goes on from where somebody else has turned the two.</summary>
    public void RestoreLocalRotation(SceneObject character, SceneObject cameraContainer) =>
        (_characterRotation, _pitch) = (character.LocalRotation, PitchOf(cameraContainer.LocalRotation));

    /// <summary>The body takes the yaw and stays upright; the pitch is the camera's.</summary>
    public void SetRotation(Quaternion rotation) =>
        (_characterRotation, _pitch) = (Rotations.FromAngles(0, Rotations.ToAngles(rotation).Y), PitchOf(rotation));

    public void TiltUp(float degrees) => _pitch -= degrees;

    public void LookRotation(SceneObject character, SceneObject cameraContainer, Vector2 look)
    {
        if (look.X != 0)
            _characterRotation = Quaternion.Normalize(_characterRotation * Rotations.FromAngles(0, look.X * XSensitivity));
        _pitch = Math.Clamp(_pitch - look.Y * YSensitivity, MinimumClamp, MaximumClamp);
        character.LocalRotation = _characterRotation;
        cameraContainer.LocalRotation = Rotations.FromAngles(_pitch, 0);
    }

    private static float PitchOf(Quaternion rotation) => Rotations.Signed(Rotations.ToAngles(rotation).X);
}
