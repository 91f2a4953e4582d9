using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;

namespace Gloamvale.Game.Skins.City;

/// <summary>Makes the elements that the town wears.</summary>
public sealed class CitySkinSpawner(Container container, AssetProvider assets) : IAssetRequestor, IDisposable
{
    public event Action<IAssetRequestor>? Disposed;

    /// <summary>An element that was not shipped gives way to the default one, and that to nothing.</summary>
    public async Task<SceneObject> Get(QuarterId quarter, CategoryId category, BundleId bundle)
    {
        var key = IdParser.SpriteName(quarter, category, bundle == BundleId.None ? BundleId.Default : bundle);
        if (await assets.Contains<Template>(key))
            return (await assets.Get<Template>(this, key)).Instantiate(container);
        return bundle is BundleId.None or BundleId.Default
            ? container.Resolve<Scene>().Add(key)
            : await Get(quarter, category, BundleId.Default);
    }

    public void Dispose() => Disposed?.Invoke(this);
}
