using System.Text.RegularExpressions;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Data.Cloud;

/// <summary>The whole save folder, decrypted, so that another device can take it over.</summary>
public struct SaveSnapshot
{
    public int schemaVersion;
    public SaveSnapshotFile[]? files;
}

public partial struct SaveSnapshotFile
{
    public string? path; // Below the save folder, with "/" between the segments.
    public string? json;

    /// <summary>The path without slot and extension, which all versions of one record share.</summary>
    public readonly string Record => VersionAndExtension().Replace(path ?? "", "");

    public readonly string TypeName => Record.Split('/')[^1].Split('_')[0];

    /// <summary>The version before, of a record without slots.</summary>
    public readonly bool IsBackup => path?.EndsWith(".last.data", StringComparison.Ordinal) == true;

    /// <summary>Null when the game would take the file for damaged.</summary>
    public readonly object? TryRead(Type type)
    {
        try
        {
            var record = Json.ReadStored(json ?? "", type);
            (record as IValidated)?.Validate();
            return record;
        }
        catch (Exception)
        {
            return null;
        }
    }

    // A variant's name has an underscore and may end in a digit of its own, as in "_Level2"; that is no slot.
    [GeneratedRegex(@"((?<!_[^/]*)\d|\.last)?\.data$")]
    private static partial Regex VersionAndExtension();
}
