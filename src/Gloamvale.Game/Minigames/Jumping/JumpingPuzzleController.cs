/*
 * Runs an attempt at a jumping course, from the first fade to the loading of the level. Begin
 * picks the course and holds the player, then Prepare pops the pathway in the dark, waits for
 * CountDown and starts GameLoop. When the time is up, the loop offers a rebirth, which starts it
 * again, or ends in Lose. Touching the finish stops the loop and pays the prize. Win, loss and
 * leaving all end in End, and the published events tell others of start, completion and failure.
 */
using System.Globalization;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Blocker;
using Gloamvale.Game.Ui.Popups.Confirmation;
using Gloamvale.Game.Ui.Popups.Queue;
using Gloamvale.Game.Ui.Popups.Toast;

namespace Gloamvale.Game.Minigames.Jumping;

/// <summary>
/// Raised when the screen is dark, before the pathway is popped.
/// </summary>
public interface IJumpingPuzzleStartedEvent : IEvent<IJumpingPuzzleStartedEvent, ConcreteJumpingPuzzleConfig>;

/// <summary>In the frame that pays the reward.</summary>
public interface IJumpingPuzzleCompletedEvent : IEvent<IJumpingPuzzleCompletedEvent, ConcreteJumpingPuzzleConfig>;

/// <summary>
/// Raised when the lose popup is closed, not when the time runs out. Leaving by the button doesn't
/// raise it.
/// </summary>
public interface IJumpingPuzzleFailedEvent : IEvent<IJumpingPuzzleFailedEvent, ConcreteJumpingPuzzleConfig>;

/// <summary>One attempt at a course. Won, lost or left, it ends by loading the level again.</summary>
[Template]
public sealed class JumpingPuzzleController : View, IStartCinematic, IFinishCinematic
{
    private const float FadeSeconds = 0.5f;
    private const int CountFrom = 3;

    [Inject] private readonly IWindowHandler _windows = null!;
    [Inject] private readonly PromptMessageWindowValidator _prompts = null!;
    [Inject] private readonly HudHandler _hud = null!;
    [Inject] private readonly GameProgressCtrl _progress = null!;
    [Inject] private readonly ISceneController _scenes = null!;
    [Inject] private readonly ViewPool _viewPool = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly PlayerStateHolder _playerState = null!;
    [Inject] private readonly EventAggregator _events = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly MinigamePrizes _prizes = null!;
    private JumpingPuzzleConfig _config;
    private ConcreteJumpingPuzzleConfig _course;
    private Routine? _gameLoop;
    private int _startCountDown;
    /// <summary>
    /// Counts how often the time has run out. A rebirth doesn't reset it, only Begin does.
    /// </summary>
    private int _timeoutsCounter;
    private bool _isCinematicProcessing;

    public JumpingPuzzlePathway? Pathway { get; private set; }

    public float TimeLeft { get; private set; }

    /// <summary>
    /// False during the countdown, between a timeout and a rebirth, and after the finish. The
    /// finish trigger relies on this.
    /// </summary>
    public bool IsRunning => _gameLoop is { IsRunning: true };

    /// <summary>
    /// Time spent in a cinematic or in the hands of a catcher is not charged to the player.
    /// </summary>
    private bool IsClockHeld => _isCinematicProcessing || _playerState.HasState(PlayerState.IsCaught);

    /// <summary>
    /// The config must have pathways, from which one is picked at random.
    /// </summary>
    public void Begin(JumpingPuzzleConfig config)
    {
        (_config, _course, _timeoutsCounter) = (config, Runtime.Random.Pick(config.pathways!), 0);
        _events.Subscribe<IStartCinematic>(this);
        _events.Subscribe<IFinishCinematic>(this);

        // A window that is asked for while the level is being left would come up in the next scene.
        _scenes.LoadSceneEvent += Routines.StopAll;

        // A catch would take the fade away, and with it the rest of the start.
        _playerState.SetState(PlayerState.IsPlayerInSafeZone, true);
        _player.StopAllEffects();
        _player.StopPlayer();
        _prompts.Block(this);
        Routines.Start(Prepare());
        _windows.CloseWindow(WindowType.HudRentBar);
    }

