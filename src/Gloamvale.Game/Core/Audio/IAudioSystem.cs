namespace Gloamvale.Game.Core.Audio;

/// <summary>The game's only road to sound. Names are event paths; an empty name gives no holder.</summary>
public interface IAudioSystem
{
    string? CurrentThemeClip { get; }

    /// <summary>True while no bank is loading.</summary>
    bool IsInit { get; }

    /// <summary>Replaces the theme, unless it is the one that plays.</summary>
    void PlayMusic(string clipName);

    void StopMusic();

    void SetPauseMusic(bool pause);

    IClipHolder? PlaySound(string? clipName);

    IClipHolder? PlaySound3DAtTransform(string? clipName, SceneObject transform);

    IClipHolder? PlaySound3DAtPosition(string? clipName, Vector3 position);

    /// <summary>Without a name, stops every sound that follows the object.</summary>
    void StopSound3DAtTransform(string? clipName, SceneObject transform);

    /// <summary>Music is mute while at least one locker wants it so.</summary>
    void MuteMusic(bool mute, object locker);

    void MuteSounds(bool mute, object locker);
}
