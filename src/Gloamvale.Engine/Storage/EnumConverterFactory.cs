/*
 * Converts enumerations for System.Text.Json, with one closed Converter made by reflection for
 * each enumeration type. Values and property names are both written as numbers, and both are read
 * back from either a number or a name.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Gloamvale.Engine.Storage;

/// <summary>Writes enumerations as numbers, so that renaming a value breaks no save; reads names too, for files written by hand.</summary>
internal sealed class EnumConverterFactory : JsonConverterFactory
{
    public override bool CanConvert(Type typeToConvert) => typeToConvert.IsEnum;

    public override JsonConverter? CreateConverter(Type typeToConvert, JsonSerializerOptions options) =>
        (JsonConverter?)Activator.CreateInstance(typeof(Converter<>).MakeGenericType(typeToConvert));

    private sealed class Converter<T> : JsonConverter<T> where T : struct, Enum
    {
        /// <summary>
        /// Enum.ToObject doesn't ask whether the number has a name, so a value without one is kept
        /// as it is.
        /// </summary>
        public override T Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.Number ? (T)Enum.ToObject(typeof(T), reader.GetInt64()) : Parse(reader.GetString());

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WriteNumberValue(Convert.ToInt64(value, CultureInfo.InvariantCulture));

        public override T ReadAsPropertyName(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            Parse(reader.GetString());

        public override void WriteAsPropertyName(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WritePropertyName(value.ToString("D"));

        /// <summary>
        /// TryParse also takes digits in a string, which is how the property names written with "D"
        /// come back: "2" gives the value 2.
        /// </summary>
        private static T Parse(string? name) =>
            Enum.TryParse<T>(name, ignoreCase: true, out var value)
                ? value
                : throw new JsonException($"\"{name}\" is no {typeof(T).Name}.");
    }
}
