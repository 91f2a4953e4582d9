using NVorbis.Ogg;
using IPacketProvider = NVorbis.Contracts.IPacketProvider;

namespace Gloamvale.Engine.Sound.Output;

/// <summary>An open Ogg Vorbis file, from which a decoder takes packet after packet: three of headers, then the sound.</summary>
internal sealed class SoundPackets : IDisposable
{
    private const int HeaderCount = 3;
    private const int RemarksHeader = 1;

    private readonly ContainerReader _file;

    public SoundPackets(Stream file)
    {
        IPacketProvider? found = null;
        _file = new ContainerReader(file, closeOnDispose: true)
        {
            NewStreamCallback = stream =>
            {
                found = stream;
                return true;
            },
        };
        if (_file.TryInit() && found is not null)
        {
            Stream = found;
            return;
        }

        _file.Dispose();
        throw new InvalidDataException("It holds no sound.");
    }

    public IPacketProvider Stream { get; }

    /// <summary>Passes over the headers, and gives those of which a decoder builds its tables.</summary>
    public List<ulong> ReadHeaders()
    {
        List<ulong> content = [];
        for (var header = 0; header < HeaderCount; header++)
        {
            var packet = Stream.GetNextPacket() ?? throw new EndOfStreamException("It ends within its headers.");
            while (header != RemarksHeader && packet.BitsRemaining > 0)
                content.Add(packet.ReadBits(Math.Min(packet.BitsRemaining, 64)));
            packet.Done();
        }

        return content;
    }

    public void Dispose() => _file.Dispose();
}
