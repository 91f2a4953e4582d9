/*
 * Opens an OpenAL device with one context and one reverb slot, and keeps the voices that play on
 * it supplied with samples. For speakers a background thread repeats Feed, woken early by
 * HurryFeeding; a loopback device has no such thread, so Render feeds on its caller's thread
 * before it mixes. The context is set for each thread separately, which is why Feed and Forget
 * call MakeCurrent themselves. Their shared lock keeps a buffer from being added and removed at
 * once.
 */
using static Gloamvale.Engine.Sound.Output.OpenAl;

namespace Gloamvale.Engine.Sound.Output;

/// <summary>Where sound comes out: the speakers, or memory.</summary>
public sealed unsafe class SoundDevice : IDisposable
{
    public const int LoopbackRate = 44100;

    /// <summary>
    /// Short against the two seconds that a SoundStream queues ahead, so a stream is refilled long
    /// before it runs dry.
    /// </summary>
    private static readonly TimeSpan FeedingPause = TimeSpan.FromSeconds(0.1);

    private readonly nint _device;
    private readonly nint _context;
    private readonly int _reverb;
    private readonly Lock _feeding = new();
    /// <summary>
    /// Remembers a Set that comes while the feeder is at work, so that its next wait ends at once
    /// and no new voice is overlooked.
    /// </summary>
    private readonly AutoResetEvent _isHungry = new(false);
    private Thread? _feeder;
    /// <summary>
    /// AddVoice puts a new array here and leaves the old one unchanged, so Feed can go through the
    /// one it took without a lock against additions.
    /// </summary>
    private volatile Voice[] _voices = [];
    private volatile bool _isClosed;
    private Acoustics? _acoustics;

    private SoundDevice(nint device, nint context)
    {
        _device = device;
        _context = context;
        MakeCurrent();
        // Turns off OpenAL's own weakening by distance, which Playback.Falloff has already worked
        // into the gain.
        alDistanceModel(0);
        alGenEffects(1, out _reverb);
        alEffecti(_reverb, EffectType, Reverb);
        alGenAuxiliaryEffectSlots(1, out int slot);
        ReverbSlot = slot;
        Buffers = new SoundBuffers(Decoders);
    }

    internal int ReverbSlot { get; }
    internal SoundDecoder.Pool Decoders { get; } = new();
    internal SoundBuffers Buffers { get; }

    /// <summary>Null on a machine without a sound card.</summary>
    public static SoundDevice? OpenSpeakers()
    {
        try
        {
            var device = Open(alcOpenDevice(null), [0]);
            device?.BeginFeeding();
            return device;
        }
        catch (DllNotFoundException)
        {
            return null;
        }
    }

    /// <summary>A device that mixes only when <see cref="Render"/> asks.</summary>
    public static SoundDevice OpenLoopback() =>
        Open(alcLoopbackOpenDeviceSOFT(null), [Frequency, LoopbackRate, LoopbackChannels, Stereo, LoopbackType, FloatSamples, 0])
        ?? throw new InvalidOperationException("OpenAL has no loopback device.");

    /// <summary>The next samples of a loopback device, left and right in turn.</summary>
    public void Render(Span<float> samples)
    {
        Feed();
        // OpenAL counts frames of left and right together: 1024 floats are 512 frames.
        fixed (float* first = samples)
            alcRenderSamplesSOFT(_device, first, samples.Length / 2);
    }

    public void Dispose()
    {
        // Set before the wake-up, so that the feeder finds it when its wait ends. After the Join
        // nothing else feeds, and the voices can be taken apart without the lock.
        _isClosed = true;
        _isHungry.Set();
        _feeder?.Join();
        MakeCurrent();
        // Voices go before the buffers, because OpenAL refuses to delete a buffer that is still
        // attached to a source.
        foreach (var voice in _voices)
            voice.Dispose();
        Buffers.Clear();
        alDeleteAuxiliaryEffectSlots(1, ReverbSlot);
        alDeleteEffects(1, _reverb);
        alcSetThreadContext(0);
        alcDestroyContext(_context);
        alcCloseDevice(_device);
    }

    /// <summary>Comes before every use, since two games may share a thread.</summary>
    internal void MakeCurrent() => alcSetThreadContext(_context);

    internal Voice AddVoice()
    {
        var voice = new Voice(this);
        _voices = [.. _voices, voice];
        return voice;
    }

    /// <summary>A voice has begun, and waits for its first samples.</summary>
    internal void HurryFeeding() => _isHungry.Set();

    /// <summary>Frees the samples of a file that no voice plays.</summary>
    internal void Forget(SoundFile file)
    {
        MakeCurrent();
        lock (_feeding)
            Buffers.Remove(file);
    }

    internal void SetAcoustics(Acoustics acoustics)
    {
        if (acoustics == _acoustics)
            return;

        _acoustics = acoustics;
        var (gain, seconds, brightness, density) = acoustics switch
        {
            Acoustics.Room => (0.22f, 0.6f, 0.5f, 0.45f),
            Acoustics.Hall => (0.3f, 1.6f, 0.6f, 1f),
            Acoustics.Tunnel => (0.42f, 2.8f, 0.75f, 0.3f),
            _ => (0.025f, 1f, 0.2f, 1f),
        };
        MakeCurrent();
        alEffectf(_reverb, ReverbGain, gain);
        alEffectf(_reverb, ReverbDecay, seconds);
        alEffectf(_reverb, ReverbHighGain, brightness);
        alEffectf(_reverb, ReverbDensity, density);
        alEffectf(_reverb, ReverbEarlyGain, 0.6f);
        // The slot takes a copy of the effect's values when it is attached, so this has to come
        // after all of them are set, and again after each change.
        alAuxiliaryEffectSloti(ReverbSlot, SlotEffect, _reverb);
    }

    private static SoundDevice? Open(nint device, ReadOnlySpan<int> attributes)
    {
        if (device == 0)
            return null;

        nint context = alcCreateContext(device, attributes);
        if (context != 0)
            return new SoundDevice(device, context);

        // No SoundDevice exists yet that would close it.
        alcCloseDevice(device);
        return null;
    }

    // On a thread of its own, so that no frame decodes, and music goes on while the main thread builds a scene.
    private void BeginFeeding()
    {
        _feeder = new Thread(() =>
        {
            while (!_isClosed)
            {
                Feed();
                _isHungry.WaitOne(FeedingPause);
            }

            // Lets go of the context on this thread before Dispose, waiting in Join, goes on to
            // destroy it.
            alcSetThreadContext(0);
        })
        {
            Name = "Sound",
            IsBackground = true,
        };
        _feeder.Start();
    }

    private void Feed()
    {
        MakeCurrent();
        lock (_feeding)
        {
            foreach (var voice in _voices)
                voice.Feed();
        }
    }
}
