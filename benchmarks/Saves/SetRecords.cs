using System.Text.Json.Nodes;

namespace Gloamvale.Benchmarks.Saves;

/// <summary>Remote records that are the game's own but for some values.</summary>
public static class SetRecords
{
    /// <returns>The file that has them, in the folder.</returns>
    public static string In(string folder, params (string Record, string Key, JsonNode Value)[] values)
    {
        var records = new JsonObject();
        foreach (var (record, key, value) in values)
            (records[record] ??= JsonNode.Parse(File.ReadAllText(Path.Combine(ContentFolder.Find()!, "RemoteConfigs", record + ".json"))))![key] = value;
        var file = Path.Combine(Directory.CreateDirectory(folder).FullName, "records.json");
        File.WriteAllText(file, records.ToJsonString());
        return file;
    }
}
