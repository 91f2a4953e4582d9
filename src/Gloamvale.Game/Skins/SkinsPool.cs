using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;

namespace Gloamvale.Game.Skins;

/// <summary>A scene's dressed characters that are not in use. One that was taken has to be placed, and given back.</summary>
public sealed class SkinsPool(AssetProvider assets, Scene scene) : IDisposable
{
    private readonly List<ICharacterSkin> _idle = [];
    private readonly Dictionary<ICharacterSkin, Cloth> _cloths = [];
    private readonly SceneObject _root = scene.Runtime.CreateObject(nameof(SkinsPool));

    /// <summary>When the token is cancelled meanwhile, nothing is handed out.</summary>
    public async Task<ICharacterSkin> Pop(Skin skin, CancellationToken token = default)
    {
        if (FindIdle(skin) is null)
            Push(await Create(skin));
        token.ThrowIfCancellationRequested();

        var model = FindIdle(skin)!;
        _idle.Remove(model);
        model.SkinComponent.Object.IsActive = true;
        return model;
    }

    /// <summary>Its look, layer and animator are reset. One that is in the pool already is passed by.</summary>
    public void Push(ICharacterSkin? model)
    {
        if (model.IsMissing() || _root.IsDestroyed || _idle.Contains(model))
            return;

        _idle.Add(model);
        model.SkinComponent.Object.IsActive = false;
        model.SkinComponent.Object.SetParent(_root, keepWorldPose: true);
        model.SetBaseTexture();
        model.SetLayer(Layers.Default);
        model.ResetAnimator();
        (model.AnimatorController.Speed, model.AnimatorController.Time) = (1, TimeKind.Game);
    }

    /// <summary>Destroys the models that nobody has, and unloads what only they needed.</summary>
    public void LetGoOfIdle()
    {
        foreach (var model in _idle)
        {
            if (!model.IsMissing())
                model.SkinComponent.Object.Destroy();
            if (_cloths.Remove(model, out var cloth))
                cloth.Release();
        }
        _idle.Clear();
    }

    public void Dispose()
    {
        foreach (var cloth in _cloths.Values)
            cloth.Release();
        _cloths.Clear();
    }

    private ICharacterSkin? FindIdle(Skin skin) => _idle.Find(model => model.CurrSkin.Id == skin.Id);

    private async Task<ICharacterSkin> Create(Skin skin)
    {
        var key = skin.PrefabsPath + skin.Id;
        if (!await assets.Contains<Template>(key))
            throw new KeyNotFoundException("No such skin prefab: " + skin.Id);

        // Read in the background first, so that the template finds them loaded.
        var cloth = new Cloth();
        try
        {
            await Task.WhenAll(assets.Get<Model>(cloth, skin.Model), assets.Get<Model>(cloth, skin.ClipsModel));
            scene.Token.ThrowIfCancellationRequested();
            var model = (await assets.Get<Template>(cloth, key)).Instantiate(scene.Container, _root).Require<ICharacterSkin>();
            model.Init(skin);
            _cloths[model] = cloth;
            return model;
        }
        catch
        {
            cloth.Release();
            throw;
        }
    }

    /// <summary>What one model keeps loaded.</summary>
    private sealed class Cloth : IAssetRequestor
    {
        public event Action<IAssetRequestor>? Disposed;

        public void Release() => Disposed?.Invoke(this);
    }
}
