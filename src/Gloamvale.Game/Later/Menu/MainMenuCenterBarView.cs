/*
 * Builds the picture of the main menu and turns its button clicks into events. Build fills the
 * fields, so it must run before SetApples, SetButtonsShown or AppleIcon is used. A click raises
 * IMenuBtnClick with the window type of its button, and MainMenuCenterBar, which implements that
 * event, decides whether the window opens.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Menu;

[WindowTemplate(WindowType.MainMenuCenterBar, WindowAttribute.IgnoreSort)]
public sealed class MainMenuCenterBarView : ViewUi<MainMenuCenterBar, IMenuBtnClick>
{
    private const float Margin = 90;

    private Element _menu = null!;
    private Label _apples = null!;

    public override WindowCanvasConfig CanvasConfig => new() { OrderRange = 0, NeedsPointer = true };

    public Element AppleIcon { get; private set; } = null!;

    public void SetApples(int count) => _apples.Text = $"{count}";

    /// <summary>Opacity keeps the buttons alive, so that the focus comes back to the one that was pressed.</summary>
    public void SetButtonsShown(bool isShown) => _menu.Opacity = isShown ? 1 : 0;

    protected override void Build(Element root)
    {
        _menu = root.Add("Menu").Filling();
        _menu.AddGameTitle(900).At(Anchor.TopLeft, Margin - 20, 70).Turned(-3);
        _menu.AddHudText("MENU_TAGLINE").At(Anchor.TopLeft, Margin + 190, 262).Turned(-3);

        // Offsets count to the right and downwards from the anchor, so the negative margin lifts
        // the column 90 off the bottom edge.
        var buttons = _menu.AddColumn(18).At(Anchor.BottomLeft, Margin, -Margin).Sized(440);
        // The button is kept only to make it taller and its caption larger than the others.
        var play = AddButton(buttons, "Play", "MENU_PLAY", Icons.Play, WindowType.Difficulty, ButtonKind.Primary);
        (play.Height, play.Caption!.FontSize) = (140, 64);
        AddButton(buttons, "MiniGames", "MENU_MINIGAMES", Icons.Star, WindowType.MiniGamesPanel);
        AddButton(buttons, "Shop", "MENU_SHOP", Icons.Basket, WindowType.Shop);
        AddButton(buttons, "Settings", "MENU_SETTINGS", Icons.Gear, WindowType.SettingsPopup);
        AddButton(buttons, "CloudSave", "MENU_CLOUD", Icons.Cloud, WindowType.CloudSaveWindow);
        AddButton(buttons, "Exit", "MENU_EXIT", Icons.Door, WindowType.ExitAppPopup);

        _menu.AddHudText().At(Anchor.BottomRight, -32, -20).With(label => label.FontSize = 26).Object.Add<VersionText>();

        // Hangs on the root and not on the menu element, so the balance stays visible while
        // SetButtonsShown(false) hides the title and the buttons.
        var purse = root.AddHudPlate("Apples").At(Anchor.TopRight, -48, 44).LaidOut(new Row(16));
        AppleIcon = purse.AddIcon(Icons.Apple, 64);
        // The count stays on one line, and the minimum width of 80 keeps the label from shrinking
        // with short numbers.
        _apples = purse.AddHudText().With(label => (label.FontSize, label.Wraps, label.MinSize) = (48, false, new Vector2(80, 0)));
    }

    private Button AddButton(
        Element parent, string name, string term, Artwork icon, WindowType leadsTo, ButtonKind kind = ButtonKind.Secondary)
    {
        var button = parent.AddButton(name, term, kind, icon);
        // Each button captures its own window type, so a new one needs no handler of its own.
        OnClick(button, () => this.Event1(leadsTo));
        return button;
    }
}
