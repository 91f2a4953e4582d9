using System.Text.Json.Nodes;
using Gloamvale.Game.Core.Web;

namespace Gloamvale.Tests;

/// <summary>Other records than the game's own, for the <c>prepare</c> of a <see cref="TestGame"/>.</summary>
public static class RecordTesting
{
    /// <summary>The built-in record with some values changed.</summary>
    public static void ChangeRecord(this Runtime runtime, string name, Action<JsonNode> change)
    {
        var key = $"RemoteConfigs/{name}";
        var record = JsonNode.Parse(runtime.Content.Require<string>(key))!;
        change(record);
        runtime.Content.Add(key, () => record.ToJsonString());
    }

    /// <param name="runtime">Reads the records at its start, and whenever it looks for new ones.</param>
    /// <param name="document">An object with a member for each remote record.</param>
    public static void SetRemoteRecords(this Runtime runtime, string document)
    {
        var file = Path.Combine(runtime.DataFolder, "remote.json");
        File.WriteAllText(file, document);
        runtime.Settings.SetString(ServiceAddresses.RemoteConfigsKey, file);
    }
}
