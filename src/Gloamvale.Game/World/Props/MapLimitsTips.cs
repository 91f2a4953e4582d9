using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.World.Props;

/// <summary>At the edge of the map: says why the way ends.</summary>
public sealed class MapLimitsTips : PlayerZone
{
    [Inject] private readonly IWindowHandler _windows = null!;

    protected override void OnEntered()
    {
        if (!_windows.IsOpen(WindowType.PopupText))
            _windows.OpenWindow(WindowType.PopupText, Runtime.Texts.Get("MAP_LIMIT"));
    }
}
