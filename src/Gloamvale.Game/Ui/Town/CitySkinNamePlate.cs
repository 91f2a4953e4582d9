/*
 * Opens the quarter's window when the flow reports that the sign was used. A player who stands
 * behind the sign is also turned towards the house, and LookAtQuarter gives him his old view back
 * once the window is gone.
 */
using Gloamvale.Engine.Play;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Player;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Flows;

namespace Gloamvale.Game.Ui.Town;

/// <summary>A sign in the town that opens its quarter's window.</summary>
public sealed class CitySkinNamePlate(QuarterId quarter, InteractableFlow interactableFlow) : Component
{
    [Inject] private readonly IWindowHandler _windowHandler = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;

    protected override void OnWake() => interactableFlow.OnInteracted += Open;

    private void Open()
    {
        // A second use while the window is up would start a second routine, which would take the
        // turned view for the old one.
        if (_windowHandler.IsOpen(WindowType.CitySkinQuarterEquip))
            return;

        // If the player stands behind the sign, he is turned towards the house that he dresses.
        if (Vector3.Dot(_player.Object.Position - Object.Position, Object.Forward) < 0)
            Routines.Start(LookAtQuarter());
        _windowHandler.OpenWindow(WindowType.CitySkinQuarterEquip, quarter);
    }

    private IEnumerator<Wait> LookAtQuarter()
    {
        // Yaw is read from the body and pitch from the camera's container, both before Look
        // overwrites them.
        var (yaw, pitch) = (_player.Object.Angles.Y, _player.MainCameraContainer.LocalAngles.X);
        // With the sign facing (0, 0, 1) and the player 2 behind it, the dot product is -2, and he
        // is made to look along (0, 0, -1).
        Look(Rotations.ToAngles(Rotations.Looking(-Object.Forward)).Y, -8);
        // The routine is started before the window is asked for. Without this frame's wait the
        // next line could find no window and end at once.
        yield return Wait.NextFrame;
        yield return Wait.While(() => _windowHandler.IsOpenOrAskedFor(WindowType.CitySkinQuarterEquip));
        Look(yaw, pitch);

        void Look(float yaw, float pitch) => ((IPlaceable)_player).Place(_player.Object.Position, yaw, pitch);
    }
}
