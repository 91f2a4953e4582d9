using System.Text;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Data.Cloud;

/// <summary>The folder that plays the cloud: in the player's data, unless a setting points at a synchronised drive.</summary>
public sealed class CloudFolder(StorageRoots roots, StoredSettings settings) : ICloudPlace
{
    public const string Setting = "CloudSave.Folder";
    public const string DefaultName = "EditorCloudSave";

    private const string DefaultAccount = "editor";

    private readonly string _chosen = settings.GetString(Setting);

    public bool IsChosen => _chosen != "";

    /// <summary>Each folder is an account of its own, or what was agreed with one would let another's progress in unasked.</summary>
    public string Account => IsChosen ? $"{DefaultAccount}-{SnapshotCodec.Hash(Encoding.UTF8.GetBytes(_chosen))[..8]}" : DefaultAccount;

    public string TextTerm => "CLOUD_TEXT";

    public string HintTerm => IsChosen ? "CLOUD_FOLDER_SHARED" : "CLOUD_FOLDER_OWN";

    public IReadOnlyList<object> HintValues => [];

    public string Location => Path.Combine(roots.DataFolder, IsChosen ? _chosen : DefaultName);

    // The hint tells how to take all of the player's data along, which is the folder above.
    string ICloudPlace.Location => IsChosen ? Location : Path.GetDirectoryName(Location)!;

    public string this[string fileName] => Path.Combine(Location, fileName);
}
