/*
 * Keeps short sounds decoded in OpenAL buffers, one for each SoundFile. The device's feeding
 * reaches Add through Voice.Feed, again and again until the voice has begun, and Voice.TakeStart
 * attaches what TryGet finds. Add and Remove need the device's context current on the calling
 * thread; the feeding and Forget hold the device's lock around them, while TryGet takes none.
 */
using System.Buffers;
using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using static Gloamvale.Engine.Sound.Output.OpenAl;

namespace Gloamvale.Engine.Sound.Output;

/// <summary>The short sounds that have been heard, decoded. Most of a level's never are.</summary>
internal sealed class SoundBuffers(SoundDecoder.Pool decoders)
{
    private readonly ConcurrentDictionary<SoundFile, int> _buffers = [];

    public bool TryGet(SoundFile file, out int buffer) => _buffers.TryGetValue(file, out buffer);

    public void Add(SoundFile file)
    {
        if (_buffers.ContainsKey(file))
            return;

        alGenBuffers(1, out int buffer);
        Fill(buffer, file);
        // Entered only once it is filled, so that TryGet on another thread can't hand out a
        // half-made buffer. A broken file is entered too, with whatever was decoded before the
        // error, and so isn't decoded anew at each feeding.
        _buffers[file] = buffer;
    }

    public void Remove(SoundFile file)
    {
        if (_buffers.TryRemove(file, out int buffer))
            alDeleteBuffers(1, buffer);
    }

    public void Clear()
    {
        foreach (var file in _buffers.Keys)
            Remove(file);
    }

    private void Fill(int buffer, SoundFile file)
    {
        int size = (int)file.Samples * file.Channels;
        var samples = ArrayPool<short>.Shared.Rent(size);
        int count = Decode(file, samples.AsSpan(0, size));
        var bytes = MemoryMarshal.AsBytes(samples.AsSpan(0, count));
        alBufferData(buffer, file.Channels == 1 ? Mono16 : Stereo16, bytes, bytes.Length, file.Rate);
        ArrayPool<short>.Shared.Return(samples);
    }

    private int Decode(SoundFile file, Span<short> samples)
    {
        int done = 0;
        try
        {
            using var decoder = decoders.Open(file);
            while (done < samples.Length && decoder.Decode() is { IsEmpty: false } decoded)
            {
                // Cut to the room left: of 20000 expected samples, a first piece of 16384 leaves
                // room for 3616.
                var fitting = decoded[..Math.Min(decoded.Length, samples.Length - done)];
                fitting.CopyTo(samples[done..]);
                done += fitting.Length;
            }
        }
        catch (Exception error)
        {
            file.ReportBroken(error);
        }

        return done;
    }
}
