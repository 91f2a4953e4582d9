using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Gloamvale.Engine.Storage;

/// <summary>Records as JSON: public fields in declared order, the same bytes on every run. Misfits throw a JsonException.</summary>
public static class Json
{
    private static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        AllowTrailingCommas = true,
        AllowOutOfOrderMetadataProperties = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new EnumConverterFactory() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { UseFields, UseKinds } },
    };

    public static string Write<T>(T record) => JsonSerializer.Serialize(record, Options);

    public static byte[] WriteBytes<T>(T record) => JsonSerializer.SerializeToUtf8Bytes(record, Options);

    public static T Read<T>(string json) => (T)Read(json, typeof(T));

    public static T Read<T>(ReadOnlySpan<byte> utf8) => (T)Read(utf8, typeof(T));

    public static object Read(string json, Type type) => Read(Encoding.UTF8.GetBytes(json), type);

    /// <summary>For a stored record: a text with none of its fields, such as another record's, is refused too.</summary>
    public static T ReadStored<T>(string json) => (T)ReadStored(json, typeof(T));

    /// <inheritdoc cref="ReadStored{T}"/>
    public static object ReadStored(string json, Type type)
    {
        var record = Read(json, type);
        var fields = Options.GetTypeInfo(type).Properties;
        if (fields.Count == 0)
            return record;

        var members = Read<JsonElement>(json);
        return fields.Any(field => members.TryGetProperty(field.Name, out _))
            ? record
            : throw new JsonException($"The text holds no field of {type.Name}.");
    }

    /// <summary>A deep copy: what would be read back after storing the record.</summary>
    public static T Clone<T>(T record) => Read<T>(WriteBytes(record));

    /// <summary>Null when the type, and all that it may hold, can be stored.</summary>
    public static string? WhyNotStorable(Type type)
    {
        try
        {
            Options.MakeReadOnly();
            Options.GetTypeInfo(type);
            return null;
        }
        catch (Exception error) when (error is InvalidOperationException or NotSupportedException)
        {
            return error.Message;
        }
    }

    private static object Read(ReadOnlySpan<byte> utf8, Type type)
    {
        try
        {
            return JsonSerializer.Deserialize(utf8, type, Options) ?? throw new JsonException("The text holds null in place of a record.");
        }
        catch (NotSupportedException error)
        {
            // What the serialiser throws for a value of an interface type that names no kind.
            throw new JsonException(error.Message, error);
        }
    }

    private static void UseFields(JsonTypeInfo info)
    {
        if (info.Kind != JsonTypeInfoKind.Object)
            return;

        // A type without public fields (a positional record, a key-value pair) is stored by its properties.
        var fields = Records.PublicFields(info.Type);
        RefuseLostProperties(info.Type, isStoredByFields: fields.Length > 0);
        if (fields.Length == 0)
            return;

        var members = info.Properties.ToDictionary(member => member.AttributeProvider is MemberInfo m ? m.Name : member.Name);
        info.Properties.Clear();
        foreach (var field in fields)
        {
            var member = members[field.Name];
            member.Set ??= field.SetValue;
            if (info.Type.Namespace == typeof(Vector3).Namespace)
                member.Name = field.Name.ToLowerInvariant();
            info.Properties.Add(member);
        }

        if (!info.Type.IsAbstract)
            info.CreateObject ??= () => RuntimeHelpers.GetUninitializedObject(info.Type);
    }

    private static void RefuseLostProperties(Type type, bool isStoredByFields)
    {
        foreach (var property in type.GetProperties(BindingFlags.Public | BindingFlags.Instance))
        {
            var holdsValue = property.DeclaringType!
                .GetField($"<{property.Name}>k__BackingField", BindingFlags.NonPublic | BindingFlags.Instance) is not null;
            if (holdsValue && !property.IsDefined(typeof(JsonIgnoreAttribute)) && (isStoredByFields || !CanBeRead(property)))
                throw new InvalidOperationException($"{type.Name}.{property.Name} would be lost: make it a field, or mark it JsonIgnore.");
        }

        bool CanBeRead(PropertyInfo property) => property.SetMethod is { IsPublic: true } || type.GetConstructors()
            .SelectMany(constructor => constructor.GetParameters())
            .Any(parameter => property.Name.Equals(parameter.Name, StringComparison.OrdinalIgnoreCase));
    }

    private static void UseKinds(JsonTypeInfo info)
    {
        if (info.Type.GetCustomAttribute<JsonKindsAttribute>() is not { } attribute)
            return;

        info.PolymorphismOptions = new JsonPolymorphismOptions { TypeDiscriminatorPropertyName = "$kind" };
        foreach (var kind in attribute.Kinds)
            info.PolymorphismOptions.DerivedTypes.Add(new JsonDerivedType(kind, kind.Name));
    }
}
