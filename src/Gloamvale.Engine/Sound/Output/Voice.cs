using static Gloamvale.Engine.Sound.Output.OpenAl;

namespace Gloamvale.Engine.Sound.Output;

/// <summary>Plays one file after another on a device. It knows how loud, how dull and from where, but not why.</summary>
internal sealed class Voice : IDisposable
{
    private readonly SoundDevice _device;
    private readonly int _source;
    private readonly int _filter;
    private volatile SoundStream? _stream;
    private volatile SoundFile? _awaited;
    private (float Gain, float Brightness, Vector3 Place)? _heard;
    private bool _echoes;
    private bool _running;

    public Voice(SoundDevice device)
    {
        _device = device;
        device.MakeCurrent();
        alGenSources(1, out _source);
        alGenFilters(1, out _filter);
        alFilteri(_filter, FilterType, LowPass);
    }

    public bool HasEnded => _running && _awaited is null && _stream is not { IsRead: false } && SourceState is not (Playing or Paused);

    private int SourceState
    {
        get
        {
            _device.MakeCurrent();
            alGetSourcei(_source, State, out int state);
            return state;
        }
    }

    /// <summary>The sound begins with the first <see cref="Apply"/> that isn't paused and finds it decoded.</summary>
    public void Load(SoundFile file, bool loop, float pitch, bool echoes)
    {
        _device.MakeCurrent();
        (_echoes, _heard) = (echoes, null);
        alSourcef(_source, Pitch, pitch);
        alSourcei(_source, Looping, loop && !file.IsStreamed ? 1 : 0);
        if (file.IsStreamed)
            _stream = new SoundStream(_source, file, loop, _device.Decoders);
        else
            _awaited = file;
        _device.HurryFeeding();
    }

    /// <param name="place">As the listener sees it: X to the right, Z ahead.</param>
    public void Apply(float gain, float brightness, Vector3 place, bool paused)
    {
        _device.MakeCurrent();

        // Each of the device's functions waits for its lock, and most sounds of a level are too far away to be heard.
        var heard = gain > 0 ? (gain, brightness, place) : default;
        if (_heard != heard)
            Shape(gain, brightness, place);
        _heard = heard;

        if (paused && _running)
            alSourcePause(_source);
        else if (!paused && (TakeStart() || (!_running && SourceState == Paused)))
            alSourcePlay(_source);
        _running = !paused;
    }

    /// <summary>Called on another thread.</summary>
    public void Feed()
    {
        if (_awaited is { } file)
            _device.Buffers.Add(file);
        _stream?.Feed();
    }

    public void Stop()
    {
        _device.MakeCurrent();
        _stream?.Dispose();
        (_stream, _awaited, _running) = (null, null, false);

        // Rewound, not just stopped: a stopped source counts whatever is queued on it as played.
        alSourceRewind(_source);
        alSourcei(_source, OpenAl.Buffer, 0);
    }

    public void Dispose()
    {
        Stop();
        alDeleteSources(1, _source);
        alDeleteFilters(1, _filter);
    }

    private void Shape(float gain, float brightness, Vector3 place)
    {
        alSourcef(_source, Gain, gain);
        alSource3f(_source, Position, place.X, place.Y, -place.Z);

        // As wide as it is far away: both ears hear what is to one side, and nothing jumps from ear to ear as it passes through the head.
        alSourcef(_source, Radius, MathF.Max(0.5f, place.Length()));
        alFilterf(_filter, LowPassHighGain, brightness);
        alSourcei(_source, DirectFilter, _filter);
        alSource3i(_source, SendFilter, _echoes ? _device.ReverbSlot : 0, 0, _filter);
    }

    /// <summary>True once there is something to play from the beginning.</summary>
    private bool TakeStart()
    {
        if (_stream is not null)
            return _stream.TakeStart();
        if (_awaited is not { } file || !_device.Buffers.TryGet(file, out int buffer))
            return false;

        alSourcei(_source, OpenAl.Buffer, buffer);
        _awaited = null;
        return true;
    }
}
