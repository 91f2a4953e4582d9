/*
 * Shows an event button that is reused through a view pool. OnAttach builds the elements, OnPop
 * adds the offline blocker for this use, and OnPush disposes of it and stops the countdown, so
 * that nothing runs on in a view that is put away.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Popups.NoInternet;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Hud.Views;

/// <summary>The button of a timed event: a dot for news, the time that is left, and no use while offline.</summary>
[Template]
public sealed class GameEventHudVariantView : View
{
    [Inject]
    private readonly NoInternetDisablerFactory _disablers = null!;

    [Inject]
    private readonly TimeHelper _time = null!;

    private RedNotifyDotController _dot = null!;
    private UiTimerController _timer = null!;
    private NoInternetDisablerUI? _disabler;

    public Button Button { get; private set; } = null!;

    public void SetNotifier(bool value) => _dot.SetEnable(value);

    /// <summary>
    /// Fades the column that holds the button, so the time below it fades too.
    /// </summary>
    public void SetOpacity(float value) => Button.Parent!.Opacity = value;

    public void SetEndTimer(DateTime endTime)
    {
        // The timer is constructed without a clock, so it gets one before the countdown starts.
        _timer.SetTimeHelper(_time);
        _timer.StartCountDown(endTime);
    }

    public override void OnPop()
    {
        base.OnPop();
        _disabler = _disablers.Create(Button, Button, scale: 2.5f);
    }

    public override void OnPush()
    {
        // A new blocker is made at each pop, so the old one has to go here or they would pile up.
        _disabler?.Dispose();
        _timer.StopCountDown();
        base.OnPush();
    }

    protected override void OnAttach()
    {
        var root = Object.Add<Element>().LaidOut(new Column(4));
        Button = root.AddIconButton("Event", Icons.Gift);
        _dot = Button.Add<RedNotifyDotController>("Dot").With(dot => dot.Enable());
        _timer = new UiTimerController(root.AddHudText().With(label => label.FontSize = SkinText.SmallestSize));
    }
}
