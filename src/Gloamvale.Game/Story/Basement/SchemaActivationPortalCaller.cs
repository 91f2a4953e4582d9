using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World;

namespace Gloamvale.Game.Story.Basement;

/// <summary>The neighbour's drawing of how the ring is switched on.</summary>
public sealed class SchemaActivationPortalCaller : UsableObject
{
    public override void Interact()
    {
        if (!WindowHandler.IsOpen(WindowType.SchemaPortalActivation))
            WindowHandler.OpenWindow(WindowType.SchemaPortalActivation);
        InvokeInteractEvent();
    }
}
