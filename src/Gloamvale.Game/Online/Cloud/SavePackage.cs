using System.Buffers.Binary;
using System.IO.Compression;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Cloud;

namespace Gloamvale.Game.Online.Cloud;

/// <summary>Meta and snapshot as one compressed file: the meta's length in 4 bytes, the meta, the snapshot.</summary>
public static class SavePackage
{
    private const int LengthSize = 4;
    private const int MostMetaBytes = 1 << 20;

    public static byte[] Pack(CloudSnapshotMeta meta, byte[] snapshot)
    {
        var (length, json) = (new byte[LengthSize], Json.WriteBytes(meta));
        BinaryPrimitives.WriteInt32LittleEndian(length, json.Length);

        using var packed = new MemoryStream();
        using (var zip = new ZLibStream(packed, CompressionLevel.Fastest))
        {
            zip.Write(length);
            zip.Write(json);
            zip.Write(snapshot);
        }
        return packed.ToArray();
    }

    /// <exception cref="IOException">The package is damaged.</exception>
    public static CloudSnapshotMeta ReadMeta(byte[] package)
    {
        using var zip = Open(package);
        return Json.Read<CloudSnapshotMeta>(ReadMetaBytes(zip));
    }

    /// <exception cref="InvalidDataException">It is larger than any save, and could fill the memory.</exception>
    /// <inheritdoc cref="ReadMeta"/>
    public static byte[] ReadSnapshot(byte[] package)
    {
        using var zip = Open(package);
        ReadMetaBytes(zip);
        var snapshot = new byte[SnapshotCheck.MostBytes + 1];
        var length = zip.ReadAtLeast(snapshot, snapshot.Length, throwOnEndOfStream: false);
        return length < snapshot.Length ? snapshot[..length] : throw new InvalidDataException("It is larger than any save.");
    }

    private static ZLibStream Open(byte[] package) => new(new MemoryStream(package), CompressionMode.Decompress);

    private static byte[] ReadMetaBytes(Stream zip)
    {
        var length = new byte[LengthSize];
        zip.ReadExactly(length);
        var meta = new byte[Math.Clamp(BinaryPrimitives.ReadInt32LittleEndian(length), 0, MostMetaBytes)];
        zip.ReadExactly(meta);
        return meta;
    }
}
