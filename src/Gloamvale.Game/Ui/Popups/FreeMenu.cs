using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups;

/// <summary>The main menu with nothing before it: the moment for what can wait until then.</summary>
public sealed class FreeMenu(IWindowHandler windows, Runtime runtime)
{
    public bool IsThere => runtime.Scenes.Active.Name == Scenes.MenuScene && !runtime.Scenes.IsLoading
        && windows.IsOpen(WindowType.MainMenuCenterBar) && !windows.IsSceneCovered();
}
