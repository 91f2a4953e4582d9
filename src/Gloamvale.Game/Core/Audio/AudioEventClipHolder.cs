/*
 * Starts one sound event through the mixer and steers the handle of its latest play. Stop, the
 * pauses and SetParameter act on whatever handle is kept, and a one-shot's handle is dropped as
 * soon as it starts.
 */
using Gloamvale.Engine.Sound;

namespace Gloamvale.Game.Core.Audio;

/// <summary>An event together with where it sounds: at an object, at a point, or nowhere. Without an event it does nothing.</summary>
public sealed class AudioEventClipHolder(SoundMixer mixer, SoundEvent? sound, SceneObject? transform = null, Vector3? position = null)
    : IClipHolder
{
    private SoundHandle _instance;
    private float _length;

    public void Play()
    {
        if (sound is null)
            return;

        // A sustained event that is started twice would otherwise leave its first play running
        // with no handle to stop it.
        _instance.Stop(fade: 0);
        var started = transform != null ? mixer.Play(sound.Path, transform)
            : position is { } point ? mixer.Play(sound.Path, point)
            : mixer.Play(sound.Path);
        // Read before the handle may be dropped below, so a one-shot has a length too; it is 0
        // until the first play.
        _length = started.Length;
        _instance = sound.IsOneShot ? default : started;
    }

    public void Stop()
    {
        _instance.Stop();
        _instance = default;
    }

    public bool IsPlaying() => _instance.IsPlaying;

    public bool IsPaused() => _instance.IsPaused;

    public void Pause() => _instance.SetPaused(true);

    public void UnPause() => _instance.SetPaused(false);

    public float GetClipLength() => _length;

    public void SetParameter(string name, float value) => _instance.SetParameter(name, value);
}
