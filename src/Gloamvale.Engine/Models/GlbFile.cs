/*
 * Splits a .glb file into its JSON description and its block of bytes, and finds the stretches of
 * that block which the description names. The constructor locates both chunks by their order and
 * reads the lists of views and accessors once. Numbers goes from an accessor to its view and wraps
 * the bytes in a GlbNumbers, which decodes them on demand. Nothing is copied out of the block, so
 * the memory given to the constructor must stay unchanged while views are in use.
 */
using System.Buffers.Binary;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Gloamvale.Engine.Models;

/// <summary>
/// A model file as it is written: descriptions that refer to each other by index, and one block of bytes for all numbers.
/// </summary>
internal sealed class GlbFile
{
    private const int HeaderBytes = 12;
    private const int ChunkHeaderBytes = 8;

    private readonly ReadOnlyMemory<byte> _bytes;
    private readonly JsonElement[] _views;
    private readonly JsonElement[] _accessors;

    public GlbFile(ReadOnlyMemory<byte> file)
    {
        if (!file.Span.StartsWith("glTF"u8))
            throw new InvalidDataException("This is no .glb file.");

        var description = ChunkAt(file, HeaderBytes);
        // With a description of 100 bytes, the next chunk starts at 12 + 8 + 100 = 120. A file
        // that ends there has no block of bytes.
        var next = HeaderBytes + ChunkHeaderBytes + description.Length;
        _bytes = next < file.Length ? ChunkAt(file, next) : default;
        Root = JsonElement.Parse(description.Span);
        (_views, _accessors) = (Root.List("bufferViews"), Root.List("accessors"));
    }

    public JsonElement Root { get; }

    public ReadOnlyMemory<byte> View(int index) =>
        _bytes.Slice(_views[index].Whole("byteOffset") ?? 0, _views[index].Whole("byteLength") ?? 0);

    public GlbNumbers Numbers(int accessor)
    {
        var source = _accessors[accessor];
        var view = source.Whole("bufferView") ?? throw new InvalidDataException("A list of numbers has no place.");
        // Accessor offsets count from the start of the view: view offset 100 and accessor offset
        // 12 begin at byte 112 of the block. The stride belongs to the view, as several accessors
        // may interleave in it.
        return new GlbNumbers(View(view)[(source.Whole("byteOffset") ?? 0)..], source, _views[view].Whole("byteStride"));
    }

    private static ReadOnlyMemory<byte> ChunkAt(ReadOnlyMemory<byte> file, int start) =>
        file.Slice(start + ChunkHeaderBytes, BinaryPrimitives.ReadInt32LittleEndian(file.Span[start..]));
}

/// <summary>What a description leaves out is null, or an empty list.</summary>
internal static class GlbDescriptions
{
    extension(JsonElement element)
    {
        public bool Has(string name) => element.TryGetProperty(name, out _);

        public JsonElement? Part(string name) => element.TryGetProperty(name, out var value) ? value : null;

        public JsonElement[] List(string name) => element.TryGetProperty(name, out var list) ? [.. list.EnumerateArray()] : [];

        public int? Whole(string name) => element.Part(name)?.GetInt32();

        public string? Text(string name) => element.Part(name)?.GetString();

        public Vector4? Vector(string name)
        {
            if (element.Part(name) is not { } list)
                return null;

            // A shorter list keeps the rest of (0, 0, 0, 1), so [2, 3, 4] gives (2, 3, 4, 1). More
            // than four numbers throw.
            var vector = Vector4.UnitW;
            foreach (var (index, number) in list.EnumerateArray().Index())
                vector[index] = number.GetSingle();
            return vector;
        }

        public Extras Extras => new(element.Part("extras") is { } extras ? JsonNode.Parse(extras.GetRawText()) : null);
    }
}
