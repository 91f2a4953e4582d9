/*
 * Describes one sound file by its channels, rate and length, read from its first bytes and its
 * last page without decoding anything. The constructor uses the loader's stream only for this, so
 * it must be seekable; each later Open asks the catalog for a stream of its own. IsStreamed then
 * decides whether a Voice takes the sound from SoundBuffers or through a SoundStream.
 */
using System.Buffers.Binary;

namespace Gloamvale.Engine.Sound.Output;

/// <summary>An Ogg Vorbis file. A short one is decoded when it is first heard, a long one while it plays.</summary>
internal sealed class SoundFile
{
    private const float LongestDecodedSeconds = 8;
    private const int FormatBytes = 44;
    /// <summary>
    /// A page has 27 bytes of header, up to 255 segment lengths, and up to 255 times 255 bytes of
    /// data.
    /// </summary>
    private const int LargestPage = 65_307;

    private readonly string _key;
    private readonly Func<Stream> _open;
    private readonly Log _log;

    private SoundFile(string key, Stream file, Func<Stream> open, Log log)
    {
        (_key, _open, _log) = (key, open, log);
        Span<byte> format = stackalloc byte[FormatBytes];
        file.ReadExactly(format);
        // The first page's header takes 28 bytes with its single segment length. Seven bytes of
        // signature and four of version follow, which puts the channels at 39 and the rate at 40.
        if (!format[28..].StartsWith("\u0001vorbis"u8))
            throw new InvalidDataException("It is no Ogg Vorbis file.");

        (Channels, Rate, Samples) = (format[39], BinaryPrimitives.ReadInt32LittleEndian(format[40..]), CountSamples(file));
        if (Channels is not (1 or 2) || Rate <= 0 || Samples < 0)
            throw new InvalidDataException("It is neither mono nor stereo, or has no end.");
    }

    public int Channels { get; }
    public int Rate { get; }

    /// <summary>In each channel.</summary>
    public long Samples { get; }

    public float Length => (float)Samples / Rate;

    public bool IsStreamed => Length > LongestDecodedSeconds;

    public Stream Open() => _open();

    public void ReportBroken(Exception error) => _log.ErrorOnce($"The sound \"{_key}\" is broken: {error.Message}");

    /// <summary>The last page begins with the number of all samples up to its end.</summary>
    private static long CountSamples(Stream file)
    {
        Span<byte> end = new byte[Math.Min(file.Length, LargestPage)];
        file.Seek(-end.Length, SeekOrigin.End);
        file.ReadExactly(end);
        // The count stands 6 bytes into the page. Without any page the result is -1, which the
        // constructor rejects.
        return end.LastIndexOf("OggS"u8) is >= 0 and var page ? BinaryPrimitives.ReadInt64LittleEndian(end[(page + 6)..]) : -1;
    }

    public sealed class Loader(ContentCatalog content, Log log) : IContentLoader<SoundFile>
    {
        public IReadOnlyList<string> Extensions { get; } = [".ogg"];

        public SoundFile Load(string key, Stream file) => new(key, file, () => content.Open(key, Extensions[0])!, log);
    }
}
