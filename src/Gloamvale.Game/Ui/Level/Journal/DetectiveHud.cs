/*
 * Runs the journal button on the HUD. A click reaches OnEvent, which opens the journal window, and
 * the window handler's event then leads to OnOpenWindow, which clears the dot. The same event
 * starts the button's pulse when the tutorial window opens. Open and OnClose add and remove the
 * subscriptions as a pair.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Level.Journal;

public interface IIconClick : IEvent<IIconClick>;

public sealed class DetectiveHud(DetectiveHudView view, IWindowHandler windows, HudHandler hud, SettingsHolder settings)
    : HudBar<DetectiveHudView>(view, windows, hud), IIconClick
{
    private bool _hasPointedAtButton;

    private DetectiveHudVariantView Icon => ConcreteView.Icon;

    public override void Open(object? openData)
    {
        // Removes the handlers of an earlier Open, so that opening twice doesn't subscribe twice.
        // Removing one that was not added does nothing.
        OnClose();
        base.Open(openData);
        _hasPointedAtButton = false;
        OnOpacityChanged(0);
        settings.OnControlsOpacityChanged += OnOpacityChanged;
        WindowHandler.OpenWindowEvent += OnOpenWindow;
    }

    public override void OnClose()
    {
        base.OnClose();
        settings.OnControlsOpacityChanged -= OnOpacityChanged;
        WindowHandler.OpenWindowEvent -= OnOpenWindow;
    }

    public void OnEvent()
    {
        Icon.EnableAnimation(false);
        WindowHandler.CloseWindow(WindowType.DetectiveTutorialWindow);
        WindowHandler.OpenWindow(WindowType.DetectiveWindow);
    }

    /// <summary>
    /// The argument is ignored in favour of the clamped setting, which is why Open can pass 0 to
    /// apply the current opacity.
    /// </summary>
    private void OnOpacityChanged(float _) => Icon.SetOpacity(settings.ControlsUIOpacityClamped);

    private void OnOpenWindow(WindowType type)
    {
        // Done here and not in OnEvent, so the dot goes out however the journal was opened.
        if (type == WindowType.DetectiveWindow)
            Icon.SetNotifier(false);
        // The button pulses only for the first tutorial window after each Open.
        if (type != WindowType.DetectiveTutorialWindow || _hasPointedAtButton)
            return;

        _hasPointedAtButton = true;
        Icon.EnableAnimation(true);
    }
}

[WindowTemplate(WindowType.DetectiveHud, WindowAttribute.IgnoreSort)]
public sealed class DetectiveHudView : ViewUi<DetectiveHud, IIconClick>
{
    public const float Top = 112;

    public override WindowCanvasConfig CanvasConfig => HudLayout.Canvas;

    public DetectiveHudVariantView Icon { get; private set; } = null!;

    protected override void Build(Element root)
    {
        Icon = root.Add<DetectiveHudVariantView>("JournalButton").At(Anchor.TopRight, -HudLayout.Margin, Top);
        // The button is 68 high, so an offset of 84 leaves a gap of 16 below it.
        root.Add("TaskPlace").At(Anchor.TopRight, -HudLayout.Margin, Top + 84).LaidOut(new Row()).Add<TaskTrackerView>("Task");
        OnClick(Icon.Button, this.Event1);
    }
}
