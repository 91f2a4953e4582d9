namespace Gloamvale.Game.Ui.Level;

/// <summary>Stands in for the minimap: it only remembers which floor it would show.</summary>
public sealed class MinimapCameraController
{
    public int? Floor { get; private set; }

    public void ActivateMini(int floor, bool isActive) => Floor = isActive ? floor : null;
}
