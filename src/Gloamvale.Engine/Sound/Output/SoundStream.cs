using System.Runtime.InteropServices;
using static Gloamvale.Engine.Sound.Output.OpenAl;

namespace Gloamvale.Engine.Sound.Output;

/// <summary>Decodes a long file a little ahead of the source that plays it. It is fed from another thread.</summary>
internal sealed class SoundStream(int source, SoundFile file, bool loop, SoundDecoder.Pool decoders) : IDisposable
{
    // Two seconds.
    private readonly int _chunksAhead = 6 * file.Channels;
    private readonly Lock _lock = new();
    private readonly List<int> _buffers = [];
    private SoundDecoder? _decoder;
    private volatile bool _isReady;
    private volatile bool _isRead;

    /// <summary>Nothing will follow what is queued on the source.</summary>
    public bool IsRead => _isRead && !_isReady;

    /// <summary>True when the source has to be started: at the beginning, and each time that it had run dry and stopped.</summary>
    public bool TakeStart()
    {
        // Cleared only when it was set: the other thread may set it just now, and that start would be lost.
        if (!_isReady)
            return false;

        _isReady = false;
        return true;
    }

    public void Feed()
    {
        // What is queued on a stopped source counts as played, and would be taken back unheard.
        if (_isReady)
            return;

        var isDry = TakeBackPlayed();
        while (QueueChunk())
        {
            if (isDry)
                _isReady = true;
            isDry = false;
        }
    }

    public void Dispose()
    {
        lock (_lock)
        {
            Close();
            alSourceStop(source);
            alSourcei(source, OpenAl.Buffer, 0);
            foreach (int buffer in _buffers)
                alDeleteBuffers(1, buffer);
        }
    }

    /// <summary>True when nothing is left to play.</summary>
    private bool TakeBackPlayed()
    {
        lock (_lock)
        {
            if (_isRead)
                return false;

            alGetSourcei(source, BuffersProcessed, out int played);
            for (; played > 0; played--)
            {
                alSourceUnqueueBuffers(source, 1, out int buffer);
                alDeleteBuffers(1, buffer);
                _buffers.Remove(buffer);
            }

            return _buffers.Count == 0;
        }
    }

    private bool QueueChunk()
    {
        lock (_lock)
        {
            if (_isRead || _buffers.Count == _chunksAhead)
                return false;

            var samples = MemoryMarshal.AsBytes(Decode());
            if (samples.IsEmpty)
            {
                Close();
                return false;
            }

            alGenBuffers(1, out int buffer);
            alBufferData(buffer, file.Channels == 1 ? Mono16 : Stereo16, samples, samples.Length, file.Rate);
            alSourceQueueBuffers(source, 1, buffer);
            _buffers.Add(buffer);
            return true;
        }
    }

    private ReadOnlySpan<short> Decode()
    {
        try
        {
            var samples = (_decoder ??= decoders.Open(file)).Decode();
            if (!samples.IsEmpty || !loop)
                return samples;

            // Forgotten first: were the file gone by now, its decoder would go back to the pool twice.
            _decoder.Dispose();
            _decoder = null;
            return (_decoder = decoders.Open(file)).Decode();
        }
        catch (Exception error)
        {
            file.ReportBroken(error);
            return [];
        }
    }

    private void Close()
    {
        _decoder?.Dispose();
        (_decoder, _isRead) = (null, true);
    }
}
