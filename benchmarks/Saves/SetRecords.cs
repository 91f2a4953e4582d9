using System.Text.Json.Nodes;

namespace Gloamvale.Benchmarks.Saves;

/// <summary>Remote records that are the game's own but for some values.</summary>
internal static class SetRecords
{
    /// <returns>The file, beside the folder.</returns>
    public static string Beside(string folder, params (string Record, string Key, JsonNode Value)[] values)
    {
        var records = new JsonObject();
        foreach (var (record, key, value) in values)
            (records[record] ??= JsonNode.Parse(File.ReadAllText(Path.Combine(ContentFolder.Find()!, "RemoteConfigs", record + ".json"))))![key] = value;
        var file = Path.GetFullPath(folder) + "-records.json";
        File.WriteAllText(file, records.ToJsonString());
        return file;
    }
}
