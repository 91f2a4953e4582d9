/*
 * Turns a parsed JSON element into an object of a given type. Read settles nulls, enumerations and
 * simple values itself and passes the rest to ReadMany, which tells lists, sets, maps and records
 * apart. These call Read again for their entries, so the declared type guides each level down.
 * Records get their fields from RecordShape, and KindOf first picks the concrete type where the
 * declared one lists its kinds. Text that doesn't fit ends in a JsonException, which only a list
 * that spares the rest catches.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text.Json;

namespace Gloamvale.Engine.Storage;

/// <summary>
/// Makes any record from its JSON by reflection: a serialiser's own code for each record would be compiled at every start.
/// </summary>
internal static class JsonReading
{
    /// <summary>
    /// JsonWriting writes the same name, so changing it makes stored records with kinds unreadable.
    /// </summary>
    public const string Kind = "$kind";

    public static object? Read(JsonElement json, Type type)
    {
        // Cloned because Json disposes the document after reading, and the element would die with
        // it. This stands before the null check, so a JSON null arrives here as an element and not
        // as null.
        if (type == typeof(JsonElement) || type == typeof(object))
            return json.Clone();
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return json.ValueKind == JsonValueKind.Null ? null : Read(json, inner);
        if (json.ValueKind == JsonValueKind.Null)
            return type.IsValueType ? throw Misfit(json, type) : null;
        // Must come before the switch, since the type code of an enumeration is that of its
        // underlying number.
        if (type.IsEnum)
            return json.ValueKind == JsonValueKind.Number ? Enum.ToObject(type, Number<long>(json)) : Named(type, Text(json, type));

        return Type.GetTypeCode(type) switch
        {
            TypeCode.Boolean => json.ValueKind is JsonValueKind.True or JsonValueKind.False ? json.GetBoolean() : throw Misfit(json, type),
            TypeCode.String => Text(json, type),
            TypeCode.Int32 => Number<int>(json),
            TypeCode.Int64 => Number<long>(json),
            TypeCode.Single => (float)Real(json, type),
            TypeCode.Double => Real(json, type),
            TypeCode.Byte => Number<byte>(json),
            TypeCode.SByte => Number<sbyte>(json),
            TypeCode.Int16 => Number<short>(json),
            TypeCode.UInt16 => Number<ushort>(json),
            TypeCode.UInt32 => Number<uint>(json),
            TypeCode.UInt64 => Number<ulong>(json),
            TypeCode.Decimal => Number<decimal>(json),
            TypeCode.Char => Text(json, type) is [var single] ? single : throw Misfit(json, type),
            TypeCode.DateTime =>
                json.ValueKind == JsonValueKind.String && json.TryGetDateTime(out var time) ? time : throw Misfit(json, type),
            _ => ReadMany(json, type),
        };
    }

    private static object ReadMany(JsonElement json, Type type)
    {
        // Bytes are stored as one base64 string, so they must be caught before ElementOf takes
        // them for an array of numbers.
        if (type == typeof(byte[]))
            return json.ValueKind == JsonValueKind.String && json.TryGetBytesFromBase64(out var bytes) ? bytes : throw Misfit(json, type);
        if (JsonTypes.ElementOf(type) is { } element)
            return ReadList(json, type, element, sparesTheRest: false);
        // The set's constructor takes the array, and equal entries fall together.
        if (JsonTypes.IsSet(type))
            return Activator.CreateInstance(type, ReadList(json, type, type.GenericTypeArguments[0], sparesTheRest: false))!;
        if (json.ValueKind != JsonValueKind.Object)
            throw Misfit(json, type);
        return JsonTypes.IsMap(type) ? ReadMap(json, type) : ReadRecord(json, KindOf(json, type));
    }

    /// <summary>
    /// Entries keep their index even when one is spared: [1, "x", 3] read as int[] gives 1, 0, 3.
    /// Without sparesTheRest the same text throws.
    /// </summary>
    private static object ReadList(JsonElement json, Type type, Type element, bool sparesTheRest)
    {
        if (json.ValueKind != JsonValueKind.Array)
            throw Misfit(json, type);

        var array = Array.CreateInstance(element, json.GetArrayLength());
        foreach (var (index, entry) in json.EnumerateArray().Index())
        {
            try
            {
                array.SetValue(Read(entry, element), index);
            }
            catch (JsonException) when (sparesTheRest)
            {
                // It stays empty.
            }
        }
        // A field declared as an interface, such as IReadOnlyList, gets a List. For a set, the
        // plain array goes back to ReadMany.
        return type.IsSZArray || JsonTypes.IsSet(type) ? array : Activator.CreateInstance(typeof(List<>).MakeGenericType(element), array)!;
    }

    private static object ReadMap(JsonElement json, Type type)
    {
        var (key, value) = (type.GenericTypeArguments[0], type.GenericTypeArguments[1]);
        var map = (IDictionary)Activator.CreateInstance(typeof(Dictionary<,>).MakeGenericType(key, value))!;
        // Set through the indexer, so of two equal keys the last one wins instead of throwing.
        foreach (var entry in json.EnumerateObject())
            map[ReadKey(entry.Name, key)] = Read(entry.Value, value);
        return map;
    }

    private static object ReadKey(string name, Type type)
    {
        if (type == typeof(string))
            return name;
        if (type.IsEnum)
            return Named(type, name);
        // Conversion errors become JsonExceptions, the one type that sparing lists and
        // SoundLibrary catch.
        try
        {
            return Convert.ChangeType(name, type, CultureInfo.InvariantCulture);
        }
        catch (Exception error) when (error is FormatException or OverflowException or InvalidCastException)
        {
            throw new JsonException($"\"{name}\" is no {type.Name}.", error);
        }
    }

    private static object ReadRecord(JsonElement json, Type type)
    {
        var shape = RecordShape.Of(type);
        Dictionary<RecordShape.Member, object?> values = [];
        foreach (var member in shape.Members)
        {
            // A missing field gets no entry in values, unlike one that holds null, so Create can
            // tell the two apart.
            if (!json.TryGetProperty(member.Name, out var value))
                continue;
            // A member that spares the rest must be an array or list type, or ElementOf gives
            // null. Null or any other JSON in its place goes through Read as usual.
            values[member] = member.SparesTheRest && value.ValueKind == JsonValueKind.Array
                ? ReadList(value, member.Type, JsonTypes.ElementOf(member.Type)!, sparesTheRest: true)
                : Read(value, member.Type);
        }
        return shape.Create(values);
    }

    /// <summary>Stored text names a kind only from the list of its declared type, so it can't make anything else.</summary>
    private static Type KindOf(JsonElement json, Type type)
    {
        if (type.GetCustomAttribute<JsonKindsAttribute>(inherit: false) is { } known)
        {
            // Kinds are matched by their bare type name, so renaming such a class cuts it off from
            // text already stored.
            return json.TryGetProperty(Kind, out var name) && known.Kinds.FirstOrDefault(kind => name.ValueEquals(kind.Name)) is { } kind
                ? kind
                : throw new JsonException($"The text names no kind of {type.Name}.");
        }
        return type.IsAbstract ? throw new JsonException($"{type.Name} has no kinds.") : type;
    }

    private static string Text(JsonElement json, Type type) =>
        json.ValueKind == JsonValueKind.String ? json.GetString()! : throw Misfit(json, type);

    /// <summary>
    /// The three strings match those of JsonWriting.NameOf, since JSON has no numerals for these
    /// values. A float is parsed as a float at once, so it isn't rounded twice.
    /// </summary>
    private static double Real(JsonElement json, Type type)
    {
        if (json.ValueKind == JsonValueKind.Number)
            return type == typeof(float) ? Number<float>(json) : Number<double>(json);
        return Text(json, type) switch
        {
            "NaN" => double.NaN,
            "Infinity" => double.PositiveInfinity,
            "-Infinity" => double.NegativeInfinity,
            _ => throw Misfit(json, type),
        };
    }

    /// <summary>
    /// Parses the raw text, so whole numbers may be written with an exponent or an empty fraction:
    /// 1e3 is 1000 as an int, while 1.5, or 300 as a byte, is a misfit.
    /// </summary>
    private static T Number<T>(JsonElement json) where T : INumber<T> =>
        json.ValueKind == JsonValueKind.Number
            && T.TryParse(json.GetRawText(), NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
                ? number
                : throw Misfit(json, typeof(T));

    /// <summary>
    /// Takes names in any case and digits too, as JsonWriting writes the enumeration keys of maps
    /// as numbers.
    /// </summary>
    private static object Named(Type type, string name) =>
        Enum.TryParse(type, name, ignoreCase: true, out var value) ? value : throw new JsonException($"\"{name}\" is no {type.Name}.");

    private static JsonException Misfit(JsonElement json, Type type) => new($"{Shortened(json.GetRawText())} is no {type.Name}.");

    /// <summary>
    /// Keeps a large misfit from filling the message: 61 characters become the first 60 and three
    /// dots.
    /// </summary>
    private static string Shortened(string text) => text.Length <= 60 ? text : text[..60] + "...";
}
