using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Files;

public enum RoleType
{
    Player = 0,
    Blogger = 1,
}

/// <summary>The configured special devices. A device only claims its id, so the role must grant nothing that matters.</summary>
public sealed class DeviceIdHolder(DeviceId device, StoredSettings settings)
{
    private const string CacheKey = "idsBloggers";

    private IReadOnlyList<string> _ids = [];

    /// <summary>Whether this device has only just been put on the list.</summary>
    public bool IsFirstEntrance { get; private set; }

    public void SetDeviceIds(IReadOnlyList<string>? ids)
    {
        _ids = ids ?? [];
        var id = device.GetId();
        IsFirstEntrance = _ids.Contains(id) && !settings.GetString(CacheKey).Split(',').Contains(id);
        if (ids is not null)
            settings.SetString(CacheKey, string.Join(',', ids));
    }

    public RoleType GetRoleById(string deviceId) => _ids.Contains(deviceId) ? RoleType.Blogger : RoleType.Player;
}
