/*
 * Turns event names into clip holders, keeps the one current theme, and maps the settings and the
 * game's pause onto the mixer. The constructor makes a mute toggle for each of the three buses,
 * subscribes to the settings and the time manager, and then applies the current settings. Mute
 * requests go through the toggles, where the settings holder is one locker among others, while
 * volume and bus pause are written straight to the bus. Dispose stops the theme and detaches the
 * handlers.
 */
using Gloamvale.Engine.Sound;
using Gloamvale.Game.Core.Queues;
using Gloamvale.Game.Core.Time;

namespace Gloamvale.Game.Core.Audio;

/// <summary>Plays the theme and the sounds, and keeps the buses in line with the player's settings and the pause.</summary>
public sealed class AudioEventSystem : IAudioSystem, IDisposable
{
    public const string ThemesBus = "bus:/Themes";
    public const string SoundsBus = "bus:/Sounds";
    public const string CinematicBus = "bus:/Cinematic";

    private const string CommonBank = "Common";
    private const string PausedParameter = "gamePaused";

    private readonly Runtime _runtime;
    private readonly SoundMixer _mixer;
    private readonly IAudioSettingsHolder _settingsHolder;
    private readonly TimeManager _timeManager;
    private readonly ActionQueueCounterToggle _muteMusicCount;
    private readonly ActionQueueCounterToggle _muteSoundCount;
    private readonly ActionQueueCounterToggle _muteCinematicCount;

    // The holder of a plain one-shot keeps nothing of a play, so one serves all callers and footsteps make no garbage.
    private readonly Dictionary<SoundEvent, AudioEventClipHolder> _oneShots = [];
    /// <summary>
    /// Set and cleared together with CurrentThemeClip, which holds its name.
    /// </summary>
    private AudioEventClipHolder? _currentThemeClip;

    public AudioEventSystem(Runtime runtime, IAudioSettingsHolder settingsHolder, TimeManager timeManager)
    {
        _runtime = runtime;
        _mixer = runtime.Sounds;
        _settingsHolder = settingsHolder;
        _timeManager = timeManager;
        // The toggles must exist before the handlers run below, because OnEnableMusic and
        // OnEnableSound mute through them.
        _muteMusicCount = MuteToggleOf(ThemesBus);
        _muteSoundCount = MuteToggleOf(SoundsBus);
        _muteCinematicCount = MuteToggleOf(CinematicBus);

        settingsHolder.OnMusicChange += OnEnableMusic;
        settingsHolder.OnSoundChange += OnEnableSound;
        settingsHolder.OnMusicVolumeChange += SetMusicVolume;
        settingsHolder.OnSoundVolumeChange += SetSoundsVolume;
        timeManager.OnGamePause += OnGamePause;
        timeManager.OnGameResume += OnGameResume;

        // Subscribing brings only later changes, so the handlers are run once by hand; otherwise
        // the buses would ignore the stored options until the player touched one.
        OnEnableMusic(settingsHolder.Music);
        OnEnableSound(settingsHolder.Sounds);
        SetMusicVolume(settingsHolder.MusicVolume);
        SetSoundsVolume(settingsHolder.SoundsVolume);
        // Nothing waits for this bank here, so IsInit can still be false when the constructor
        // returns.
        _mixer.Library.LoadGroup(CommonBank);
    }

    public string? CurrentThemeClip { get; private set; }

    public bool IsInit => !IsBanksLoading;

    public bool IsBanksLoading => _mixer.Library.IsLoading;

    public void PlayMusic(string clipName)
    {
        if (clipName == CurrentThemeClip)
            return;

        // The field holds the only reference to the old theme; replacing it without a stop would
        // leave that theme playing out of reach.
        StopMusic();
        _currentThemeClip = Played(new AudioEventClipHolder(_mixer, _mixer.Library.Find(clipName)));
        // The name counts as current even if no event was found, so asking for it again does
        // nothing until the theme is stopped or replaced.
        CurrentThemeClip = clipName;
    }

    public void StopMusic()
    {
        _currentThemeClip?.Stop();
        _currentThemeClip = null;
        CurrentThemeClip = null;
    }

    public void SetPauseMusic(bool pause) => SetBusPaused(ThemesBus, pause);

    public IClipHolder? PlaySound(string? clipName)
    {
        if (string.IsNullOrEmpty(clipName))
            return WrongClipName();

        var sound = _mixer.Library.Find(clipName);
        // A sustained sound needs a holder of its own, which keeps the handle of its play. With a
        // shared one, a second caller's Play would stop the first caller's sound. A name without
        // an event gets a holder that does nothing.
        if (sound is not { IsOneShot: true })
            return Played(new AudioEventClipHolder(_mixer, sound));

        if (!_oneShots.TryGetValue(sound, out var holder))
            _oneShots[sound] = holder = new AudioEventClipHolder(_mixer, sound);
        return Played(holder);
    }

