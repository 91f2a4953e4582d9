using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;
using static Gloamvale.Game.Ui.Menu.Bars.MenuLayout;

namespace Gloamvale.Game.Ui.Menu.Bars;

public interface IPlayBtnClick : IEvent<IPlayBtnClick>;

[WindowTemplate(WindowType.MainMenuCenterBar, WindowAttribute.IgnoreSort)]
public sealed class MainMenuCenterBarView : ViewUi<MainMenuCenterBar, IPlayBtnClick>
{
    public override WindowCanvasConfig CanvasConfig => new() { OrderRange = 0, NeedsPointer = true };

    public Label Tagline { get; private set; } = null!;

    protected override void Build(Element root)
    {
        root.AddGameTitle(900).At(Anchor.TopLeft, Margin - 20, 70).Turned(-3);
        Tagline = root.AddHudText().At(Anchor.TopLeft, Margin + 190, 262).Turned(-3);
        root.AddHudText().At(Anchor.BottomRight, -32, -20).With(label => label.FontSize = 26).Object.Add<VersionText>();

        var play = root.AddButton("Play", "MENU_PLAY", icon: Icons.Play).At(Anchor.BottomLeft, Margin, -Margin - BottomBarHeight);
        play.Sized(ButtonWidth, 140).Caption!.FontSize = 64;
        OnClick(play, () => this.Event1());
    }
}