    void IEvent<IStartCinematic>.OnEvent() => _isCinematicProcessing = true;

    void IEvent<IFinishCinematic>.OnEvent() => _isCinematicProcessing = false;

    protected override void OnDestroy()
    {
        // The scene controller's event would otherwise still refer to the routines of a destroyed
        // view.
        _scenes.LoadSceneEvent -= Routines.StopAll;
        base.OnDestroy();
    }

    private IEnumerator<Wait> Prepare()
    {
        yield return Fade(ScreenBlocker.Type.FadeIn, FadeSeconds);
        _hud.SetControlsActive(false);
        _events.Publish<IJumpingPuzzleStartedEvent, ConcreteJumpingPuzzleConfig>(_course);

        // Popped between the two fades, so the player doesn't see the course appear.
        var popping = _viewPool.PopAsync<JumpingPuzzlePathway>(_course.id!);
        yield return Wait.For(popping);
        // The wait above has ended, so reading the result doesn't block.
        Pathway = popping.Result!;
        Pathway.FinishTrigger.TriggerEnterEvent += OnFinishTriggerEnter;
        Pathway.Begin();

        yield return Fade(ScreenBlocker.Type.FadeOut, FadeSeconds);
        _windows.CloseWindow(WindowType.ScreenBlocker);
        // The config gives seconds and the popup takes milliseconds: 2.5 becomes 2500.
        var attention = new PopupTextData(Runtime.Texts.Get("JUMPING_ATTENTION"), Duration: (int)(_config.attentionDuration * 1000));
        _windows.OpenWindow(WindowType.PopupText, attention);
        yield return Wait.For(CountDown());

        // Not before: whoever left then would have paid for a run that he never had.
        _windows.OpenWindow(WindowType.HudJumpingPuzzle, (Action)Leave);
        StartGameLoop(_course.gameDuration);
    }

    private IEnumerator<Wait> CountDown()
    {
        // Whoever reads his notebook is waited for: it would lie below the clock, and Escape would ask whether to quit.
        yield return Wait.While(() => _windows.IsOpen(WindowType.PopupText) || _windows.IsCovered);

        // Must be set before the window opens, since the window's questions count it down.
        _startCountDown = CountFrom;
        _windows.OpenWindow(WindowType.HudTimerBar, new HudTimerBarData { GetText = GetStartCountdownText });
        // The counter stands at 2, 1, 0, -1 and -2 after the five questions. Waiting for -2
        // instead of -1 leaves the start text in view for a full second. A covering window
        // prolongs the wait.
        yield return Wait.While(() => _startCountDown >= -1 || _windows.IsCovered);
        _windows.CloseWindow(WindowType.HudTimerBar);
        _hud.SetControlsActive(true);
        _player.UnStopPlayer();
    }

    /// <summary>The clock asks once a second.</summary>
    private string GetStartCountdownText()
    {
        // The value before the decrement decides. 3, 2 and 1 are shown with the count sound, 0
        // gives the start text with its own sound, and -1 repeats the text in silence.
        var count = _startCountDown--;
        if (count >= 0)
            _audio.PlaySound(count > 0 ? "event:/MiniGames/Jumping/Count" : "event:/MiniGames/Jumping/Go");
        return count > 0 ? count.ToString(CultureInfo.InvariantCulture) : Runtime.Texts.Get("JUMPING_START");
    }

    /// <summary>
    /// The routine is kept so that IsRunning can ask after it and the finish can stop it.
    /// </summary>
    private void StartGameLoop(float seconds) => _gameLoop = Routines.Start(GameLoop(seconds));

