namespace Gloamvale.Game.Configs;

/// <summary>
/// The game's records, read once in a run. Read a property when <see cref="IsInit"/> is true; before that, wait for the record's event.
/// A record that could not be read stays empty and is not announced.
/// </summary>
public interface IConfigHolder
{
    bool IsInit { get; }

    AdsConfig AdsConfig { get; }
    CommonConfig CommonConfig { get; }
    DeviceRequirementsConfig DeviceRequirementsConfig { get; }
    DifficultySettings DifficultySettingsGhost { get; }
    DifficultySettings DifficultySettingsHard { get; }
    DifficultySettings DifficultySettingsInsane { get; }
    DifficultySettings DifficultySettingsNormal { get; }
    ItemsConfig ItemsConfig { get; }
    ProductCatalogConcreteV2 ProductCatalogConcreteV2 { get; }
    ProductCatalog? ProductCatalog { get; }
    VexelTvSettings VexelTvSettings { get; }
    SkinboxConfig SkinboxConfig { get; }
    SlotsConfig SlotsConfig { get; }
    VersionConfig VersionConfig { get; }
    QuestsConfigs QuestsConfigs { get; }
    HouseSkinCatalogConfig HouseSkinCatalogConfig { get; }
    AbConfig AbConfig { get; }
    MinigamesConfig MiniGamesConfig { get; }
    NotificationsConfig NotificationsConfig { get; }

    event Action<AdsConfig>? AdsConfigEvent;
    event Action<CommonConfig>? CommonConfigEvent;
    event Action<DeviceRequirementsConfig>? DeviceRequirmentsConfigEvent;
    event Action<DifficultySettings>? DifficultySettingsGhostEvent;
    event Action<DifficultySettings>? DifficultySettingsHardEvent;
    event Action<DifficultySettings>? DifficultySettingsInsaneEvent;
    event Action<DifficultySettings>? DifficultySettingsNormalEvent;
    event Action<ItemsConfig>? ItemsConfigEvent;
    event Action<ProductCatalogConcreteV2>? ProductCatalogConcreteEvent;
    event Action<ProductCatalog>? ProductCatalogEvent;
    event Action<VexelTvSettings>? VexelTvSettingsEvent;
    event Action<SkinboxConfig>? SkinboxConfigEvent;
    event Action<SlotsConfig>? SlotsConfigEvent;

    /// <summary>Raised only when a newer version than the running one is published.</summary>
    event Action<VersionConfig>? VersionDataEvent;

    event Action<QuestsConfigs>? QuestsConfigsEvent;
    event Action<HouseSkinCatalogConfig>? HouseSkinCatalogConfigEvent;
    event Action<AbConfig>? AbConfigEvent;
    event Action<MinigamesConfig>? MiniGamesConfigEvent;
    event Action<NotificationsConfig>? NotificationsConfigEvent;
}
