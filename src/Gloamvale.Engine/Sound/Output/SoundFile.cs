using NVorbis;

namespace Gloamvale.Engine.Sound.Output;

/// <summary>An Ogg Vorbis file. A short one is decoded whole, a long one is read while it plays.</summary>
internal sealed class SoundFile
{
    private const float LongestDecodedSeconds = 8;

    private readonly string _key;
    private readonly Func<Stream> _open;
    private readonly Log _log;

    private SoundFile(string key, Func<Stream> open, bool decode, Log log)
    {
        (_key, _open, _log) = (key, open, log);
        using var reader = OpenReader();
        (Channels, Rate, Length) = (reader.Channels, reader.SampleRate, (float)reader.TotalTime.TotalSeconds);
        if (Channels > 2)
            throw new InvalidDataException("It is neither mono nor stereo.");

        if (decode && !IsStreamed)
            Samples = Decode(reader);
    }

    public int Channels { get; }
    public int Rate { get; }
    public float Length { get; }

    /// <summary>Of 16 bits, since a level's short sounds are the largest thing in its memory.</summary>
    public short[] Samples { get; } = [];

    public bool IsStreamed => Length > LongestDecodedSeconds;

    public VorbisReader OpenReader() => new(_open(), closeOnDispose: true);

    /// <summary>For damage that shows only while the file is streamed.</summary>
    public void ReportBroken(Exception error) => _log.ErrorOnce($"The sound \"{_key}\" is broken: {error.Message}");

    private static short[] Decode(VorbisReader reader)
    {
        var (samples, chunk) = (new short[reader.TotalSamples * reader.Channels], new float[4096]);
        for (var done = 0; reader.ReadSamples(chunk, 0, Math.Min(chunk.Length, samples.Length - done)) is > 0 and var count;)
        {
            foreach (var sample in chunk.AsSpan(0, count))
                samples[done++] = (short)MathF.Round(sample * short.MaxValue);
        }
        return samples;
    }

    /// <param name="decode">False when nothing can be heard, so that only the length matters.</param>
    public sealed class Loader(ContentCatalog content, bool decode, Log log) : IContentLoader<SoundFile>
    {
        private const int FilesBetweenCollections = 16;

        private int _loaded;

        public IReadOnlyList<string> Extensions { get; } = [".ogg"];

        public SoundFile Load(string key, Stream file)
        {
            // The decoder leaves a megabyte of tables for each file. With a bank on all cores, the collector falls far behind.
            if (decode && Interlocked.Increment(ref _loaded) % FilesBetweenCollections == 0)
                GC.Collect(1);
            return new SoundFile(key, () => content.Open(key, Extensions[0])!, decode, log);
        }
    }
}
