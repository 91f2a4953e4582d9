using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;

namespace Gloamvale.Game.Skins.City;

/// <summary>Makes the elements that the town wears.</summary>
public sealed class CitySkinSpawner(Container container, AssetProvider assets, Scene scene) : IAssetRequestor, IDisposable
{
    public event Action<IAssetRequestor>? Disposed;

    /// <summary>An element that was not shipped gives way to the default one, and that to nothing.</summary>
    public async Task<SceneObject> Get(QuarterId quarter, CategoryId category, BundleId bundle)
    {
        if (bundle == BundleId.None)
            bundle = BundleId.Default;
        var key = IdParser.SpriteName(quarter, category, bundle);
        if (await assets.Contains<Template>(key))
        {
            // Read in the background first, so that the template finds it loaded.
            if (scene.Runtime.Content.Has<Model>(CityElement.ModelOf(bundle)))
                await scene.Runtime.Content.GetAsync<Model>(CityElement.ModelOf(bundle));
            scene.Token.ThrowIfCancellationRequested();
            var element = (await assets.Get<Template>(this, key)).Instantiate(container);
            if (bundle == BundleId.Default || element.Get<CityElement>()?.Look is not null)
                return element;
            element.Destroy();
        }

        if (bundle != BundleId.Default)
            return await Get(quarter, category, BundleId.Default);
        scene.Runtime.Log.Warning($"The town has no element {key}, so nothing changes there.");
        return scene.Add(key);
    }

    /// <summary>The elements that are worn keep what they need of them.</summary>
    public void LetGoOfModels()
    {
        foreach (var bundle in Enum.GetValues<BundleId>())
            scene.Runtime.Content.Unload<Model>(CityElement.ModelOf(bundle));
    }

    public void Dispose() => Disposed?.Invoke(this);
}
