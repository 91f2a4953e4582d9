/*
 * Writes a value to a Utf8JsonWriter by its runtime type, calling itself for entries and fields.
 * The declared type travels along only for WriteRecord, which names the kind where that type lists
 * its kinds. The forms must stay in step with JsonReading, which reads them back.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text.Json;

namespace Gloamvale.Engine.Storage;

/// <summary>Writes any record by reflection, as <see cref="JsonReading"/> reads it.</summary>
internal readonly struct JsonWriting(Utf8JsonWriter json, Func<string, object?, bool>? leavesOut)
{
    /// <param name="type">The declared one, which decides whether the value's kind is named.</param>
    public void Write(object? value, Type type)
    {
        // The order of cases matters: strings, byte arrays and maps are enumerable too, and would
        // become lists if that case came first.
        switch (value)
        {
            case null: json.WriteNullValue(); break;
            case string text: json.WriteStringValue(text); break;
            case bool truth: json.WriteBooleanValue(truth); break;

            // Renaming a value breaks no save.
            case Enum name: json.WriteNumberValue(Convert.ToInt64(name, CultureInfo.InvariantCulture)); break;
            case int number: json.WriteNumberValue(number); break;
            case long number: json.WriteNumberValue(number); break;
            // The writer throws on NaN and infinities, so they go out as strings before the plain
            // number case.
            case float number when !float.IsFinite(number): json.WriteStringValue(NameOf(number)); break;
            case float number: json.WriteNumberValue(number); break;
            case double number when !double.IsFinite(number): json.WriteStringValue(NameOf(number)); break;
            case double number: json.WriteNumberValue(number); break;
            case decimal number: json.WriteNumberValue(number); break;
            case uint number: json.WriteNumberValue(number); break;
            case ulong number: json.WriteNumberValue(number); break;
            case byte or sbyte or short or ushort: json.WriteNumberValue(Convert.ToInt32(value, CultureInfo.InvariantCulture)); break;
            case char single: json.WriteStringValue($"{single}"); break;
            case DateTime time: json.WriteStringValue(time); break;
            case JsonElement element: element.WriteTo(json); break;
            case byte[] bytes: json.WriteBase64StringValue(bytes); break;
            case IDictionary map: WriteMap(map); break;
            case IEnumerable list: WriteList(list); break;
            default: WriteRecord(value, type); break;
        }
    }

    private void WriteMap(IDictionary map)
    {
        // Taken from the map itself, so values of a base type with kinds still get their kind
        // named.
        var type = map.GetType().GenericTypeArguments[1];
        json.WriteStartObject();
        foreach (DictionaryEntry entry in map)
        {
            // Enumeration keys are numbers like enumeration values; others are written without
            // regard to the machine's culture, as ReadKey expects.
            json.WritePropertyName(entry.Key is Enum name
                ? name.ToString("D")
                : Convert.ToString(entry.Key, CultureInfo.InvariantCulture)!);
            Write(entry.Value, type);
        }
        json.WriteEndObject();
    }

    private void WriteList(IEnumerable list)
    {
        // A set has no ElementOf, so its type argument is used instead. A list without either has
        // its entries written as object, and so without kinds.
        var type = JsonTypes.ElementOf(list.GetType()) ?? list.GetType().GenericTypeArguments.FirstOrDefault(typeof(object));
        json.WriteStartArray();
        foreach (var entry in list)
            Write(entry, type);
        json.WriteEndArray();
    }

    private void WriteRecord(object record, Type type)
    {
        json.WriteStartObject();
        if (type.GetCustomAttribute<JsonKindsAttribute>(inherit: false) is { } known)
        {
            // Refused when writing, since KindOf could not find the type when reading.
            if (!known.Kinds.Contains(record.GetType()))
                throw new JsonException($"{record.GetType().Name} is no kind of {type.Name}.");
            json.WriteString(JsonReading.Kind, record.GetType().Name);
        }

        // Fields come from the runtime type, so those that a kind adds to its base are written as
        // well.
        foreach (var member in RecordShape.Of(record.GetType()).Members)
        {
            var value = member.Get(record);
            // A field left out has no name in the text either, and ReadRecord passes over it. The
            // same test goes down into nested records.
            if (leavesOut?.Invoke(member.Name, value) == true)
                continue;

            json.WritePropertyName(member.Name);
            Write(value, member.Type);
        }
        json.WriteEndObject();
    }

    /// <summary>
    /// Called only for values that are not finite, so what is neither NaN nor above zero is
    /// negative infinity.
    /// </summary>
    private static string NameOf(double number) => double.IsNaN(number) ? "NaN" : number > 0 ? "Infinity" : "-Infinity";
}
