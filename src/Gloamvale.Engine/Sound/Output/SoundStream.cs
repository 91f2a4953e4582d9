using NVorbis;
using static Gloamvale.Engine.Sound.Output.OpenAl;

namespace Gloamvale.Engine.Sound.Output;

/// <summary>Decodes a long file a little ahead of the source that plays it. It is fed from another thread.</summary>
internal sealed class SoundStream : IDisposable
{
    private const int ChunksASecond = 4;
    private const int ChunksAhead = 8;

    private readonly Lock _lock = new();
    private readonly int _source;
    private readonly SoundFile _file;
    private readonly bool _loop;
    private readonly float[] _chunk;
    private readonly List<int> _buffers = new(ChunksAhead);
    private VorbisReader? _reader;

    public SoundStream(int source, SoundFile file, bool loop)
    {
        _source = source;
        _file = file;
        _loop = loop;
        _chunk = new float[file.Rate / ChunksASecond * file.Channels];
        HasMore = true;
        QueueChunk();
    }

    public bool HasMore { get; private set; }

    public void Feed()
    {
        lock (_lock)
        {
            if (!HasMore)
                return;

            alGetSourcei(_source, BuffersProcessed, out int played);
            for (; played > 0; played--)
            {
                alSourceUnqueueBuffers(_source, 1, out int buffer);
                alDeleteBuffers(1, buffer);
                _buffers.Remove(buffer);
            }

            while (HasMore && _buffers.Count < ChunksAhead)
                QueueChunk();
        }
    }

    /// <summary>A source that has run dry stops, and counts all it is given afterwards as played.</summary>
    public void RecoverIfStarved()
    {
        alGetSourcei(_source, State, out int state);
        if (state != Stopped || !HasMore)
            return;

        lock (_lock)
        {
            Feed();
            alSourcePlay(_source);
        }
    }

    public void Dispose()
    {
        lock (_lock)
        {
            Close();
            alSourceStop(_source);
            alSourcei(_source, OpenAl.Buffer, 0);
            foreach (int buffer in _buffers)
                alDeleteBuffers(1, buffer);
        }
    }

    private void QueueChunk()
    {
        int count = Decode();
        if (count == 0)
        {
            Close();
            return;
        }

        alGenBuffers(1, out int buffer);
        SoundDevice.Fill(buffer, _file, _chunk.AsSpan(0, count));
        alSourceQueueBuffers(_source, 1, buffer);
        _buffers.Add(buffer);
    }

    private int Decode()
    {
        try
        {
            int count = (_reader ??= _file.OpenReader()).ReadSamples(_chunk, 0, _chunk.Length);
            if (count > 0 || !_loop)
                return count;

            // The decoder's seeking is not exact to the sample, opening anew is.
            _reader.Dispose();
            _reader = _file.OpenReader();
            return _reader.ReadSamples(_chunk, 0, _chunk.Length);
        }
        catch (Exception error)
        {
            _file.ReportBroken(error);
            return 0;
        }
    }

    private void Close()
    {
        _reader?.Dispose();
        (_reader, HasMore) = (null, false);
    }
}
