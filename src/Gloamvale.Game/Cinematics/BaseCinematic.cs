/*
 * Plays a timeline inside a level and puts the level back afterwards. Play takes a film through
 * the phases Covering, Playing, Closing, Uncovering and Ended. The cover's events, the timeline's
 * stop and the skip button drive the steps, and the current phase decides whether a callback
 * counts. Changes that must be reversed leave an action on one of two undo stacks: the stage stack
 * is emptied behind the closing cover, the hold stack in End. OnDestroy empties whatever is left.
 * TutorialCinematic replaces the choice of buttons and their delays.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Drawing.Rooms;
using Gloamvale.Engine.Timelines;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Fade;
using Gloamvale.Game.Ui.Popups.Queue;
using Gloamvale.Game.World;

namespace Gloamvale.Game.Cinematics;

/// <summary>
/// BaseCinematic branches on QuestIntro and QuestFinal alone; the other values take the plain
/// course of cover, film, cover, level.
/// </summary>
public enum CinematicSource
{
    Unknown = 0,

    /// <summary>Begins at once, out of the black.</summary>
    QuestIntro = 1,

    /// <summary>Ends in the black, and gives nothing back before its scene ends.</summary>
    QuestFinal = 2,
    QuestFail = 3,
    QuestCustom = 4,
}

public interface IStartCinematic : IEvent<IStartCinematic>;

public interface IFinishCinematic : IEvent<IFinishCinematic>;

/// <summary>Plays one timeline between two covers. Whatever it takes from the level for that, it gives back however it ends.</summary>
/// <param name="wrap">Holds the film's camera and actors, and is active only while it plays.</param>
public class BaseCinematic(Timeline timeline, SceneObject wrap, CinematicScreen screen)
    : Component, IPublisher<IStartCinematic, IFinishCinematic>
{
    private const float SkipDelay = 1.5f;

    [Inject(Optional = true)] private readonly IHudHandler? _hud = null;
    [Inject(Optional = true)] private readonly NpcLevelSpawner? _enemies = null;
    [Inject(Optional = true)] private readonly ScorpionPack? _scorpions = null;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly IWindowHandler _windows = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly PlayerStateHolder _playerState = null!;
    [Inject] private readonly PlayerRaycaster _ray = null!;
    [Inject] private readonly LevelObjects _objects = null!;
    [Inject] private readonly TimeManager _time = null!;
    [Inject] private readonly PromptMessageWindowValidator _prompts = null!;
    [Inject] private readonly Scene _scene = null!;
    /// <summary>
    /// Undone last in, first out, while the closing cover hides the picture, so that the player
    /// doesn't see things switch back.
    /// </summary>
    private readonly Stack<Action> _stageUndo = [];
    /// <summary>
    /// Kept until End, so the pause, the safe zone and the blocked prompts last until the closing
    /// cover has lifted, or until a final film has run out.
    /// </summary>
    private readonly Stack<Action> _holdUndo = [];
    private CinematicSource _source;
    private Phase _phase;

    private enum Phase
    {
        Idle,
        Covering,
        Playing,
        Closing,
        Uncovering,
        Ended,
    }

    /// <summary>The level is back, behind the closing cover.</summary>
    public event Action? Ending;

    public event Action? CinematicEnd;

    public EventAggregator? EventAggregator { get; set; }

    public bool HoldAudioTheme { get; set; }

    public bool PauseGame { get; set; }

    /// <summary>
    /// Must be set before the stage is: SetStage reads it for the player, and the undo of the HUD
    /// reads it again.
    /// </summary>
    public bool StayPlayerDisabledAfterEnd { get; set; }

    /// <summary>Shown when a final film has run out.</summary>
    public SceneObject? ScreenBlocker { get; init; }

    public IReadOnlyList<string> ObjectsToHide { get; set; } = [];

    public IReadOnlyList<string> ObjectsToShow { get; set; } = [];

    protected CinematicScreen Screen => screen;

    protected bool IsPlaying => _phase == Phase.Playing;

    [Inject]
    public void Constructor(EventAggregator events) => events.Bind(this);

    /// <summary>While the game is paused, a film on game time waits.</summary>
    public void Play(CinematicSource source) => PlayAsync(source).Forget(Log);

    protected virtual void EnableSkipButton() => ShowLater(screen.SkipButton, SkipDelay);

    /// <summary>On the film's own time, or one that pauses the game could never be skipped.</summary>
    protected void ShowLater(HeldButton button, float seconds) => Routines.Start(ShowAfter(button, seconds));

    protected override void OnWake()
    {
        wrap.IsActive = false;
        ScreenBlocker?.IsActive = false;
        timeline.Stopped += OnStopTimeLine;
        screen.Cover.HalfFade += OnCovered;
        screen.Cover.FinishFade += OnUncovered;
        screen.SkipButton.Completed += Close;
    }

    /// <summary>
    /// The phase comes first, so that late callbacks from the cover or the timeline do nothing.
    /// After a normal end both stacks are already empty; after a final film the stage stack is
    /// still full and is worked off here.
    /// </summary>
    protected override void OnDestroy()
    {
        _phase = Phase.Ended;
        Undo(_stageUndo);
        Undo(_holdUndo);
    }

    /// <summary>
    /// The film may have been closed during the delay, and then the button stays hidden.
    /// </summary>
    private IEnumerator<Wait> ShowAfter(HeldButton button, float seconds)
    {
        yield return Wait.Seconds(seconds, timeline.Time);
        button.Shown = IsPlaying;
    }

    private async Task PlayAsync(CinematicSource source)
    {
        // No step leads back to Idle, so a second call does nothing, even after the film has
        // ended.
        if (_phase != Phase.Idle)
            return;

        (_source, _phase, Object.IsActive) = (source, Phase.Covering, true);
        // The undo sets false || wasSafe, so a player who was in the safe zone before the film is
        // still in it afterwards.
        var wasSafe = _playerState.HasState(PlayerState.IsPlayerInSafeZone);
        Take(_holdUndo, isOn => _playerState.SetState(PlayerState.IsPlayerInSafeZone, isOn || wasSafe));
        _prompts.Block(this);
        _holdUndo.Push(() => _prompts.Unblock(this));
        _hud?.SetHudActive(false);
        // Pushed before the rest of the stage, and so undone after it.
        _stageUndo.Push(() => InLevel(() => _hud?.SetHudActive(!StayPlayerDisabledAfterEnd)));

        await Scheduler.Until(() => Clock.TimeScale > 0 || timeline.Time != TimeKind.Game, Token);
        if (PauseGame)
        {
            _time.PauseGame(this);
            _holdUndo.Push(() => _time.ResumeGame(this));
            // A paused game would stop a film on game time, so the timeline and the animators
            // under the wrap change to unscaled time. The wrap is still inactive here, hence the
            // search through inactive objects.
            timeline.Time = TimeKind.Unscaled;
            wrap.GetAllInChildren<Animator>(includeInactive: true).ForEach(animator => animator.Time = TimeKind.Unscaled);
        }

        this.Event1();
        if (source == CinematicSource.QuestIntro)
            screen.Cover.EnableInstantly();
        screen.Cover.Clip(source == CinematicSource.QuestIntro ? TypeClipping.FadeOut : TypeClipping.Clipping);
    }

    private void OnCovered()
    {
        // HalfFade comes for the opening and the closing cover alike, and only the phase tells
        // them apart.
        if (_phase == Phase.Covering)
        {
            _phase = Phase.Playing;
            SetStage();
            timeline.Play();
            EnableSkipButton();
        }
        else if (_phase == Phase.Closing)
        {
            // Set before Stop, so that a Stopped event raised by it finds the film no longer
            // playing and OnStopTimeLine ignores it.
            _phase = Phase.Uncovering;
            timeline.Stop();
            Undo(_stageUndo);
            Log.Raise(Ending);
        }
    }

    private void SetStage()
    {
        // The ray of the player's hands follows whichever camera is live, and would highlight things in the film.
        if (_ray.IsEnabled)
            Take(_stageUndo, isOn => InLevel(() => _ray.IsEnabled = !isOn));
        foreach (var man in new Man?[] { _enemies?.Policeman, _enemies?.Neighbor }.OfType<Man>())
        {
            Switch(man.Object, false);
            // On the hold stack, because the man must be active again before he is sent off, and
            // the stage stack does that earlier.
            _holdUndo.Push(() => InLevel(() => SendOnPatrol(man)));
        }

        _scorpions?.ActiveDrones.ForEach(scorpion => Switch(scorpion.Object, false));

        // Switched off directly, so the Switch below finds nothing to change and records no undo;
        // that is what keeps the player away.
        if (StayPlayerDisabledAfterEnd)
            _player.Object.IsActive = false;
        Switch(_player.Object, false);
        foreach (var name in ObjectsToShow)
            Switch(Find(name), true);
        foreach (var hidden in ObjectsToHide.Select(Find).OfType<SceneObject>())
        {
            OpenPortalsAt(hidden.Position);
            Switch(hidden, false);
        }

        // With HoldAudioTheme both the call and its undo pass false, so the music isn't paused.
        Take(_stageUndo, isOn => _audio.SetPauseMusic(isOn && !HoldAudioTheme));
        Take(_stageUndo, isOn => _audio.MuteSounds(isOn, this));
        Switch(wrap, true);
        // The borders open first, since the film's screen takes its order from the top window. The
        // undo runs backwards: borders closed, then screen hidden.
        _windows.OpenWindow(WindowType.FadeEffectView, FadeEffectData.CinematicBorders);
        screen.ShowAbove(_windows.GetTopWindow()?.View.Canvas);
        _stageUndo.Push(() => InLevel(screen.Hide));
        _stageUndo.Push(() => InLevel(() => _windows.CloseWindow(WindowType.FadeEffectView)));
    }

    private static void SendOnPatrol(Man man)
    {
        if (man.IsLive)
            man.Patrol();
    }

    private SceneObject? Find(string name)
    {
        var found = _objects.Find(name);
        if (found is null)
            Log.Error($"{Object.Name} finds no \"{name}\".");
        return found;
    }

    /// <summary>
    /// Records an undo only for a real change, so what was already off stays off. A hidden object
    /// that is first shown and then hidden gets two undos, which run in reverse and leave it hidden
    /// again.
    /// </summary>
    private void Switch(SceneObject? target, bool isActive)
    {
        if (target is null || target.IsActive == isActive)
            return;

        target.IsActive = isActive;
        _stageUndo.Push(() => InLevel(() => target.OrNull()?.IsActive = !isActive));
    }

    // Where a door is hidden, the room behind it must be drawn.
    private void OpenPortalsAt(Vector3 place)
    {
        foreach (var portal in Runtime.Drawing.Rooms.Portals.Where(portal => !portal.IsOpen && IsAt(portal, place)))
            Take(_stageUndo, isOn => portal.IsOpen = isOn);
    }

    /// <summary>
    /// Near means within 0.6 of the box's diagonal: a box of 3 by 4 by 0 has a diagonal of 5, so a
    /// door up to 3 from its centre counts.
    /// </summary>
    private static bool IsAt(Portal portal, Vector3 place) => Vector3.Distance(portal.Box.Center, place) <= portal.Box.Size.Length() * 0.6f;

    private void OnStopTimeLine()
    {
        // Goes on only when the film ran out by itself, not when it was skipped or its level is
        // being taken down.
        if (!IsPlaying || !IsLive || _scene.Token.IsCancellationRequested)
            return;

        if (_source != CinematicSource.QuestFinal)
        {
            Close();
            return;
        }

        _phase = Phase.Ended;
        ScreenBlocker?.IsActive = true;
        screen.StayBlack();
        End();
    }

    /// <summary>
    /// Reached from the skip button and from the timeline's end; whichever comes first changes the
    /// phase, and the other is ignored. The timeline runs on until the cover has shut.
    /// </summary>
    private void Close()
    {
        if (!IsPlaying)
            return;

        _phase = Phase.Closing;
        screen.HideButtons();
        screen.Cover.Clip(TypeClipping.Clipping);
    }

    private void OnUncovered()
    {
        // The opening cover also finishes its fade, but by then the phase is Playing.
        if (_phase == Phase.Uncovering)
            End();
    }

    private void End()
    {
        _phase = Phase.Ended;
        // Before the events, so that listeners find the game resumed and the prompts unblocked.
        Undo(_holdUndo);
        this.Event2();
        Log.Raise(CinematicEnd);
    }

    private static void Take(Stack<Action> undo, Action<bool> set)
    {
        set(true);
        undo.Push(() => set(false));
    }

    private void Undo(Stack<Action> undo)
    {
        // Each action is popped before it runs, so a later Undo can't repeat it.
        while (undo.TryPop(out var giveBack))
            Log.Raise(giveBack);
    }

    /// <summary>For what ends with the level anyway, and must not be woken while that is taken down.</summary>
    private void InLevel(Action giveBack)
    {
        if (!_scene.Token.IsCancellationRequested)
            giveBack();
    }
}

/// <summary>A film with a second button, which leaves the whole tutorial.</summary>
public sealed class TutorialCinematic(Timeline timeline, SceneObject wrap, CinematicScreen screen) : BaseCinematic(timeline, wrap, screen)
{
    private TutorialCinematicSetting _setting;

    /// <summary>The film plays on until a listener changes the scene.</summary>
    public event Action? TutorialEnd;

    /// <summary>
    /// Call it before the opening cover shuts, since EnableSkipButton reads the setting then.
    /// </summary>
    public void Init(TutorialCinematicSetting setting) => _setting = setting;

    protected override void EnableSkipButton()
    {
        if (_setting.showCinematicSkip)
            ShowLater(Screen.SkipButton, _setting.delayShowCinematicSkip);
        if (_setting.showTutorSkip)
            ShowLater(Screen.SkipTutorialButton, _setting.delayShowTutorSkip);
    }

    protected override void OnWake()
    {
        base.OnWake();
        Screen.SkipTutorialButton.Completed += () =>
        {
            Screen.HideButtons();
            Log.Raise(TutorialEnd);
        };
    }
}
