/*
 * Plays the progress towards the next costume box after a won run. Open works out the goal and the
 * stretch just gained, lets the view lay out its ticks, then starts the animation; the ticks must
 * come first, because the animation colours them and uses the stored maximum and step. When the
 * animation is over the view publishes IAnimationCompleted, and the controller hands out a box if
 * one is pending. The buttons and the back key all lead to Back, which refuses while the bar
 * moves.
 */
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Minigames.PoliceCameras.Ui;

public interface IAnimationCompleted : IEvent<IAnimationCompleted>;

/// <summary>Shows how far a win has brought the next costume box, and opens it when it is reached.</summary>
public sealed class PopupMinigameCamerasReward(
    PopupMinigameCamerasRewardView view, IWindowHandler windows, CamerasMiniGameDataHolder run,
    CamerasMinigamePersistentDataHolder progress, CamerasMinigameRewardHandler rewards)
    : Controller<PopupMinigameCamerasRewardView>(view, windows), ICloseClick, IAnimationCompleted
{
    public override void Open(object? openData)
    {
        var (required, step) = (progress.Requirement(run.Config), run.Config.glyphCount);
        // Progress beyond the goal is cut to it, which also keeps the tick index in
        // PlayProgressAnimation within the list.
        var shown = Math.Min(progress.Data.glyphsProgress, required);
        ConcreteView.PopulateProgressTicks(required, step);
        // The bar starts one step back, but not below zero: with a step of 10, a progress of 20
        // runs from 10 to 20, and one of 5 from 0 to 5.
        ConcreteView.PlayProgressAnimation(Math.Max(shown - step, 0), shown);
    }

    // Not while the bar fills: a press that was still meant for the game would skip it.
    public override void Back()
    {
        if (!ConcreteView.IsPlaying)
            Close();
    }

    void IEvent<ICloseClick>.OnEvent() => Back();

    void IEvent<IAnimationCompleted>.OnEvent()
    {
        // Without a pending box the window stays until the player closes it.
        if (progress.Data.isSkinboxPending)
            CloseAfter(rewards.GiveBox);
    }
}

[WindowTemplate(WindowType.MinigamePoliceCamerasReward, WindowAttribute.Modal)]
public sealed class PopupMinigameCamerasRewardView : ViewUi<PopupMinigameCamerasReward, ICloseClick, IAnimationCompleted>
{
    private const float TweenDelay = 1;
    private const float TweenMoveDuration = 1;
    private const float TweenColorDuration = 1;
    private const float StripWidth = 640;

    private readonly List<Label> _progressTicks = [];
    private ProgressBar _bar = null!;
    private Element _marker = null!;
    private Element _buttons = null!;
    private Tween? _tween;
    private int _progressMax;
    private int _progressStep;

    public override WindowCanvasConfig CanvasConfig => WindowCanvasConfig.Unasked;

    /// <summary>
    /// Before the first animation there is no tween, and the comparison with true makes that false.
    /// </summary>
    public bool IsPlaying => _tween?.IsActive == true;

    public void PopulateProgressTicks(int max, int step)
    {
        // The ticks of an earlier opening go first, since the goal and step may differ now. The
        // new maximum has to be stored before the loop, because OffsetOf divides by it.
        _progressTicks.ForEach(tick => tick.Object.Destroy());
        _progressTicks.Clear();
        (_progressMax, _progressStep) = (max, step);
        // The step must be above zero for the loop to end. A goal of 30 with a step of 10 gives
        // four ticks: 0, 10, 20 and 30.
        for (var value = 0; value <= max; value += step)
        {
            _progressTicks.Add(_bar.AddHudText().At(Anchor.Center, OffsetOf(value), 56));
            (_progressTicks[^1].Text, _progressTicks[^1].Wraps) = ($"{value}", false);
        }
    }

    public void PlayProgressAnimation(int from, int to)
    {
        // Whole steps reached, which is also the index of the tick to light up. With a step of 10
        // and a target of 20 it is 2: the ticks 0 and 10 are amber from the start, and 20 turns
        // amber once the bar has arrived.
        var reached = to / _progressStep;
        foreach (var (index, tick) in _progressTicks.Index())
            tick.Color = index < reached ? SkinColors.Amber : SkinColors.Lilac;
        ShowProgress(from);
        // The dimming only shows that the buttons wait; it is IsPlaying that makes Back ignore
        // them.
        _buttons.Opacity = 0.4f;
        _tween = Runtime.Tweens.Sequence(Object).Pause(TweenDelay)
            .Then(Runtime.Tweens.Number(Object, from, to, TweenMoveDuration, ShowProgress))
            .Then(_progressTicks[reached].ColorTo(SkinColors.Amber, TweenColorDuration))
            .Call(() => _buttons.Opacity = 1).Unscaled().OnComplete(this.Publish<IAnimationCompleted>);
    }

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("CAMERAS_REWARD_TITLE");
        dialog.AddMessage("CAMERAS_REWARD_TEXT");
        var strip = dialog.Body.AddRow(28).Padded(new Insets(0, 60));
        _bar = strip.AddProgressBar().Sized(StripWidth, 40);
        _marker = _bar.AddIcon(HudMiniGamePoliceCamerasView.Glyph, 60, SkinColors.Cream);
        strip.AddIcon(Icons.Gift, 84, SkinColors.Amber);
        _buttons = dialog.Buttons;
        OnClick(_buttons.AddButton("Ok", "CAMERAS_REWARD_OK"), this.Publish<ICloseClick>);
        OnClick(dialog.CloseButton, this.Publish<ICloseClick>);
    }

    /// <summary>
    /// Measured from the middle of the strip: zero lies at -320, half the goal at 0 and the full
    /// goal at 320.
    /// </summary>
    private float OffsetOf(float glyphs) => (glyphs / _progressMax - 0.5f) * StripWidth;

    /// <summary>
    /// The tween calls this for each value in between, so the fill and the marker move together.
    /// </summary>
    private void ShowProgress(float glyphs)
    {
        _bar.Value = glyphs / _progressMax;
        _marker.At(Anchor.Center, OffsetOf(glyphs), -54);
    }
}
