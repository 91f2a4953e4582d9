using System.Text.Json;
using System.Text.Json.Nodes;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Configs;

public static class JsonOverlay
{
    private static readonly JsonDocumentOptions Lenient = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    /// <summary>A copy of the record in which exactly the fields that the text names are replaced, at any depth. Arrays go whole.</summary>
    public static T Apply<T>(T record, string json)
    {
        var merged = JsonNode.Parse(Json.Write(record))!.AsObject();
        Merge(merged, JsonNode.Parse(json, documentOptions: Lenient) as JsonObject ?? throw new JsonException("An overlay is an object."));
        return Json.Read<T>(merged.ToJsonString());
    }

    private static void Merge(JsonObject target, JsonObject changes)
    {
        foreach (var (name, value) in changes)
        {
            if (value is JsonObject nestedChanges && target[name] is JsonObject nested)
                Merge(nested, nestedChanges);
            else
                target[name] = value?.DeepClone();
        }
    }
}
