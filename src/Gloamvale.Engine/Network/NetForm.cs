/*
 * Decides for each type how a value is written to a `NetSerializer` and read back.
 * `NetForm<T>.Instance` has `NetForms.Make` choose a form at first use and keeps it, and
 * `NetSerializer.Value` calls its `Travel` for both directions. Plain values go as their bytes in
 * memory, texts with their length in front, and records call the serializer again for each of
 * their fields. What is read and isn't sound is marked and not thrown, so the reader has to ask
 * the serializer before it uses the values.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.Unicode;

namespace Gloamvale.Engine.Network;

/// <summary>How the values of one type travel.</summary>
internal abstract class NetForm<T>
{
    /// <summary>
    /// Each `T` has its own field. For a type without a form nothing is stored, and each use throws
    /// again.
    /// </summary>
    public static NetForm<T> Instance => field ??= (NetForm<T>)NetForms.Make(typeof(T));

    public abstract void Travel(NetSerializer fields, ref T value);

    /// <summary>Throws for a value that could not be sent, where it is given and not later.</summary>
    public virtual void Check(T value)
    {
    }
}

internal static class NetForms
{
    private static readonly HashSet<Type> WholeNumbers =
        [typeof(byte), typeof(sbyte), typeof(short), typeof(ushort), typeof(int), typeof(uint), typeof(long), typeof(ulong)];

    /// <summary>
    /// `FloatsForm` looks at the memory of these types as a row of floats, so a type belongs here
    /// only if it holds nothing else.
    /// </summary>
    private static readonly HashSet<Type> OfFloats =
        [typeof(float), typeof(Vector2), typeof(Vector3), typeof(Vector4), typeof(Quaternion), typeof(Color)];

    public static object Make(Type type)
    {
        if (type == typeof(string))
            return new TextForm();
        if (type == typeof(bool))
            return new TruthForm();
        // Not among `OfFloats`, since there the two halves of a double would be judged as two
        // floats.
        if (type == typeof(double))
            return new DoubleForm();
        if (WholeNumbers.Contains(type))
            return Bind(typeof(PlainForm<>));
        if (OfFloats.Contains(type))
            return Bind(typeof(FloatsForm<>));
        if (type.IsEnum)
            return Bind(typeof(EnumForm<>));
        // Only structs, as reading begins with `default`: a class would be null, with nothing to
        // call `NetworkSerialize` on.
        if (type.IsValueType && type.IsAssignableTo(typeof(INetRecord)))
            return Bind(typeof(RecordForm<>));
        throw new NotSupportedException($"A {type.Name} can't travel: make it a struct that implements {nameof(INetRecord)}.");

        object Bind(Type form) => Activator.CreateInstance(form.MakeGenericType(type))!;
    }
}

internal class PlainForm<T> : NetForm<T>
    where T : unmanaged
{
    public override void Travel(NetSerializer fields, ref T value)
    {
        // When too few bytes are left to read, this is empty, the value becomes its default, and
        // the serializer has noted the failure.
        var bytes = fields.Take(Unsafe.SizeOf<T>());
        if (!fields.IsReading)
            MemoryMarshal.Write(bytes, value);
        else
            value = bytes.IsEmpty ? default : MemoryMarshal.Read<T>(bytes);
        if (fields.IsReading && !IsSound(value))
            fields.MarkOdd();
    }

    protected virtual bool IsSound(T value) => true;
}

internal sealed class FloatsForm<T> : PlainForm<T>
    where T : unmanaged
{
    protected override bool IsSound(T value)
    {
        // A `Vector3` gives three parts, and one that is infinite or no number spoils the whole
        // value.
        foreach (var part in MemoryMarshal.Cast<T, float>(new ReadOnlySpan<T>(in value)))
        {
            if (!float.IsFinite(part))
                return false;
        }

        return true;
    }
}

internal sealed class DoubleForm : PlainForm<double>
{
    protected override bool IsSound(double value) => double.IsFinite(value);
}

internal sealed class EnumForm<T> : PlainForm<T>
    where T : unmanaged, Enum
{
    /// <summary>
    /// Flags can be combined: 1 and 2 give 3, which may have no name of its own. So every number is
    /// taken for such a type.
    /// </summary>
    private readonly bool _isFlags = typeof(T).IsDefined(typeof(FlagsAttribute), inherit: false);

    protected override bool IsSound(T value) => _isFlags || Enum.IsDefined(value);
}

internal sealed class TruthForm : NetForm<bool>
{
    public override void Travel(NetSerializer fields, ref bool value)
    {
        // Writing sends this number, reading replaces it. A 2 is read as true but marked as odd.
        var number = value ? (byte)1 : (byte)0;
        fields.Value(ref number);
        value = number != 0;
        if (number > 1)
            fields.MarkOdd();
    }
}

internal sealed class RecordForm<T> : NetForm<T>
    where T : struct, INetRecord
{
    public override void Travel(NetSerializer fields, ref T value) => value.NetworkSerialize(fields);
}

internal sealed class TextForm : NetForm<string>
{
    /// <summary>
    /// Counted in bytes of UTF-8 and not in letters: 31 times "é" makes 62 bytes and is too long.
    /// </summary>
    private const int MostBytes = 61;

    public override void Travel(NetSerializer fields, ref string value)
    {
        if (fields.IsReading)
        {
            // A length over the limit is marked, but its bytes are still taken, so that the next
            // value is read from the right place.
            var length = fields.Read<byte>();
            if (length > MostBytes)
                fields.MarkOdd();
            value = Encoding.UTF8.GetString(fields.Take(length));
            return;
        }

        // A record that was never filled has null texts, and the end of one that is too long is lost.
        Span<byte> bytes = stackalloc byte[MostBytes];
        // Stops before a character that doesn't fit whole: after 60 plain letters an "é" is
        // dropped, and the count is 60.
        Utf8.FromUtf16(value ?? "", bytes, out _, out var count);
        fields.Value((byte)count);
        bytes[..count].CopyTo(fields.Take(count));
    }

    /// <summary>
    /// Null throws here too, from `GetByteCount`, though `Travel` writes it as an empty text.
    /// </summary>
    public override void Check(string value)
    {
        if (Encoding.UTF8.GetByteCount(value) > MostBytes)
            throw new ArgumentException($"A text may have {MostBytes} bytes, and this one has more: {value}");
    }
}
