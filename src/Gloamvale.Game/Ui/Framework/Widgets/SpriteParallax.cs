namespace Gloamvale.Game.Ui.Framework.Widgets;

/// <summary>Tilts the main camera a little after the mouse, so that a menu's background has depth.</summary>
public sealed class SpriteParallax : Component, IUpdate
{
    private Vector2 _offset;

    /// <summary>Degrees of pitch with the mouse at the top or bottom edge.</summary>
    public float MultOffsetX { get; init; } = 2.5f;

    /// <summary>Degrees of yaw with the mouse at a side.</summary>
    public float MultOffsetY { get; init; } = 1.5f;

    public float SpeedOffset { get; init; } = 1;

    /// <summary>Where the camera looks with the mouse in the middle.</summary>
    public Quaternion Rest { get; init; } = Quaternion.Identity;

    public void Update()
    {
        var tilt =
            Vector2.Clamp(Runtime.Interface.PointerPosition / Runtime.Interface.ScreenSize * 2 - Vector2.One, -Vector2.One, Vector2.One);
        _offset = Vector2.Lerp(_offset, new Vector2(tilt.Y * MultOffsetX, tilt.X * MultOffsetY), Maths.Clamp01(SpeedOffset * Clock.Delta));
        Runtime.Drawing.MainCamera?.Object.Rotation = Rest * Rotations.FromAngles(_offset.X, _offset.Y);
    }
}
