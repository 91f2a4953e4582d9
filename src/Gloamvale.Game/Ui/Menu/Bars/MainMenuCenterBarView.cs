/*
 * Builds the title, the tagline, the version text and the play button, and raises the click that
 * MainMenuCenterBar answers. Build has to run before MakeRoom, since it stores the home position
 * that each shift starts from.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Menu;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;
using static Gloamvale.Game.Ui.Framework.Menu.MenuLayout;

namespace Gloamvale.Game.Ui.Menu.Bars;

public interface IPlayBtnClick : IEvent<IPlayBtnClick>;

[WindowTemplate(WindowType.MainMenuCenterBar, WindowAttribute.IgnoreSort)]
public sealed class MainMenuCenterBarView : ViewUi<MainMenuCenterBar, IPlayBtnClick>
{
    private Button _play = null!;
    private Vector2 _playHome;

    public override WindowCanvasConfig CanvasConfig => new() { OrderRange = 0, NeedsPointer = true };

    public Label Tagline { get; private set; } = null!;

    /// <summary>
    /// Reckoned from the home position and not from the present one, so two calls with true don't
    /// add up, and false brings the button exactly back.
    /// </summary>
    public void MakeRoom(bool isBesideBattle) =>
        _play.Position = _playHome - new Vector2(isBesideBattle ? PvPMenuLayout.HalfDistance : 0, 0);

    protected override void Build(Element root)
    {
        root.AddGameTitle(900).At(Anchor.TopLeft, Margin - 20, 70).Turned(-3);
        Tagline = root.AddHudText().At(Anchor.TopLeft, Margin + 190, 262).Turned(-3);
        root.AddHudText().At(Anchor.BottomRight, -32, -20).With(label => label.FontSize = 26).Object.Add<VersionText>();

        // AtPlay places the button before the next statement reads its position; otherwise the
        // stored home would be wrong.
        _play = root.AddButton("Play", "MENU_PLAY", icon: Icons.Play).AtPlay();
        (_playHome, _play.Keys) = (_play.Position, [Key.PadStart]);
        OnClick(_play, () => this.Event1());
    }
}
