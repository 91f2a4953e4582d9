using System.Buffers;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Gloamvale.Engine.Storage;

/// <summary>Records as JSON: public fields in declared order, the same bytes on every run. Misfits throw a JsonException.</summary>
public static class Json
{
    private static readonly JsonWriterOptions Format = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private static readonly JsonDocumentOptions Tolerance =
        new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    public static string Write<T>(T record) => Encoding.UTF8.GetString(WriteBytes(record));

    /// <param name="leavesOut">By name and value: the fields that are not written, in whatever record they stand.</param>
    public static string Write<T>(T record, Func<string, object?, bool> leavesOut) =>
        Encoding.UTF8.GetString(WriteBytes(record, typeof(T), Format, leavesOut));

    /// <summary>On lines of its own for each member, for people.</summary>
    public static string WriteIndented<T>(T record) =>
        Encoding.UTF8.GetString(WriteBytes(record, typeof(T), Format with { Indented = true }));

    public static byte[] WriteBytes<T>(T record) => WriteBytes(record, typeof(T));

    /// <param name="type">The one under which it will be read.</param>
    public static byte[] WriteBytes(object? record, Type type) => WriteBytes(record, type, Format);

    public static T Read<T>(string json) => (T)Read(json, typeof(T));

    public static T Read<T>(ReadOnlySpan<byte> utf8) => (T)Read(utf8.ToArray(), typeof(T));

    public static object Read(string json, Type type) => Read(Encoding.UTF8.GetBytes(json), type);

    /// <summary>For a stored record: a text with none of its fields, such as another record's, is refused too.</summary>
    public static T ReadStored<T>(string json) => (T)ReadStored(json, typeof(T));

    /// <inheritdoc cref="ReadStored{T}"/>
    public static object ReadStored(string json, Type type)
    {
        var record = Read(json, type);
        if (JsonTypes.ElementOf(type) is not null || JsonTypes.IsMap(type) || RecordShape.Of(type).Members is not { Count: > 0 } fields)
            return record;

        using var members = JsonDocument.Parse(json, Tolerance);
        return fields.Any(field => members.RootElement.TryGetProperty(field.Name, out _))
            ? record
            : throw new JsonException($"The text holds no field of {type.Name}.");
    }

    /// <summary>A deep copy: what would be read back after storing the record.</summary>
    public static T Clone<T>(T record) where T : notnull => (T)Clone(record, typeof(T));

    /// <inheritdoc cref="Clone{T}"/>
    public static object Clone(object record, Type type) => Read(WriteBytes(record, type), type);

    /// <summary>Null when the type, and all that it may hold, can be stored.</summary>
    public static string? WhyNotStorable(Type type)
    {
        try
        {
            Visit(type, []);
            return null;
        }
        catch (InvalidOperationException error)
        {
            return error.Message;
        }
    }

    private static byte[] WriteBytes(object? record, Type type, JsonWriterOptions format, Func<string, object?, bool>? leavesOut = null)
    {
        var bytes = new ArrayBufferWriter<byte>();
        using (var json = new Utf8JsonWriter(bytes, format))
            new JsonWriting(json, leavesOut).Write(record, type);
        return bytes.WrittenSpan.ToArray();
    }

    private static object Read(ReadOnlyMemory<byte> utf8, Type type)
    {
        using var json = JsonDocument.Parse(utf8, Tolerance);
        return JsonReading.Read(json.RootElement, type) ?? throw new JsonException("The text holds null in place of a record.");
    }

    private static void Visit(Type type, HashSet<Type> known)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsEnum || Type.GetTypeCode(type) != TypeCode.Object
            || type == typeof(JsonElement) || type == typeof(object) || !known.Add(type))
            return;

        if (JsonTypes.ElementOf(type) is { } element)
            Visit(element, known);
        else if (JsonTypes.IsSet(type) || JsonTypes.IsMap(type))
            Array.ForEach(type.GenericTypeArguments, each => Visit(each, known));
        else if (type.GetCustomAttributes(typeof(JsonKindsAttribute), inherit: false) is [JsonKindsAttribute kinds])
            kinds.Kinds.ToList().ForEach(kind => Visit(kind, known));
        else if (type.IsAbstract)
            throw new InvalidOperationException($"{type.Name} has no kinds that could be read back.");
        else
            RecordShape.Of(type).Members.ToList().ForEach(member => Visit(member.Type, known));
    }
}
