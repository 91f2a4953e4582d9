/*
 * Exposes the options as properties over one saved record and raises an event for each change.
 * Most setters go through Store, which saves at once, while the two volumes go through
 * ChangeVolume, which doesn't save. The clamped properties are for use in the game, and the raw
 * ones keep what the player chose.
 */
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Data.Records;

/// <summary>The player's options. They survive a new game.</summary>
public sealed class SettingsHolder : DataHolder<SettingsData>, IAudioSettingsHolder
{
    public const float MINOpacity = 0.2f;

    private const float SensitivityLowLimit = 0.05f;

    public SettingsHolder(ILocalDataProvider localDataProvider, IHoldersRegistry registry) : base(localDataProvider, registry)
    {
        // The settings have no volume, so that a lower one from an old save could never be raised again.
        Data.musicVolume = 1;
        Data.soundsVolume = 1;
    }

    public event Action<bool>? OnSoundChange;
    public event Action<bool>? OnMusicChange;
    public event Action<float>? OnSoundVolumeChange;
    public event Action<float>? OnMusicVolumeChange;
    public event Action<float>? OnSensitivityChange;
    public event Action<bool>? OnLeftHandedChanged;
    public event Action<float>? OnControlsOpacityChanged;
    public event Action<float>? OnMapOpacityChanged;
    public event Action<float>? OnPointerOpacityChanged;

    /// <summary>As the slider shows it; the look itself goes by <see cref="ClampedSensitivity"/>.</summary>
    public float Sensitivity
    {
        get => Data.sensitivity;
        set => Store(ref Data.sensitivity, value, OnSensitivityChange);
    }

    /// <summary>
    /// Values under 0.1 give the fixed 0.05, so the look never stops entirely. Others are scaled:
    /// the default 0.36 gives 0.198, and 0.1 gives 0.055, just above the limit.
    /// </summary>
    public float ClampedSensitivity => Sensitivity < 0.1f ? SensitivityLowLimit : Sensitivity * 0.55f;

    public float ControlsUIOpacity
    {
        get => Data.controlsUIOpacity;
        set => Store(ref Data.controlsUIOpacity, value, OnControlsOpacityChanged);
    }

    /// <summary>
    /// Keeps the controls visible: a stored 0 is shown as 0.2, while the slider still reads 0.
    /// </summary>
    public float ControlsUIOpacityClamped => Math.Clamp(ControlsUIOpacity, MINOpacity, 1);

    public float MapUIOpacity
    {
        get => Data.mapUIOpacity;
        set => Store(ref Data.mapUIOpacity, value, OnMapOpacityChanged);
    }

    public float PointerUIOpacity
    {
        get => Data.pointerUIOpacity;
        set => Store(ref Data.pointerUIOpacity, value, OnPointerOpacityChanged);
    }

    public bool Music
    {
        get => Data.music;
        set => Store(ref Data.music, value, OnMusicChange);
    }

    public bool Sounds
    {
        get => Data.sounds;
        set => Store(ref Data.sounds, value, OnSoundChange);
    }

    public bool LeftHanded
    {
        get => Data.leftHanded;
        set => Store(ref Data.leftHanded, value, OnLeftHandedChanged);
    }

    public float MusicVolume
    {
        get => Data.musicVolume;
        set => ChangeVolume(ref Data.musicVolume, value, OnMusicVolumeChange);
    }

    public float SoundsVolume
    {
        get => Data.soundsVolume;
        set => ChangeVolume(ref Data.soundsVolume, value, OnSoundVolumeChange);
    }

    /// <summary>
    /// The volumes given here are also set by the constructor, whatever was loaded.
    /// </summary>
    protected override SettingsData CreateDefault() => new()
    {
        sensitivity = 0.36f,
        controlsUIOpacity = 1,
        mapUIOpacity = 1,
        pointerUIOpacity = 1,
        music = true,
        sounds = true,
        musicVolume = 1,
        soundsVolume = 1,
    };

    /// <summary>
    /// Setting the same volume again raises nothing. A new one lasts for this run only, since the
    /// constructor puts both back to 1.
    /// </summary>
    private static void ChangeVolume(ref float volume, float value, Action<float>? changed)
    {
        if (volume == value)
            return;

        volume = value;
        changed?.Invoke(value);
    }

    /// <summary>
    /// The ref points into Data itself, so the Save that follows already writes the new value.
    /// Listeners are told last, and also when the value is the same as before.
    /// </summary>
    private void Store<TValue>(ref TValue option, TValue value, Action<TValue>? changed)
    {
        option = value;
        Save();
        changed?.Invoke(value);
    }
}
