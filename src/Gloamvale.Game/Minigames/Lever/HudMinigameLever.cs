/*
 * Shows the lever round on screen and passes the player's buttons on to the game. The view builds
 * the controls and raises an event for each click; the controller receives these and calls the
 * facade or opens the settings. In the other direction, a routine copies the round's data to the
 * clock, bar, overlay and button in each frame, while the result banner follows the state event.
 * Nothing here decides the round: the clock is a display beside the real time limit, which
 * MinigameLeverTimeHandler keeps.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Minigames.Lever;

public interface IPressBtnClick : IEvent<IPressBtnClick>;

public interface ICloseBtnClick : IEvent<ICloseBtnClick>;

public interface IPauseBtnClick : IEvent<IPauseBtnClick>;

public sealed class HudMinigameLever(
    HudMinigameLeverView view, IWindowHandler windows, MinigameLeverFacade game, MinigameLeverDataHolder data)
    : Controller<HudMinigameLeverView>(view, windows), IPressBtnClick, ICloseBtnClick, IPauseBtnClick
{
    public override void Open(object? openData)
    {
        ConcreteView.Routines.Start(Follow());
        data.OnGameStateChanged += ShowResult;
        // The event tells of later changes, so the state that holds at opening is shown by hand.
        ShowResult(data.State);
    }

    /// <summary>
    /// The data isn't owned by this window, and without this it would go on calling a closed one.
    /// </summary>
    public override void OnClose() => data.OnGameStateChanged -= ShowResult;

    void IEvent<IPressBtnClick>.OnEvent() => game.PressButton();

    void IEvent<ICloseBtnClick>.OnEvent() => game.CloseGame();

    void IEvent<IPauseBtnClick>.OnEvent() => WindowHandler.OpenWindow(WindowType.SettingsPopup);

    private void ShowResult(GameStateDto state) => ConcreteView.Result.Show(state.Reason, "LEVER_WON", "LEVER_LOST");

    private IEnumerator<Wait> Follow()
    {
        // Time is taken off while the round is in progress, so the full limit stands during the
        // start and the rest freezes at the end. The loop has no end of its own.
        for (var left = data.Config.timeLimit; ; left = MathF.Max(0, left - (data.IsInProgress ? Runtime.Clock.Delta : 0)))
        {
            // The cast cuts fractions: 12.9 seconds show as 12.
            ConcreteView.Timer.ShowTime((long)left);
            ConcreteView.Progress.Value = data.Progress;
            ConcreteView.SetOverlayActive(data.IsInProgress && !data.IsLeverSafe);
            // The button dims during a shock but not while the lever is live, since a press then
            // still counts and brings the shock.
            ConcreteView.SetButtonActive(data is { IsInProgress: true, IsPlayerShocked: false });
            yield return Wait.NextFrame;
        }
    }
}

/// <summary>
/// MinigameLeverUIHandler asks for the window by this type when a round starts.
/// </summary>
[WindowTemplate(WindowType.MinigameLeverUI, WindowAttribute.IgnoreSort)]
public sealed class HudMinigameLeverView : ViewUi<HudMinigameLever, IPressBtnClick, ICloseBtnClick, IPauseBtnClick>
{
    private Button _press = null!;
    private Image _overlay = null!;

    public override WindowCanvasConfig CanvasConfig => HudLayout.Canvas;

    public ClockPlate Timer { get; private set; } = null!;

    public ProgressBar Progress { get; private set; } = null!;

    public ResultBanner Result { get; private set; } = null!;

    public void SetOverlayActive(bool isActive) => _overlay.Shown = isActive;

    /// <summary>It only looks so: the lever itself decides what a press does.</summary>
    public void SetButtonActive(bool isActive) => _press.Opacity = isActive ? 1 : 0.4f;

    protected override void Build(Element root)
    {
        _overlay = root.Add<Image>("Overlay").Filling().With(overlay => overlay.Color = SkinColors.Berry with { A = 0.22f });
        _overlay.AddTitle("LEVER_LIVE").At(Anchor.Left, 50, -60).Turned(-5).With(label => label.FontSize = 84);
        Timer = root.AddClock();
        root.AddBrief("LEVER_GOAL");

        var meter = root.AddRow(24).At(Anchor.Bottom, 0, -130);
        Progress = meter.AddProgressBar(52).Sized(640, 52);
        _press = meter.AddHudButton("Press", Key.Space, Key.E, Key.MouseLeft, Key.PadSouth, Key.PadRightTrigger);
        _press.AddHudText("LEVER_PULL").With(label => label.Wraps = false);
        Result = root.AddResultBanner();

        // The event numbers match the order of the event interfaces in the class's base list:
        // press, close, pause.
        _press.Pressed += () => this.Event1();
        OnClick(root.AddLeaveButton(), () => this.Event2());
        OnClick(root.AddPauseButton(), () => this.Event3());
    }
}
