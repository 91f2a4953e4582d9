using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Offline;

namespace Gloamvale.Game.Ui.Framework;

/// <summary>The part of the window framework that lives for the whole run: the handler that everybody holds, and the templates.</summary>
public sealed class WindowsProjectInstaller(ContentCatalog content) : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<WindowHandlerGlobal>().As<IWindowHandler>();
        content.AddWindows(typeof(WindowsProjectInstaller).Assembly);
        content.AddTemplate(NoInternetNotifierController.Key, root => root.Add<NoInternetNotifierController>());
    }
}
