/*
 * Puts the journal button into the menu and decides what a press leads to: a short text while the
 * tutorial is active, the detective window otherwise. The view's Build wires the icon's click to
 * OnEvent in the controller. The icon's notifier goes out on a press, and also when the detective
 * window is opened from elsewhere, which the controller hears of between Open and OnClose.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Menu;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Level.Journal;
using Gloamvale.Game.Ui.Popups.Toast;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Menu.Bars;

public sealed class MainMenuDetectiveBar(MainMenuDetectiveBarView view, IWindowHandler windows, GlobalDataHolder global)
    : MenuBar<MainMenuDetectiveBarView>(view, windows), IIconClick
{
    private const int ToastMilliseconds = 5000;

    public override void Open(object? openData)
    {
        // Letting go first keeps a single subscription even if Open runs twice without a close.
        // Removing a handler that isn't there does nothing.
        OnClose();
        WindowHandler.OpenWindowEvent += OnOpenWindow;
    }

    public override void OnClose() => WindowHandler.OpenWindowEvent -= OnOpenWindow;

    public void OnEvent()
    {
        // Stands before the branch, so the notifier goes out even when the tutorial allows only
        // the text.
        ConcreteView.Icon.SetNotifier(false);
        if (global.Data.isTutorialActive)
            WindowHandler.OpenWindow(WindowType.PopupText,
                new PopupTextData(Runtime.Texts.Get("JUMPING_PRETUTOR"), Duration: ToastMilliseconds));
        else
            WindowHandler.OpenWindow(WindowType.DetectiveWindow);
    }

    private void OnOpenWindow(WindowType type)
    {
        if (type == WindowType.DetectiveWindow)
            ConcreteView.Icon.SetNotifier(false);
    }
}

[WindowTemplate(WindowType.MainMenuDetectiveBar, WindowAttribute.IgnoreSort)]
public sealed class MainMenuDetectiveBarView : ViewUi<MainMenuDetectiveBar, IIconClick>
{
    public override WindowCanvasConfig CanvasConfig => HudLayout.Canvas;

    public DetectiveHudVariantView Icon { get; private set; } = null!;

    protected override void Build(Element root)
    {
        Icon = root.Add<DetectiveHudVariantView>("JournalButton").At(Anchor.TopRight, -48, 160);

        // In the menu the pad's cross moves the focus.
        (Icon.Button.Keys, Icon.Button.Focusable) = ([Key.J], true);
        (Icon.Width, Icon.Layout, Icon.Button.IgnoresLayout) = (null, new Row(), false);
        Icon.Button.AddHudText("MENU_JOURNAL").With(name => (name.FontSize, name.Wraps) = (32, false));
        OnClick(Icon.Button, this.Event1);
    }
}
