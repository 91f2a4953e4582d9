using NVorbis;

namespace Gloamvale.Engine.Sound.Output;

/// <summary>An Ogg Vorbis file in memory. A short one is decoded whole, a long one while it plays.</summary>
internal sealed class SoundFile
{
    private const float LongestDecodedSeconds = 8;

    private readonly string _key;
    private readonly byte[] _bytes;
    private readonly Log _log;

    private SoundFile(string key, byte[] bytes, bool decode, Log log)
    {
        (_key, _bytes, _log) = (key, bytes, log);
        using var reader = OpenReader();
        (Channels, Rate, Length) = (reader.Channels, reader.SampleRate, (float)reader.TotalTime.TotalSeconds);
        if (Channels > 2)
            throw new InvalidDataException("It is neither mono nor stereo.");

        if (decode && !IsStreamed)
        {
            Samples = new float[reader.TotalSamples * Channels];
            reader.ReadSamples(Samples, 0, Samples.Length);
        }
    }

    public int Channels { get; }
    public int Rate { get; }
    public float Length { get; }
    public float[] Samples { get; } = [];
    public bool IsStreamed => Length > LongestDecodedSeconds;

    public VorbisReader OpenReader() => new(new MemoryStream(_bytes), closeOnDispose: true);

    /// <summary>For damage that shows only while the file is streamed.</summary>
    public void ReportBroken(Exception error) => _log.ErrorOnce($"The sound \"{_key}\" is broken: {error.Message}");

    /// <param name="decode">False when nothing can be heard, so that only the length matters.</param>
    public sealed class Loader(bool decode, Log log) : IContentLoader<SoundFile>
    {
        public IReadOnlyList<string> Extensions { get; } = [".ogg"];

        public SoundFile Load(string key, Stream file)
        {
            var bytes = new byte[file.Length];
            file.ReadExactly(bytes);
            return new SoundFile(key, bytes, decode, log);
        }
    }
}
