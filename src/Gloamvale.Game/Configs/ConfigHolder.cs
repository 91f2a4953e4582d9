/*
 * Fetches the game's settings from a remote holder and keeps them as typed records. The public
 * constructor starts ReadWhenReady, which waits for the remote holder, runs Read and then sets
 * IsInit. Read sends each record through Take, which checks it, stores it in its property and
 * raises its event. The order within Read matters for difficulty, since the other modes are laid
 * over the normal one. Rehearse makes the same pass over the built-in holder on a throwaway
 * instance.
 */
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using IRemoteHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Configs;

/// <summary>Reads every record once, as soon as the remote holder is ready. A record that fails affects no other.</summary>
public sealed class ConfigHolder : IConfigHolder
{
    private readonly IRemoteHolder _remote;
    private readonly Runtime _runtime;

    /// <summary>
    /// The reading is started but not awaited, so an object just built may still hold defaults.
    /// Wait for IsInit before relying on the properties.
    /// </summary>
    public ConfigHolder(Runtime runtime, IRemoteHolder remote, DeviceIdHolder deviceIds) : this(runtime, remote) =>
        ReadWhenReady(deviceIds).Forget(runtime.Log);

    /// <summary>
    /// Starts no reading, so Rehearse can call Read itself, without waiting and without any device
    /// ids.
    /// </summary>
    private ConfigHolder(Runtime runtime, IRemoteHolder remote) => (_runtime, _remote) = (runtime, remote);

    /// <summary>
    /// Raised during Read, and not repeated for late subscribers: whoever joins after IsInit has to
    /// look at the property instead.
    /// </summary>
    public event Action<AdsConfig>? AdsConfigEvent;
    public event Action<CommonConfig>? CommonConfigEvent;
    public event Action<DeviceRequirementsConfig>? DeviceRequirmentsConfigEvent;
    public event Action<DifficultySettings>? DifficultySettingsGhostEvent;
    public event Action<DifficultySettings>? DifficultySettingsHardEvent;
    public event Action<DifficultySettings>? DifficultySettingsInsaneEvent;
    public event Action<DifficultySettings>? DifficultySettingsNormalEvent;
    public event Action<ItemsConfig>? ItemsConfigEvent;
    public event Action<ProductCatalogConcreteV2>? ProductCatalogConcreteEvent;
    public event Action<ProductCatalog>? ProductCatalogEvent;
    public event Action<VexelTvSettings>? VexelTvSettingsEvent;
    public event Action<SkinboxConfig>? SkinboxConfigEvent;
    public event Action<SlotsConfig>? SlotsConfigEvent;
    public event Action<VersionConfig>? VersionDataEvent;
    public event Action<QuestsConfigs>? QuestsConfigsEvent;
    public event Action<HouseSkinCatalogConfig>? HouseSkinCatalogConfigEvent;
    public event Action<AbConfig>? AbConfigEvent;
    public event Action<MinigamesConfig>? MiniGamesConfigEvent;
    public event Action<NotificationsConfig>? NotificationsConfigEvent;

    /// <summary>
    /// Tells that the pass is over, not that every record was accepted: a refused one leaves its
    /// property at the default.
    /// </summary>
    public bool IsInit { get; private set; }

    public AdsConfig AdsConfig { get; private set; }
    public CommonConfig CommonConfig { get; private set; }
    public DeviceRequirementsConfig DeviceRequirementsConfig { get; private set; }
    public DifficultySettings DifficultySettingsGhost { get; private set; }
    public DifficultySettings DifficultySettingsHard { get; private set; }
    public DifficultySettings DifficultySettingsInsane { get; private set; }
    public DifficultySettings DifficultySettingsNormal { get; private set; }
    public ItemsConfig ItemsConfig { get; private set; }
    public ProductCatalogConcreteV2 ProductCatalogConcreteV2 { get; private set; }
    /// <summary>
    /// The one class among the records, hence null, not a zeroed struct, until a catalogue with
    /// valid products is taken.
    /// </summary>
    public ProductCatalog? ProductCatalog { get; private set; }
    public VexelTvSettings VexelTvSettings { get; private set; }
    public SkinboxConfig SkinboxConfig { get; private set; }
    public SlotsConfig SlotsConfig { get; private set; }
    public VersionConfig VersionConfig { get; private set; }
    public QuestsConfigs QuestsConfigs { get; private set; }
    public HouseSkinCatalogConfig HouseSkinCatalogConfig { get; private set; }
    public AbConfig AbConfig { get; private set; }
    public MinigamesConfig MiniGamesConfig { get; private set; }
    public NotificationsConfig NotificationsConfig { get; private set; }

    /// <summary>Reads the built-in records once: the first reading of each kind takes many times as long as the next.</summary>
    public static void Rehearse(Runtime runtime) => new ConfigHolder(runtime, new Core.Config.ConfigHolderBase(runtime)).Read();

    private async Task ReadWhenReady(DeviceIdHolder deviceIds)
    {
        await _runtime.Scheduler.Until(() => _remote.IsInit);
        Read();
        // Set only after Read, so whoever sees true finds the accepted records in place. The
        // device ids follow, as they come from CommonConfig.
        IsInit = true;
        deviceIds.SetDeviceIds(CommonConfig.bloggerDeviceIds);
    }

