using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Skins.City;

/// <summary>
/// Dresses the town as the map says. Elements are made one at a time, and put on when no wish is left: so whatever is chosen meanwhile,
/// each slot goes from one look to the last one chosen, without a gap.
/// </summary>
public sealed class CitySkinSpawnHandler : IInitializable, IDisposable
{
    private readonly CitySkinDataHolder _town;
    private readonly CitySkinSpawner _spawner;
    private readonly TownDress _dress;
    private readonly Scheduler _scheduler;
    private readonly Log _log;
    private readonly Dictionary<(QuarterId, CategoryId), Slot> _slots = [];
    private bool _isInitialized;
    private bool _isDressing;
    private bool _isDisposed;

    public CitySkinSpawnHandler(CitySkinDataHolder town, CitySkinSpawner spawner, TownDress dress, Scheduler scheduler, Log log)
    {
        _town = town;
        _spawner = spawner;
        _dress = dress;
        _scheduler = scheduler;
        _log = log;
        _town.Data.SkinChangedEvent += OnSkinChanged;
    }

    /// <summary>The town wears all that was chosen.</summary>
    public bool IsDressed => _isInitialized && !_isDressing;

    public void Initialize()
    {
        if (_isInitialized)
            return;

        _isInitialized = true;
        Dress().Forget(_log);
    }

    public void Dispose()
    {
        _isDisposed = true;
        _town.Data.SkinChangedEvent -= OnSkinChanged;
    }

    private void OnSkinChanged(BundleId bundle, QuarterId quarter, CategoryId category)
    {
        if (_isInitialized && !_isDressing)
            DressSoon().Forget(_log);
    }

    // A whole bundle is chosen as 33 changes in one frame.
    private async Task DressSoon()
    {
        _isDressing = true;
        await _scheduler.NextFrame();
        await Dress();
    }

    private async Task Dress()
    {
        _isDressing = true;
        while (!_isDisposed && NextWish() is { } wish)
            await _log.GuardAsync(() => Make(wish.Quarter, wish.Category, wish.Bundle));
        _isDressing = false;
        if (_isDisposed)
            return;

        foreach (var ((quarter, category), slot) in _slots)
            _log.Guard(slot, slot => PutOn(quarter, category, slot));
        _log.Guard(_dress, static dress => dress.HangOrnaments());
        _spawner.LetGoOfModels();
        _town.IsLoaded = true;
    }

    private (QuarterId Quarter, CategoryId Category, BundleId Bundle)? NextWish()
    {
        var map = _town.Data;
        foreach (var (quarter, category) in map.Slots)
        {
            var bundle = map.BundleOf(quarter, category);
            if (_slots.GetValueOrDefault((quarter, category))?.Bundle != bundle)
                return (quarter, category, bundle);
        }

        return null;
    }

    private async Task Make(QuarterId quarter, CategoryId category, BundleId bundle)
    {
        if (!_slots.TryGetValue((quarter, category), out var slot))
            _slots[(quarter, category)] = slot = new Slot();

        // Noted first: one that fails is not tried again until something else is chosen, and until then nothing changes.
        slot.Bundle = bundle;
        slot.Next?.Destroy();
        slot.Next = null;
        slot.Next = await _spawner.Get(quarter, category, bundle);
    }

    private void PutOn(QuarterId quarter, CategoryId category, Slot slot)
    {
        if (slot.Next is not { } next)
            return;

        slot.Worn?.Destroy();
        (slot.Worn, slot.Next) = (next, null);
        _dress.Wear(quarter, category, next.Get<CityElement>()?.Look);
    }

    private sealed class Slot
    {
        public BundleId? Bundle { get; set; }
        public SceneObject? Worn { get; set; }
        public SceneObject? Next { get; set; }
    }
}
