using System.Text.Json.Nodes;

namespace Gloamvale.Benchmarks.Saves;

/// <summary>Makes remote records that differ from the game's own in some values.</summary>
public static class SetRecords
{
    /// <returns>The path of their file.</returns>
    public static string In(string folder, params (string Record, string Key, JsonNode Value)[] values)
    {
        var records = new JsonObject();
        foreach (var (record, key, value) in values)
            (records[record] ??=
                JsonNode.Parse(File.ReadAllText(Path.Combine(ContentFolder.Find()!, "RemoteConfigs", record + ".json"))))![key] = value;
        var file = Path.Combine(Directory.CreateDirectory(folder).FullName, "records.json");
        File.WriteAllText(file, records.ToJsonString());
        return file;
    }
}
