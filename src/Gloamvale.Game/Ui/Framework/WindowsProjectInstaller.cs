using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Offline;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Framework;

/// <summary>The part of the window framework that lives for the whole run: the handler that everybody holds, and the templates.</summary>
public sealed class WindowsProjectInstaller(ContentCatalog content) : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<WindowHandlerGlobal>().As<IWindowHandler>();
        content.AddWindows(typeof(WindowsProjectInstaller).Assembly);
        content.AddTemplate(NoInternetNotifierController.Key, root => root.Add<NoInternetNotifierController>());
        content.AddTemplate(BillboardTextView.Key, root => root.Add<BillboardTextView>());
        content.AddTemplate(ComplexTextUi.Key, root => root.Add<ComplexTextUi>().Object.Add<Element>().AddHudText());
    }
}
