/*
 * Builds the wheel window and switches it between three states: ready to spin, running, and
 * resting until the next free turn. Build creates all the controls once and leaves the three signs
 * hidden; the controller then picks one through SetSpinState, SetRunningState or SetTimerState,
 * which all end in Show. Clicks go the other way, through Publish, as WheelOfFortuneBtn values for
 * the controller. The prices and times shown come from WheelOfFortuneModel.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Rewards.Wheel;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Payouts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.Wheel;

public enum WheelOfFortuneBtn
{
    Refresh = 0,
    Spin = 1,
    Close = 2,
    SpeedUp = 3,
    Apple = 4,
}

public interface IWheelOfFortuneBtnClick : IEvent<IWheelOfFortuneBtnClick, WheelOfFortuneBtn>;

[WindowTemplate(WindowType.WheelOfFortune, WindowAttribute.Modal)]
public sealed class WheelOfFortuneView : ViewUi<WheelOfFortune, IWheelOfFortuneBtnClick>
{
    private const float Margin = 44;

    private PipeJoint _joint = null!;
    private Button _close = null!;
    private Button _purse = null!;
    private Element _ready = null!;
    private Button _swap = null!;
    private Element _running = null!;
    private Element _resting = null!;
    private Label _timeLeft = null!;
    private Label _speedUpWait = null!;

    public FortuneWheel Wheel { get; private set; } = null!;

    public Purse Purse { get; private set; } = null!;

    public Element SpeedUpRoot { get; private set; } = null!;

    public Button SpeedUp { get; private set; } = null!;

    public override Task OnPop()
    {
        // The button is built without a term, so it gets its caption here, with the seconds turned
        // into hours.
        SpeedUp.Caption!.SetTerm("WHEEL_SPIN_TIMER", WheelOfFortuneModel.SpeedUpSeconds / 3600);
        return Task.CompletedTask;
    }

    public void SetSpinState() => Show(_ready);

    public void SetRunningState() => Show(_running);

    public void SetTimerState() => Show(_resting);

    /// <param name="secondsLeft">Until the next spin.</param>
    /// <param name="speedUpWait">Seconds until the next clip may be watched.</param>
    public void SetTimerVisual(int secondsLeft, int speedUpWait)
    {
        // 3725 seconds give 01:02:05. The hours aren't wrapped at a day, so 90000 seconds show as
        // 25:00:00.
        _timeLeft.SetTerm("WHEEL_SPIN", $"{secondsLeft / 3600:00}:{secondsLeft / 60 % 60:00}:{secondsLeft % 60:00}");
        (SpeedUp.Interactable, _speedUpWait.Opacity) = (speedUpWait == 0, speedUpWait == 0 ? 0 : 1);
        _speedUpWait.Text = TimeSpan.FromSeconds(speedUpWait).ToString(@"mm\:ss");
    }

    protected override void Build(Element root)
    {
        // The wall fills the window and takes the clicks that miss every control.
        root.AddImage("Wall", WheelArt.Wall).Filling().CatchesPointer = true;
        // Sits on the first ring painted by DrawWall, whose centre is at 173.
        _joint = root.Add<PipeJoint>("Joint").At(Anchor.TopLeft, 173, WheelArt.PipeHeight);
        Wheel = root.Add<FortuneWheel>("Wheel").At(Anchor.TopLeft, WheelArt.WheelPlace, WheelArt.PipeHeight);

        var bar = root.AddRow(34).At(Anchor.TopLeft, Margin, 32);
        _close = bar.AddWayOut("Back", Icons.Left, 88);
        Publish(_close, WheelOfFortuneBtn.Close);

        // Narrow enough to end before the duck on the wheel.
        bar.AddTitle("WHEEL_TITLE").Turned(-2).With(title => (title.FontSize, title.Wraps, title.MaxSize) = (56, false, new(500, 88)));

        _purse = root.AddPlateButton("Purse").At(Anchor.TopRight, -Margin, 32);
        // The controller decides when the amount changes, with Count for at once and FlyIn for a
        // flight.
        Purse = _purse.AddPurse(awaitsGains: true);
        Publish(_purse, WheelOfFortuneBtn.Apple);

        // The three signs share one place on the right, so no two of them may be shown together.
        // Show sees to that.
        _ready = AddSign(root, "Ready", "WHEEL_READY", "WHEEL_READY_TEXT");
        Publish(_ready.AddButton("Spin", "WHEEL_SPIN_BUTTON", icon: HudIcons.Valve).Larger(), WheelOfFortuneBtn.Spin);

        // Far from the free turn, so that nobody pays by mistake.
        _swap = root.AddButton("Refresh", "WHEEL_REFRESH", ButtonKind.Secondary).Smaller().At(Anchor.BottomRight, -Margin, -32);
        _swap.StandsBack = true;
        _swap.AddStyled("Price", null, SkinText.Strong, 38, SkinColors.Cream).With(price =>
            (price.Text, price.Wraps) = (WheelOfFortuneModel.RefreshPrice + SaleType.Apples.Sign(), false));
        Publish(_swap, WheelOfFortuneBtn.Refresh);

        _running = AddSign(root, "Running", "WHEEL_RUNNING", "WHEEL_RUNNING_TEXT");

        _resting = AddSign(root, "Resting", "WHEEL_RESTING", "WHEEL_RESTING_TEXT");
        _timeLeft = _resting.AddHeading().With(label => label.Wraps = false);
        // The button and its note get a column of their own, because the controller hands this
        // element to the blocker that covers them without internet.
        SpeedUpRoot = _resting.AddColumn(12);
        SpeedUp = SpeedUpRoot.AddButton("SpeedUp", null, ButtonKind.Positive, Icons.Video);
        _speedUpWait = SpeedUpRoot.AddNote().Colored(SkinColors.Cream);
        Publish(SpeedUp, WheelOfFortuneBtn.SpeedUp);
    }

    /// <summary>
    /// A sign starts hidden, with heading and text. The caller appends its own controls below them.
    /// </summary>
    private static Element AddSign(Element root, string name, string title, string text)
    {
        var sign = root.AddPanel(name).At(Anchor.Right, -70, 60).Sized(620).LaidOut(new Column(30)).Hidden();
        sign.AddHeading(title).FontSize = 52;
        sign.AddText(text);
        return sign;
    }

    private void Publish(Button button, WheelOfFortuneBtn type) => OnClick(button, () => this.Event1(type));

    /// <summary>
    /// Expects one of the three signs. The redraw button goes with the ready one, since it lies
    /// outside it. Close and purse are dead while the wheel runs, which matches the controller's
    /// refusal to go back then.
    /// </summary>
    private void Show(Element sign)
    {
        _ready.Shown = sign == _ready;
        _swap.Shown = sign == _ready;
        _running.Shown = sign == _running;
        _resting.Shown = sign == _resting;
        (_joint.IsReady, _close.Interactable, _purse.Interactable) = (sign == _ready, sign != _running, sign != _running);
    }
}
