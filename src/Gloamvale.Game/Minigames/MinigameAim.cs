using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Minigames;

/// <summary>How the player turns whatever he aims in a mini-game: walking keys and sticks by time, the mouse by pixels.</summary>
public sealed class MinigameAim(InputState input, DesktopControls controls, Clock clock, SettingsHolder settings)
{
    /// <summary>The look sensitivity at which a game's mouse speed holds as it is written.</summary>
    private const float UsualSensitivity = 0.2f;

    /// <summary>By how much the player's setting speeds up the mouse and the right stick.</summary>
    public float Sensitivity => settings.ClampedSensitivity / UsualSensitivity;

    /// <summary>This frame's degrees, to the right and downwards.</summary>
    public Vector2 Turn(float degreesPerSecond, float degreesPerPixel)
    {
        // Set in every frame: the HUD has switched the mouse off as it was hidden, and restores the option when it comes back.
        controls.ControlMoveAxis = ControlMovementDirection.Both;
        return Read(Axes.Horizontal, Axes.Vertical) * degreesPerSecond * clock.Delta
            + Read(Axes.HorizontalLook, Axes.VerticalLook) * degreesPerPixel * Sensitivity;
    }

    private Vector2 Read(string right, string up) => new(input.Actions.Axis(right), -input.Actions.Axis(up));
}
