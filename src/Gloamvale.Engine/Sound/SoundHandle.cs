namespace Gloamvale.Engine.Sound;

/// <summary>One play of an event. Once that has ended, and for the default handle, every call is harmless.</summary>
public readonly struct SoundHandle
{
    private readonly Playback? _playback;
    private readonly long _serial;

    internal SoundHandle(Playback playback)
    {
        _playback = playback;
        _serial = playback.Serial;
        Length = playback.File.Length;
    }

    /// <summary>Seconds of the chosen file; one round of a loop.</summary>
    public float Length { get; }

    /// <summary>True until the sound has ended, also while it is paused or fades out.</summary>
    public bool IsPlaying => Current != null;

    public bool IsPaused => Current is { Paused: true };

    private Playback? Current => _playback?.Serial == _serial ? _playback : null;

    /// <summary>Fades out over so many seconds, or as the event says.</summary>
    public void Stop(float? fade = null) => Current?.Stop(fade);

    public void SetPaused(bool paused) => Current?.Paused = paused;

    /// <summary>A parameter that the event lacks is ignored.</summary>
    public void SetParameter(string name, float value) => Current?.SetParameter(name, value);
}
