using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Popups.NoInternet.Notifier;

[WindowTemplate(WindowType.NoInternetNotifier, WindowAttribute.IgnoreSort)]
public sealed class NoInternetNotifierView : ViewUi<NoInternetNotifier, INoInetBtnClick>
{
    /// <summary>A bar, so no dialog ever lies below it.</summary>
    public override WindowCanvasConfig CanvasConfig => new() { OrderRange = 0 };

    /// <summary>It is red as a warning, and destroys nothing.</summary>
    protected override void Build(Element root) =>
        OnClick(root.AddIconButton("NoInternet", Icons.Offline, ButtonKind.Danger)
            .At(Anchor.Right, -36).With(button => button.StandsBack = false), this.Event1);
}
