/*
 * Lays out the cheat window: a small open button, and a tinted body with a row of tab buttons, the
 * tab area and a close button. Clicks go out as BtnType events to the CheatPanel, which calls back
 * ShowWindow or HideWindow.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Cheats;

public enum BtnType
{
    Close = 0,
    Open = 1,
}

public interface IPanelBtnClick : IEvent<IPanelBtnClick, BtnType>;

[WindowTemplate(WindowType.CheatPanel, WindowAttribute.IgnoreSort)]
public sealed class CheatPanelView : ViewUi<CheatPanel, IPanelBtnClick>
{
    private const Key FoldKey = Key.F1;

    private Element _cheatWindow = null!;

    public override WindowCanvasConfig CanvasConfig => new() { OrderRange = 900 };

    /// <summary>
    /// This and TabsRoot are set in Build, and the controller puts the tab buttons and pages into
    /// them.
    /// </summary>
    public Element TabButtonsRoot { get; private set; } = null!;

    public Element TabsRoot { get; private set; } = null!;

    public Element CanvasGroup => Transform;

    public Element OpenButtonRect { get; private set; } = null!;

    /// <summary>
    /// The canvas asks for the pointer exactly as long as the body is shown, so the two are set
    /// together.
    /// </summary>
    public void ShowWindow() => _cheatWindow.Shown = Canvas.NeedsPointer = true;

    public void HideWindow() => _cheatWindow.Shown = Canvas.NeedsPointer = false;

    protected override void Build(Element root)
    {
        var open = root.AddIconButton("Cheats", Icons.Star, size: 64).At(Anchor.BottomLeft);
        (OpenButtonRect, open.Keys, open.Focusable) = (open, [FoldKey], false);
        OnClick(open, () => this.Event1(BtnType.Open));

        // The tint covers the open button, so that the one key only ever presses one of the two.
        _cheatWindow = root.AddTint().Named("Body").Hidden();
        var panel = _cheatWindow.AddPanel().Filling(new Insets(150, 70));
        TabButtonsRoot = panel.Add("TabButtons").LaidOut(new Row(12));
        TabsRoot = panel.Add("Tabs").Growing();
        var close = panel.AddWayOut("Fold", Icons.Close, 80).At(Anchor.TopRight, 20, -20);
        // F1 both opens and folds the window, while Escape and the pad's button only fold it.
        close.Keys = [FoldKey, Key.Escape, Key.PadEast];
        OnClick(close, () => this.Event1(BtnType.Close));
    }
}
