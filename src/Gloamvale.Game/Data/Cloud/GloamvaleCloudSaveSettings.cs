using Gloamvale.Game.Configs;
using IConfigHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Data.Cloud;

public interface ICloudSaveSettings
{
    bool Enabled { get; }

    float UploadMinIntervalSeconds { get; }
}

public sealed class GloamvaleCloudSaveSettings(IConfigHolder configHolder) : ICloudSaveSettings
{
    private const float DefaultUploadMinIntervalSeconds = 60;

    public bool Enabled => Config.enabled;

    public float UploadMinIntervalSeconds => Config.uploadMinIntervalSec is > 0 and var seconds ? seconds : DefaultUploadMinIntervalSeconds;

    private CloudSaveConfig Config => configHolder.Get(out CommonConfig common) ? common.cloudSave : default;
}
