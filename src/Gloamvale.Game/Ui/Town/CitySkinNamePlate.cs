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
        if (_windowHandler.IsOpen(WindowType.CitySkinQuarterEquip))
            return;

        // From behind the sign, he would have his back to what he dresses.
        var feet = _player.Object.Position;
        if (Vector3.Dot(feet - Object.Position, Object.Forward) < 0)
            ((IPlaceable)_player).Place(feet, Rotations.ToAngles(Rotations.Looking(-Object.Forward)).Y, pitch: -8);
        _windowHandler.OpenWindow(WindowType.CitySkinQuarterEquip, quarter);
    }
}
