using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Gloamvale.Engine.Models;

/// <summary>The custom properties that an artist gave a node, a material or a clip.</summary>
public readonly struct Extras(JsonNode? json)
{
    /// <summary>The value as it stands in the file, for lists and tables.</summary>
    public JsonNode? this[string name] => (json as JsonObject)?[name];

    public bool Has(string name) => this[name] is not null;

    public string? Text(string name) => this[name]?.ToString();

    /// <summary>True and false count as 1 and 0.</summary>
    public float Number(string name, float fallback = 0) => ToNumber(this[name]) ?? fallback;

    public bool Flag(string name, bool fallback = false) => Number(name, fallback ? 1 : 0) != 0;

    /// <summary>Reads "#rrggbb" or a list of three linear numbers.</summary>
    public Color Color(string name, Color fallback) => this[name] switch
    {
        JsonArray { Count: >= 3 } list =>
            Gamma.ToColor(new Vector4(ToNumber(list[0]) ?? 0, ToNumber(list[1]) ?? 0, ToNumber(list[2]) ?? 0, 1)),
        JsonValue text when Core.Color.TryParse(text.ToString(), out var color) => color,
        _ => fallback,
    };

    private static float? ToNumber(JsonNode? value) => value?.GetValueKind() switch
    {
        JsonValueKind.True => 1,
        JsonValueKind.False => 0,
        _ => float.TryParse(value?.ToString(), CultureInfo.InvariantCulture, out var number) ? number : null,
    };
}
