/*
 * Offers each option as a value to read at the start and an event for later changes;
 * AudioEventSystem uses both.
 */
namespace Gloamvale.Game.Core.Audio;

/// <summary>The options that the audio system follows.</summary>
public interface IAudioSettingsHolder
{
    event Action<bool>? OnSoundChange;

    event Action<bool>? OnMusicChange;

    event Action<float>? OnSoundVolumeChange;

    event Action<float>? OnMusicVolumeChange;

    float MusicVolume { get; }

    float SoundsVolume { get; }

    bool Music { get; }

    bool Sounds { get; }
}
