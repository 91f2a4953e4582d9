using System.Text.Json;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Data.Cloud;

public interface ICloudSyncStateStore
{
    bool IsReadable { get; }

    bool IsOptedOut { get; set; }

    /// <summary>The <see cref="ProgressFingerprint"/> of a game in which nothing has been done.</summary>
    string? NewGame { get; set; }

    /// <summary>The progress that was last seen on this device, and when it was saved.</summary>
    DatedProgress LastSeen { get; set; }

    CloudSyncState Load(string? playerId);

    void Save(string? playerId, CloudSyncState state);

    void Delete(string? playerId);
}

/// <summary>In the stored settings, which a restore leaves alone.</summary>
public sealed class PlayerPrefsCloudSyncStateStore(StoredSettings settings, DeviceId device) : ICloudSyncStateStore
{
    private const string StateKey = "CloudSave.SyncState.";
    private const string OptedOutKey = "CloudSave.OptedOut";
    private const string NewGameKey = "CloudSave.NewGame";
    private const string LastSeenKey = "CloudSave.LastSeen";

    public bool IsReadable => !settings.IsUnreadable;

    public bool IsOptedOut
    {
        get => settings.GetInt(OptedOutKey) == 1;
        set
        {
            settings.SetInt(OptedOutKey, value ? 1 : 0);
            settings.Flush();
        }
    }

    public string? NewGame
    {
        get => settings.Has(NewGameKey) ? settings.GetString(NewGameKey) : null;
        set => settings.SetString(NewGameKey, value ?? "");
    }

    public DatedProgress LastSeen
    {
        get => Read<DatedProgress>(LastSeenKey);
        set => settings.SetString(LastSeenKey, Json.Write(value));
    }

    public CloudSyncState Load(string? playerId)
    {
        // A device that has never synced asks the player, which is the safe side.
        var state = Read<CloudSyncState>(StateKey + playerId);
        return state.device is null || state.device == device.GetId() ? state : default;
    }

    public void Save(string? playerId, CloudSyncState state)
    {
        settings.SetString(StateKey + playerId, Json.Write(state with { device = device.GetId() }));
        settings.Flush();
    }

    public void Delete(string? playerId)
    {
        settings.Delete(StateKey + playerId);
        settings.Flush();
    }

    private T Read<T>(string key) where T : struct
    {
        try
        {
            return Json.Read<T>(settings.GetString(key, "{}"));
        }
        catch (JsonException)
        {
            return default;
        }
    }
}
