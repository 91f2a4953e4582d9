using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Config;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using IRemoteHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Skins.City;

/// <summary>What the town wears. Change it through <see cref="CitySkinFacade"/>, and the town follows.</summary>
public sealed class CitySkinDataHolder : DataHolder<CitySkinMap>, IConfigObserver<CitySkinConfig>
{
    /// <summary>The first level's town has been dressed in this run.</summary>
    public bool IsLoaded;

    private CitySkinConfig _config;

    public CitySkinDataHolder(IRemoteHolder configs, ILocalDataProvider files, IHoldersRegistry registry)
        : base(files, registry)
    {
        configs.Get(out _config);
        Data.Init(_config);
        configs.Attach(this);
    }

    /// <summary>A record without quarters would leave nothing to choose from, so the one before stays.</summary>
    public CitySkinConfig Config1
    {
        get => _config;
        set => _config = value.quarters is [_, ..] ? value : _config;
    }

    public override void Clear()
    {
        Data.quarters = null;
        Data.Init(_config);
    }
}
