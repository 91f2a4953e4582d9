using NVorbis;
using NVorbis.Contracts;
using IPacketProvider = NVorbis.Contracts.IPacketProvider;

namespace Gloamvale.Engine.Sound.Output;

/// <summary>Decodes one file after another, of those that have the same tables.</summary>
internal sealed class SoundDecoder : IPacketProvider, IDisposable
{
    private readonly Pool _pool;
    private readonly List<ulong> _tables;
    private readonly StreamDecoder _decoder;
    private readonly float[] _decoded = new float[1 << 14];
    private readonly short[] _samples = new short[1 << 14];
    private SoundPackets _file;

    private SoundDecoder(Pool pool, SoundFile sound, List<ulong> tables)
    {
        (_pool, _tables) = (pool, tables);
        using (_file = new SoundPackets(sound.Open()))
            _decoder = new StreamDecoder(this);
    }

    bool IPacketProvider.CanSeek => true;

    int IPacketProvider.StreamSerial => _file.Stream.StreamSerial;

    /// <summary>The next samples, left and right in turn, until the next call. None at the end.</summary>
    /// <remarks>Of 16 bits, which halves what a level holds.</remarks>
    public ReadOnlySpan<short> Decode()
    {
        var count = _decoder.Read(_decoded, 0, _decoded.Length);
        for (var i = 0; i < count; i++)
            _samples[i] = (short)MathF.Round(_decoded[i] * short.MaxValue);
        return _samples.AsSpan(0, count);
    }

    /// <summary>Lets go of the file, and waits in its pool for the next.</summary>
    public void Dispose()
    {
        _file.Dispose();
        _pool.Add(this);
    }

    IPacket IPacketProvider.GetNextPacket() => _file.Stream.GetNextPacket();

    IPacket IPacketProvider.PeekNextPacket() => _file.Stream.PeekNextPacket();

    long IPacketProvider.GetGranuleCount() => _file.Stream.GetGranuleCount();

    /// <summary>Only ever asked for the beginning, where a new file stands already.</summary>
    long IPacketProvider.SeekTo(long granulePos, int preRoll, GetPacketGranuleCount getPacketGranuleCount) => 0;

    private SoundDecoder Begin(SoundPackets file)
    {
        _file = file;
        _decoder.SeekTo(0);
        return this;
    }

    /// <summary>To build the tables takes longer than to decode a short sound, and the files of one encoder have the same.</summary>
    public sealed class Pool
    {
        private readonly List<SoundDecoder> _idle = [];

        public SoundDecoder Open(SoundFile sound)
        {
            var file = new SoundPackets(sound.Open());
            var tables = file.ReadHeaders();
            return (Take(tables) ?? new SoundDecoder(this, sound, tables)).Begin(file);
        }

        public void Add(SoundDecoder decoder)
        {
            lock (_idle)
                _idle.Add(decoder);
        }

        private SoundDecoder? Take(List<ulong> tables)
        {
            lock (_idle)
            {
                var found = _idle.FindIndex(decoder => decoder._tables.SequenceEqual(tables));
                if (found < 0)
                    return null;

                var decoder = _idle[found];
                _idle.RemoveAt(found);
                return decoder;
            }
        }
    }
}