    private IEnumerator<Wait> GameLoop(float seconds)
    {
        TimeLeft = seconds;
        // The bar reads TimeLeft anew through the function, and the cast drops the fraction: 9.9
        // shows as 9.
        _windows.OpenWindow(WindowType.HudTimerBar, new HudTimerBarData { GetTimeLeft = () => (long)TimeLeft });
        // At zero the loop still goes on while the clock is held, so a timeout can't break into a
        // cinematic or a catch.
        while (TimeLeft > 0 || IsClockHeld)
        {
            yield return Wait.NextFrame;
            TimeLeft = MathF.Max(0, TimeLeft - (IsClockHeld ? 0 : Clock.Delta));
        }

        _windows.CloseWindow(WindowType.HudTimerBar);
        // Counted before it is compared. With one timeout allowed, the first offers a rebirth (1 >
        // 1 is false) and the second loses. With none allowed, the first one loses.
        if (++_timeoutsCounter > _config.allowedTimeoutsCount)
            Lose();
        else
            _windows.OpenWindow(WindowType.CommonRebornPopup, new CommonRebornPopupData(OnReborn));
    }

    /// <summary>
    /// The new loop starts from the additional time alone, as nothing was left of the old.
    /// </summary>
    private void OnReborn(bool isReborn)
    {
        if (isReborn)
            StartGameLoop(_config.rebornAdditionalTime);
        else
            Lose();
    }

    // Only while the clock runs: after a loss the player may still fall into the finish.
    private void OnFinishTriggerEnter(Collider other)
    {
        if (!IsRunning || !other.Object.IsPlayer())
            return;

        // Stopped before the payment: IsRunning turns false, so entering again can't pay twice,
        // and the loop can't reach its timeout any more.
        _gameLoop!.Stop();
        // The completed event is passed in as mark, so Pay raises it as part of paying.
        var prize = _prizes.Pay(
            RewardedState.JumpingPuzzleWin, _course.rewards!,
            mark: () => _events.Publish<IJumpingPuzzleCompletedEvent, ConcreteJumpingPuzzleConfig>(_course));
        _audio.PlaySound("event:/MiniGames/Jumping/Win");
        _windows.OpenWindow(
            WindowType.CommonWinPopup, new CommonWinPopupData(() => End(), RewardedState.JumpingPuzzleWin, prize));
    }

    /// <summary>
    /// Reached after too many timeouts or a refused rebirth. The level stays until the popup has
    /// been closed.
    /// </summary>
    private void Lose()
    {
        _audio.PlaySound("event:/MiniGames/Jumping/Lose");
        _windows.OpenWindow(WindowType.CommonLosePopup, new CommonLosePopupData(Closed: OnLosePopupClosed));
    }

    private void OnLosePopupClosed()
    {
        // Published before End, which begins to leave the level.
        _events.Publish<IJumpingPuzzleFailedEvent, ConcreteJumpingPuzzleConfig>(_course);
        End();
    }

    private void Leave() => _windows.OpenWindow(WindowType.ConfirmationPopup, new ConfirmationPopupData(
        "JUMPING_TITLE", "JUMPING_LEAVE", "POP_BUT_YES", "POP_BUT_NO", OnLeaveAnswered, closeButtonEnabled: true, destroys: true));

    /// <summary>
    /// A no leaves the round as it is.
    /// </summary>
    private void OnLeaveAnswered(bool leaves)
    {
        if (leaves)
            End();
    }

    private void End()
    {
        // Otherwise a countdown or game loop that still runs could open another window over the
        // fade.
        Routines.StopAll();
        _player.StopPlayer();
        _windows.CloseWindow(WindowType.HudJumpingPuzzle);
        // The level is loaded from the blocker's callback, when the fade is done, so the change
        // isn't seen.
        _windows.OpenWindow(
            WindowType.ScreenBlocker,
            new ScreenBlocker.OpenData(ScreenBlocker.Type.FadeIn, () => _progress.ContinueLevel(Scenes.Level1)));
    }

    /// <summary>
    /// The blocker opens at the call itself, and the returned wait ends when its callback sets the
    /// captured flag. The caller has to yield the wait, or its next step runs during the fade.
    /// </summary>
    private Wait Fade(ScreenBlocker.Type type, float seconds)
    {
        var isDone = false;
        _windows.OpenWindow(WindowType.ScreenBlocker, new ScreenBlocker.OpenData(type, () => isDone = true) { Duration = seconds });
        return Wait.Until(() => isDone);
    }
}
