using Gloamvale.Game.Contracts;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Flows;

namespace Gloamvale.Game.Ui.Town;

/// <summary>A sign in the town that opens its quarter's window.</summary>
public sealed class CitySkinNamePlate(QuarterId quarter, InteractableFlow interactableFlow) : Component
{
    [Inject] private readonly IWindowHandler _windowHandler = null!;

    protected override void OnWake() => interactableFlow.OnInteracted += Open;

    private void Open()
    {
        if (!_windowHandler.IsOpen(WindowType.CitySkinQuarterEquip))
            _windowHandler.OpenWindow(WindowType.CitySkinQuarterEquip, quarter);
    }
}
