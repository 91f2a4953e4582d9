namespace Gloamvale.Game.Core.Audio;

/// <summary>A sound that can be played again. A one-shot is let go as it starts: it never counts as playing and can't be stopped.</summary>
public interface IClipHolder
{
    void Play();

    void Stop();

    bool IsPlaying();

    bool IsPaused();

    void Pause();

    void UnPause();

    /// <summary>In seconds.</summary>
    float GetClipLength();
}
