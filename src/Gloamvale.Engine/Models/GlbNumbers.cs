/*
 * Decodes numbers from a slice of the file each time they are asked for. The constructor turns the
 * description into a component size, a width, a stride and a scale; At uses these to cut out one
 * element, and the indexer, Whole and Matrix read it in their own ways. Unknown kinds and shapes
 * throw at once, before any element is read.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;
using System.Text.Json;

namespace Gloamvale.Engine.Models;

/// <summary>
/// A list of numbers, vectors or matrices in a model file. Colours and weights may be stored as shares of a whole number, and all else
/// as steps from a start: <c>extras: { from, step }</c>.
/// </summary>
internal sealed class GlbNumbers
{
    private const int Byte = 5121, UShort = 5123, UInt = 5125, Float = 5126;

    private readonly ReadOnlyMemory<byte> _bytes;
    private readonly int _kind;
    private readonly int _size;
    private readonly int _width;
    private readonly int _stride;
    private readonly float _scale;
    private readonly float[] _from = new float[4];

    public GlbNumbers(ReadOnlyMemory<byte> bytes, JsonElement source, int? stride)
    {
        _bytes = bytes;
        Count = source.Whole("count") ?? 0;
        _kind = source.Whole("componentType") ?? 0;
        (_size, var most) = _kind switch
        {
            Byte => (1, byte.MaxValue),
            UShort => (2, ushort.MaxValue),
            UInt => (4, 1),
            Float => (4, 1),
            _ => throw new InvalidDataException($"Numbers of the kind {_kind} are not known."),
        };
        _width = source.Text("type") switch
        {
            "SCALAR" => 1,
            "VEC2" => 2,
            "VEC3" => 3,
            "VEC4" => 4,
            "MAT4" => 16,
            var other => throw new InvalidDataException($"Numbers in a {other} are not known."),
        };
        _stride = stride ?? _size * _width;
        // As a share, a byte of 255 becomes 1 and 51 becomes 0.2.
        _scale = source.Part("normalized")?.GetBoolean() == true ? 1f / most : 1;
        // A start replaces the share's scale by the step, which must then be present. With from 2
        // and step 0.5, a stored 10 reads as 2 + 10 * 0.5 = 7.
        if (source.Part("extras") is { } extras && extras.Vector("from") is { } from)
        {
            from.CopyTo(_from);
            _scale = extras.GetProperty("step").GetSingle();
        }
    }

    public int Count { get; }

    /// <summary>What the file leaves out is 0, and 1 for the last component.</summary>
    public Vector4 this[int index]
    {
        get
        {
            Span<float> numbers = [0, 0, 0, 1];
            var bytes = At(index);
            // Floats are taken as they are, without start or scale. There is room for four
            // components, so matrices must go through Matrix.
            if (_kind == Float)
                MemoryMarshal.Cast<byte, float>(bytes).CopyTo(numbers);
            for (var i = 0; i < _width && _kind != Float; i++)
                numbers[i] = _from[i] + Whole(bytes[(i * _size)..]) * _scale;
            return new Vector4(numbers);
        }
    }

    /// <summary>
    /// Gives the first component as stored, without start or scale.
    /// </summary>
    public int Whole(int index) => Whole(At(index));

    /// <summary>
    /// Needs 16 floats. The file stores columns for column vectors, which are the same bytes as
    /// rows for row vectors, so nothing is transposed.
    /// </summary>
    public Matrix4x4 Matrix(int index) => MemoryMarshal.Read<Matrix4x4>(At(index));

    /// <summary>
    /// Three floats at a stride of 32 put element 2 at bytes 64 to 75; the other 20 bytes of each
    /// step belong to interleaved data or padding.
    /// </summary>
    private ReadOnlySpan<byte> At(int index) => _bytes.Span.Slice(index * _stride, _size * _width);

    private int Whole(ReadOnlySpan<byte> bytes) => _kind switch
    {
        Byte => bytes[0],
        UShort => BinaryPrimitives.ReadUInt16LittleEndian(bytes),
        _ => BinaryPrimitives.ReadInt32LittleEndian(bytes),
    };
}