    /// <summary>
    /// The holder is bound to its object, so it can't come from the shared one-shots. A caller that
    /// repeats the sound can keep the holder and call Play on it, as RepeatedSounds does.
    /// </summary>
    public IClipHolder? PlaySound3DAtTransform(string? clipName, SceneObject transform) => string.IsNullOrEmpty(clipName)
        ? WrongClipName()
        : Played(new AudioEventClipHolder(_mixer, _mixer.Library.Find(clipName), transform));

    public IClipHolder? PlaySound3DAtPosition(string? clipName, Vector3 position) => string.IsNullOrEmpty(clipName)
        ? null
        : Played(new AudioEventClipHolder(_mixer, _mixer.Library.Find(clipName), position: position));

    public void StopSound3DAtTransform(string? clipName, SceneObject transform) =>
        _mixer.StopFollowing(transform, string.IsNullOrEmpty(clipName) ? null : clipName);

    public void MuteMusic(bool mute, object locker) => _muteMusicCount.SetToggle(mute, locker);

    public void MuteSounds(bool mute, object locker) => _muteSoundCount.SetToggle(mute, locker);

    public void MuteCinematic(bool mute, object locker) => _muteCinematicCount.SetToggle(mute, locker);

    /// <summary>
    /// The cinematic bus takes its volume from the music option but its mute from the sound option,
    /// through OnEnableSound.
    /// </summary>
    public void SetMusicVolume(float volume)
    {
        SetBusVolume(ThemesBus, volume);
        SetBusVolume(CinematicBus, volume);
    }

    public void SetSoundsVolume(float volume) => SetBusVolume(SoundsBus, volume);

    /// <summary>
    /// Writes past the toggles and their lockers, so the next ToggleChange for this bus overwrites
    /// the value.
    /// </summary>
    public void SetBusMute(string busPath, bool mute) => _mixer.Bus(busPath).Muted = mute;

    public void SetBusVolume(string busPath, float volume) => _mixer.Bus(busPath).Volume = volume;

    public void SetBusPaused(string busPath, bool paused) => _mixer.Bus(busPath).Paused = paused;

    /// <summary>
    /// The theme is only told of the pause by a parameter; its bus is not paused, which is what
    /// SetPauseMusic does.
    /// </summary>
    public void OnGamePause() => _currentThemeClip?.SetParameter(PausedParameter, 1);

    public void OnGameResume() => _currentThemeClip?.SetParameter(PausedParameter, 0);

    /// <summary>A bank is a group of the event table, and loading it decodes its samples.</summary>
    public async Task LoadBanks(IReadOnlyList<string>? bankRefs)
    {
        if (bankRefs is null or [])
            return;

        // Every group is requested before the wait, so that one wait covers them together.
        foreach (var bank in bankRefs)
            _mixer.Library.LoadGroup(bank);

        await _runtime.Scheduler.NextFrame();
        // IsBanksLoading speaks for the whole library, so this also waits for groups that were
        // requested elsewhere.
        await _runtime.Scheduler.While(() => IsBanksLoading);
        await _runtime.Scheduler.NextFrame();
    }

    public void UnloadBanks(IReadOnlyList<string>? bankRefs)
    {
        foreach (var bank in bankRefs ?? [])
            _mixer.Library.UnloadGroup(bank);
    }

    public void Dispose()
    {
        StopMusic();
        // Both publishers outlive a forgotten subscription: they would keep this object reachable
        // and call handlers that use disposed toggles. Hence the handlers are detached before the
        // toggles go.
        _settingsHolder.OnMusicChange -= OnEnableMusic;
        _settingsHolder.OnSoundChange -= OnEnableSound;
        _settingsHolder.OnMusicVolumeChange -= SetMusicVolume;
        _settingsHolder.OnSoundVolumeChange -= SetSoundsVolume;
        _timeManager.OnGamePause -= OnGamePause;
        _timeManager.OnGameResume -= OnGameResume;
        _muteMusicCount.Dispose();
        _muteSoundCount.Dispose();
        _muteCinematicCount.Dispose();
    }

    private static AudioEventClipHolder Played(AudioEventClipHolder holder)
    {
        holder.Play();
        return holder;
    }

    private IClipHolder? WrongClipName()
    {
        _runtime.Log.Warning("Wrong clip name!");
        return null;
    }

    private ActionQueueCounterToggle MuteToggleOf(string busPath)
    {
        var toggle = new ActionQueueCounterToggle(_runtime);
        // Attached before the toggle is handed out, so that its first change already reaches the
        // bus.
        toggle.ToggleChange += mute => SetBusMute(busPath, mute);
        return toggle;
    }

    /// <summary>
    /// The settings holder is itself the locker. If the player has music off and another locker
    /// mutes and then releases, this lock remains and the themes stay mute.
    /// </summary>
    private void OnEnableMusic(bool enable) => MuteMusic(!enable, _settingsHolder);

    private void OnEnableSound(bool enable)
    {
        MuteSounds(!enable, _settingsHolder);
        MuteCinematic(!enable, _settingsHolder);
    }
}
