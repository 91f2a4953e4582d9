/*
 * Plays a short tutorial over the season pass window. A run waits a moment, then for each step
 * fades in four dark pieces around the target, shows the words, and waits for a tap or for the
 * time to run out. Untouched, it takes about 0.3 + 2 * (0.5 + 2) = 5.3 seconds. PointAt must come
 * before StartTutorial or Clear, as both use the steps it creates. The completion event is raised
 * after the second step, and a cancelled run doesn't reach it.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

/// <summary>Two steps that darken the window but for one part of it, and say what that is for. A tap ends a step early.</summary>
public sealed class VexelPassWindowTutorial : Element
{
    public const float WaitStep = 2;

    private const float PauseBefore = 0.3f;
    private const float FadeSeconds = 0.5f;

    private Button _faderButton = null!;
    private Step _buttons = null!;
    private Step _rewards = null!;
    private CancellationTokenSource? _running;
    private bool _isTapped;

    public event Action? CompleteTutorial;

    /// <summary>What the first and the second step speak of.</summary>
    public void PointAt(Element buttons, Element rewards) =>
        (_buttons, _rewards) = (new Step(this, buttons, "PASS_TUTORIAL_JOBS"), new Step(this, rewards, "PASS_TUTORIAL_PRIZES"));

    public void StartTutorial()
    {
        // Ends a run that is still going, so that two runs don't share the steps and the tap flag.
        Clear();
        _running = new CancellationTokenSource();
        _faderButton.Shown = true;
        Process(_running.Token).Forget(Log);
    }

    public void Clear()
    {
        _running?.Cancel();
        _running = null;
        _faderButton.Shown = false;
        _buttons.Hide();
        _rewards.Hide();
    }

    protected override void OnAttach()
    {
        _faderButton = this.AddControl<Button>("Fader", null).Filling().Hidden();
        (_faderButton.Color, _faderButton.Focusable) = (Color.Clear, true);
        // The invisible button fills the window, so a tap anywhere ends the step and doesn't reach
        // the controls beneath.
        _faderButton.Clicked += () => _isTapped = true;
    }

    protected override void OnEnd() => _running?.Cancel();

    private async Task Process(CancellationToken token)
    {
        await Runtime.Scheduler.Delay(PauseBefore, TimeKind.Unscaled, token);
        foreach (var step in (Step[])[_buttons, _rewards])
        {
            step.Show();
            await Runtime.Scheduler.Delay(FadeSeconds, TimeKind.Unscaled, token);
            step.Explain();
            // Forgets taps made during the fade, which would otherwise end the step before its
            // words could be read.
            _isTapped = false;
            var end = Clock.UnscaledTime + WaitStep;
            await Runtime.Scheduler.Until(() => _isTapped || Clock.UnscaledTime >= end, token);
            step.Hide();
        }

        Log.Raise(CompleteTutorial);
    }

    private sealed class Step
    {
        private const float Margin = 4;
        private const float Width = 900;

        private readonly Element _target;
        private readonly Element _root;
        private readonly Image[] _fade = new Image[4];
        private readonly Element _text;

        public Step(Element parent, Element target, string term)
        {
            _target = target;
            _root = parent.Add("Step").Filling().Hidden();
            // Lets taps through to the fader button, which was added earlier and lies beneath the
            // steps.
            _root.IgnoresPointer = true;
            for (var i = 0; i < _fade.Length; i++)
                _fade[i] = _root.AddImage("Fade", color: SkinColors.Tint).At(Anchor.TopLeft);
            _text = _root.AddHudPlate("Words").Sized(Width).At(Anchor.TopLeft).Hidden();
            var lines = _text.AddColumn(2).Growing();
            lines.AddHudText(term);
            lines.AddNote("LOADING_CONTINUE").Colored(SkinColors.Amber);
        }

        /// <summary>The fade's four parts leave the target free.</summary>
        public void Show()
        {
            (_root.Shown, _root.Opacity, _text.Shown) = (true, 0, false);
            // The rectangles read below are valid only after a layout, and the root was hidden
            // until now.
            _root.LayOutNow();
            var start = _root.FromScreen(_target.ScreenRect.Position) - new Vector2(Margin);
            var end = _root.FromScreen(_target.ScreenRect.End) + new Vector2(Margin);
            var size = _root.Size;
            // Top, bottom, left and right. In a window of 1000 x 800 with a gap from (200, 300) to
            // (500, 400), they are 1000 x 300, 1000 x 400, 200 x 100 and 500 x 100.
            Cover(0, 0, 0, size.X, start.Y);
            Cover(1, 0, end.Y, size.X, size.Y - end.Y);
            Cover(2, 0, start.Y, start.X, end.Y - start.Y);
            Cover(3, end.X, start.Y, size.X - end.X, end.Y - start.Y);

            // Below what it speaks of, or above that where no room is left; and never over the season's name.
            var isAbove = end.Y > size.Y * 0.7f;
            _text.Pivot = isAbove ? Anchor.BottomLeft : Anchor.TopLeft;
            // Centred on the target but kept 30 from the sides. The clamp needs a window at least
            // 960 wide, as it throws when its lower bound exceeds the upper.
            _text.Position =
                new Vector2(Math.Clamp((start.X + end.X - Width) / 2, 30, size.X - Width - 30), isAbove ? start.Y - 8 : end.Y + 120);
            _root.Runtime.Tweens.StopFor(_root);
            _root.FadeTo(1, FadeSeconds).Unscaled();
        }

        public void Explain() => _text.Shown = true;

        public void Hide()
        {
            _root.Runtime.Tweens.StopFor(_root);
            _root.Shown = false;
        }

        /// <summary>
        /// A target that reaches past the window's edge would give a negative size, which becomes 0
        /// here.
        /// </summary>
        private void Cover(int part, float x, float y, float width, float height) =>
            _fade[part].Sized(Math.Max(0, width), Math.Max(0, height)).Position = new Vector2(x, y);
    }
}