    private void Read()
    {
        Take(Typed<VexelTvSettings>, r => r.correctParseMarker, r => VexelTvSettings = r, VexelTvSettingsEvent);
        // Must precede the next three, which use DifficultySettingsNormal as their base. Read
        // later, it would leave them built on an empty record.
        TakeDifficulty(NormalDifficulty, r => DifficultySettingsNormal = r, DifficultySettingsNormalEvent);
        TakeDifficulty(() => OnNormal(nameof(DifficultySettingsHard)), r => DifficultySettingsHard = r, DifficultySettingsHardEvent);
        TakeDifficulty(() => OnNormal(nameof(DifficultySettingsInsane)), r => DifficultySettingsInsane = r, DifficultySettingsInsaneEvent);
        TakeDifficulty(() => OnNormal(nameof(DifficultySettingsGhost)), r => DifficultySettingsGhost = r, DifficultySettingsGhostEvent);
        Take(Typed<VersionConfig>, r => r.correctParseMarker, r => VersionConfig = r, AnnounceNewerVersion);
        Take(Typed<CommonConfig>, r => r.correctParseMarker, r => CommonConfig = r, CommonConfigEvent);
        Take(Typed<DeviceRequirementsConfig>, r => r.correctParseMarker, r => DeviceRequirementsConfig = r, DeviceRequirmentsConfigEvent);
        // The marker alone is not enough: a belt with a count of 0 also sends TakeVital to the
        // built-in record.
        TakeVital(r => r.correctParseMarker && r.GetConfByType(InventoryType.Belt).count > 0, r => SlotsConfig = r, SlotsConfigEvent);
        // The pattern needs at least one item, so both a null and an empty array are refused.
        TakeVital(r => r.correctParseMarker && r.items is [_, ..], r => ItemsConfig = r, ItemsConfigEvent);
        Take(StoreCatalog, r => r.HasValidProducts, r => ProductCatalog = r, ProductCatalogEvent);
        Take(Typed<ProductCatalogConcreteV2>, r => r.correctParseMarker, r => ProductCatalogConcreteV2 = r, ProductCatalogConcreteEvent);
        Take(Typed<AdsConfig>, r => r.correctParseMarker, r => AdsConfig = r, AdsConfigEvent);
        Take(Typed<SkinboxConfig>, r => r.correctParseMarker, r => SkinboxConfig = r, SkinboxConfigEvent);
        Take(Typed<QuestsConfigs>, r => r.correctParseMarker, r => QuestsConfigs = r, QuestsConfigsEvent);
        Take(Typed<HouseSkinCatalogConfig>, r => r.correctParseMarker, r => HouseSkinCatalogConfig = r, HouseSkinCatalogConfigEvent);
        Take(Typed<AbConfig>, r => r.correctParseMarker, r => AbConfig = r, AbConfigEvent);
        Take(Typed<MinigamesConfig>, r => r.correctParseMarker, r => MiniGamesConfig = r, MiniGamesConfigEvent);
        Take(Typed<NotificationsConfig>, r => r.correctParseMarker, r => NotificationsConfig = r, NotificationsConfigEvent);
    }

    /// <summary>
    /// A failed Get gives a default record, whose marker is false. The check in Take then refuses
    /// it quietly, with no exception and no log entry.
    /// </summary>
    private T Typed<T>() where T : struct => _remote.Get(out T record) ? record : default;

    /// <summary>
    /// The four modes share one type, so the property's name is what tells their records apart.
    /// </summary>
    private DifficultySettings NormalDifficulty() =>
        _remote.Get(out DifficultySettings record, nameof(DifficultySettingsNormal)) ? record : default;

    /// <summary>
    /// Works on the JSON and not on a typed record: in a struct, a field left out and one set to 0
    /// look the same, and the overlay could not tell which normal values to keep.
    /// </summary>
    private DifficultySettings OnNormal(string name) =>
        JsonOverlay.Apply(DifficultySettingsNormal, _remote.GetJson<DifficultySettings>(name));

    /// <summary>
    /// Typed takes only structs, so this class is parsed from its JSON. What the parser throws is
    /// caught in Take.
    /// </summary>
    private ProductCatalog StoreCatalog() => Json.Read<ProductCatalog>(_remote.GetJson<ProductCatalog>());

    /// <summary>
    /// Stands in for the plain event in Take. The record is already held by then, so VersionConfig
    /// is filled even when it is up to date and nothing is raised.
    /// </summary>
    private void AnnounceNewerVersion(VersionConfig record)
    {
        if (!record.IsUpToDate)
            _runtime.Log.Raise(VersionDataEvent, record);
    }

    private void TakeDifficulty(Func<DifficultySettings> read, Action<DifficultySettings> hold, Action<DifficultySettings>? announce) =>
        Take(read, r => r.correctParseMarker, hold, announce);

    /// <summary>The game can't be played without this record, so a useless remote one gives way to the built-in one.</summary>
    private void TakeVital<T>(Func<T, bool> isValid, Action<T> hold, Action<T>? announce) where T : struct => Take(
        () => Typed<T>() is var record && isValid(record) ? record : Json.Read<T>(new Core.Config.ConfigHolderBase(_runtime).GetJson<T>()),
        isValid, hold, announce);

    /// <summary>
    /// The common path of all records. A null announce means that nobody had subscribed when Read
    /// passed the event in.
    /// </summary>
    private void Take<T>(Func<T> read, Func<T, bool> isValid, Action<T> hold, Action<T>? announce)
    {
        // Reading, checking, storing and announcing are all inside, so an exception in any of them
        // is logged and Read goes on to the next record.
        try
        {
            var record = read();
            if (!isValid(record))
                return;

            // Stored before it is announced, so a handler that looks at the property finds the new
            // record there.
            hold(record);
            _runtime.Log.Raise(announce, record);
        }
        catch (Exception error)
        {
            // Only the type is named, so the four difficulty modes give the same text here.
            _runtime.Log.Error($"A {typeof(T).Name} record was passed by: {error}");
        }
    }
}
