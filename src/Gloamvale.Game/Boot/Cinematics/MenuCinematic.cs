/*
 * Plays a timeline over the menu in four phases, moved on by the events of the clipping and the
 * timeline. Play starts the first cover; under it OnCovered swaps the HUD for the film and starts
 * the timeline. When the timeline stops, at its end or by the skip button, the second cover
 * starts; under it OnCovered brings the HUD back, and OnUncovered then ends the run.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Timelines;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Fade;

namespace Gloamvale.Game.Boot.Cinematics;

/// <summary>A film over the main menu, between two black covers. Its object is active only while it plays.</summary>
/// <param name="wrap">Holds what the film shows.</param>
public sealed class MenuCinematic(string id, Timeline timeline, Clipping clipping, SceneObject wrap) : CinematicBase(timeline), ICinematic
{
    private const float BordersDelay = 1.5f;

    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly IWindowHandler _windows = null!;
    private List<WindowType> _closedWindows = [];
    private Phase _phase;

    private enum Phase
    {
        Idle,
        ClippingIn,
        Playing,
        ClippingOut,
    }

    public event Action? OnCinematicComplete;

    public string Id => id;

    public bool IsEnabled => !IsDestroyed;

    public Button? SkipButton { get; init; }

    public bool ShowSkipButton { get; init; } = true;

    /// <summary>The menu's music plays on.</summary>
    public bool HoldAudioTheme { get; init; }

    public IReadOnlyList<WindowType> CloseWindowsOnStart { get; init; } = [];

    public bool IsPlaying() => _phase != Phase.Idle;

    public void Play()
    {
        if (IsPlaying())
            return;

        _phase = Phase.ClippingIn;
        // Only the windows open at this moment are kept, so that the end of the film does not open
        // one the player did not have open.
        _closedWindows = [.. CloseWindowsOnStart.Where(_windows.IsOpen)];
        _closedWindows.ForEach(_windows.CloseWindow);
        Object.IsActive = true;
        // Stays hidden until the cover is closed; SetStage shows it then.
        wrap.IsActive = false;
        SkipButton?.Shown = ShowSkipButton;
        HoldGame();
        clipping.Clip(TypeClipping.Clipping);
    }

    protected override void OnWake()
    {
        Timeline.Stopped += OnStopped;
        clipping.HalfFade += OnCovered;
        clipping.FinishFade += OnUncovered;
        SkipButton?.Clicked += Timeline.Stop;
    }

    protected override void OnDestroy()
    {
        // Otherwise the music would stay paused after the menu.
        if (IsPlaying())
            _audio.SetPauseMusic(false);
        _audio.MuteSounds(false, this);
        base.OnDestroy();
    }

    private void OnCovered()
    {
        // Both covers raise the same event, so the phase tells which one has closed.
        if (_phase == Phase.ClippingIn)
        {
            _phase = Phase.Playing;
            SetStage(isPlaying: true);
            Routines.Start(ShowBorders());
            Timeline.Play();
        }
        else if (_phase == Phase.ClippingOut)
        {
            SetStage(isPlaying: false);
            _windows.CloseWindow(WindowType.FadeEffectView);
        }
    }

    private IEnumerator<Wait> ShowBorders()
    {
        // A film skipped after one second never gets its borders, since OnStopped ends this
        // routine first.
        yield return Wait.Seconds(BordersDelay);
        _windows.OpenWindow(WindowType.FadeEffectView, FadeEffectData.CinematicBorders);
    }

    private void OnStopped()
    {
        // Stops borders that are still to come: they would stay over the menu.
        Routines.StopAll();
        _phase = Phase.ClippingOut;
        clipping.Clip(TypeClipping.Clipping);
    }

    private void OnUncovered()
    {
        // The first cover opens on the playing film and ends up here too; only the second may
        // finish the run.
        if (_phase != Phase.ClippingOut)
            return;

        _phase = Phase.Idle;
        _closedWindows.ForEach(window => _windows.OpenWindow(window));
        ReleaseGame();
        Object.IsActive = false;
        // Raised last, when the phase is Idle again, so a handler may call Play at once.
        Log.Raise(OnCinematicComplete);
    }

    private void SetStage(bool isPlaying)
    {
        SetHudActive(!isPlaying);
        _audio.SetPauseMusic(isPlaying && !HoldAudioTheme);
        _audio.MuteSounds(isPlaying, this);
        wrap.IsActive = isPlaying;
    }
}
