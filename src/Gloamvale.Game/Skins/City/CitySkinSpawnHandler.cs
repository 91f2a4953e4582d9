using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Skins.City;

/// <summary>
/// Dresses the town as the map says. One element is made at a time, and whatever was chosen meanwhile is looked up when it is done:
/// so each slot ends with one element, the one that was chosen last.
/// </summary>
public sealed class CitySkinSpawnHandler : IInitializable, IDisposable
{
    private readonly CitySkinDataHolder _town;
    private readonly CitySkinSpawner _spawner;
    private readonly Scene _scene;
    private readonly Dictionary<(QuarterId, CategoryId), (BundleId Bundle, SceneObject? Element)> _worn = [];
    private bool _isInitialized;
    private bool _isDressing;

    public CitySkinSpawnHandler(CitySkinDataHolder town, CitySkinSpawner spawner, Scene scene)
    {
        (_town, _spawner, _scene) = (town, spawner, scene);
        _town.Data.SkinChangedEvent += OnSkinChanged;
    }

    public void Initialize()
    {
        if (_isInitialized)
            return;

        _isInitialized = true;
        Dress().Forget(_scene.Runtime.Log);
    }

    public void Dispose() => _town.Data.SkinChangedEvent -= OnSkinChanged;

    private void OnSkinChanged(BundleId bundle, QuarterId quarter, CategoryId category)
    {
        if (_isInitialized && !_isDressing)
            Dress().Forget(_scene.Runtime.Log);
    }

    private async Task Dress()
    {
        _isDressing = true;
        while (NextWish() is { } wish)
            await _scene.Runtime.Log.GuardAsync(() => Wear(wish.Quarter, wish.Category, wish.Bundle));
        _isDressing = false;
        _town.IsLoaded = true;
    }

    private (QuarterId Quarter, CategoryId Category, BundleId Bundle)? NextWish()
    {
        var map = _town.Data;
        foreach (var (quarter, category) in map.Slots)
        {
            var bundle = map.BundleOf(quarter, category);
            if (!_worn.TryGetValue((quarter, category), out var worn) || worn.Bundle != bundle)
                return (quarter, category, bundle);
        }

        return null;
    }

    private async Task Wear(QuarterId quarter, CategoryId category, BundleId bundle)
    {
        // One that fails is not tried again until something else is chosen; what was there stays.
        var (_, old) = _worn.GetValueOrDefault((quarter, category));
        _worn[(quarter, category)] = (bundle, old);
        var element = await _spawner.Get(quarter, category, bundle);
        _worn[(quarter, category)] = (bundle, element);
        old?.Destroy();
    }
}
