using System.Runtime.InteropServices;
using static Gloamvale.Engine.Sound.Output.OpenAl;

namespace Gloamvale.Engine.Sound.Output;

/// <summary>Where sound comes out: the speakers, or memory.</summary>
public sealed unsafe class SoundDevice : IDisposable
{
    public const int LoopbackRate = 44100;

    private readonly nint _device;
    private readonly nint _context;
    private readonly int _reverb;
    private readonly List<Voice> _voices = [];
    private readonly Dictionary<SoundFile, int> _buffers = [];

    // Streams are fed from a timer, so that music goes on while the main thread builds a scene.
    private readonly Timer _feeder;
    private readonly Lock _feeding = new();
    private Acoustics? _acoustics;

    private SoundDevice(nint device, nint context)
    {
        _device = device;
        _context = context;
        MakeCurrent();
        alDistanceModel(0);
        alGenEffects(1, out _reverb);
        alEffecti(_reverb, EffectType, Reverb);
        alGenAuxiliaryEffectSlots(1, out int slot);
        ReverbSlot = slot;
        _feeder = new Timer(_ => FeedStreams(), null, 100, 100);
    }

    internal int ReverbSlot { get; }

    /// <summary>Null on a machine without a sound card.</summary>
    public static SoundDevice? OpenSpeakers()
    {
        try
        {
            return Open(alcOpenDevice(null), [0]);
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
        FeedStreams();
        fixed (float* first = samples)
            alcRenderSamplesSOFT(_device, first, samples.Length / 2);
    }

    public void Dispose()
    {
        _feeder.Dispose();
        lock (_feeding)
        {
            MakeCurrent();
            _voices.ForEach(voice => voice.Dispose());
            _voices.Clear();
        }

        foreach (var file in _buffers.Keys)
            Forget(file);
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
        lock (_feeding)
        {
            _voices.Add(new Voice(this));
            return _voices[^1];
        }
    }

    internal int BufferOf(SoundFile file)
    {
        if (_buffers.TryGetValue(file, out int buffer))
            return buffer;

        alGenBuffers(1, out buffer);
        Fill(buffer, file.Channels == 1 ? Mono16 : Stereo16, MemoryMarshal.AsBytes(file.Samples.AsSpan()), file.Rate);
        return _buffers[file] = buffer;
    }

    internal static void Fill(int buffer, SoundFile file, ReadOnlySpan<float> samples) =>
        Fill(buffer, file.Channels == 1 ? MonoFloat : StereoFloat, MemoryMarshal.AsBytes(samples), file.Rate);

    /// <summary>Frees the samples of a file that no voice plays.</summary>
    internal void Forget(SoundFile file)
    {
        MakeCurrent();
        if (_buffers.Remove(file, out int buffer))
            alDeleteBuffers(1, buffer);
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
        alAuxiliaryEffectSloti(ReverbSlot, SlotEffect, _reverb);
    }

    private static void Fill(int buffer, int format, ReadOnlySpan<byte> samples, int rate) =>
        alBufferData(buffer, format, samples, samples.Length, rate);

    private static SoundDevice? Open(nint device, ReadOnlySpan<int> attributes)
    {
        if (device == 0)
            return null;

        nint context = alcCreateContext(device, attributes);
        if (context != 0)
            return new SoundDevice(device, context);

        alcCloseDevice(device);
        return null;
    }

    private void FeedStreams()
    {
        lock (_feeding)
        {
            if (_voices.Count == 0)
                return;

            MakeCurrent();
            foreach (var voice in _voices)
                voice.Feed();
            alcSetThreadContext(0);
        }
    }
}
