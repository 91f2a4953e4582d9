using Gloamvale.Game.Contracts;
using Gloamvale.Game.Skins.City;
using Gloamvale.Game.Skins.Houses;

namespace Gloamvale.Game.Boot.Menu;

/// <summary>Keeps the town behind the menu in what the player has chosen for it, like the neighbour his costume.</summary>
public sealed class BackdropDress : IDisposable
{
    private readonly CitySkinDataHolder _town;
    private readonly HouseSkinSavesHolder _houses;
    private readonly TownDress _dress;
    private readonly Scene _scene;

    public BackdropDress(CitySkinDataHolder town, HouseSkinSavesHolder houses, TownDress dress, Scene scene)
    {
        (_town, _houses, _dress, _scene) = (town, houses, dress, scene);
        _town.Data.SkinChangedEvent += OnPieceChanged;
        _houses.OnEquippedSkinUpdate += Follow;
        PutOn();
    }

    private ContentCatalog Content => _scene.Runtime.Content;

    /// <summary>Read ahead, so that the first picture is complete.</summary>
    public static IEnumerable<string> ModelsFor(HouseSkinSavesHolder houses, ContentCatalog content) =>
        houses.WornLooks.Select(worn => CityElement.ModelOf(worn.Bundle)).Distinct().Where(content.Has<Model>);

    public void Dispose()
    {
        _town.Data.SkinChangedEvent -= OnPieceChanged;
        _houses.OnEquippedSkinUpdate -= Follow;
    }

    private void OnPieceChanged(BundleId bundle, QuarterId quarter, CategoryId category) => Follow();

    private void Follow() => PutOnWhenRead().Forget(_scene.Runtime.Log);

    private async Task PutOnWhenRead()
    {
        // A house is chosen as several changes in one frame.
        await _scene.Runtime.Scheduler.NextFrame(_scene.Token);
        await LevelModel.PreloadAsync(Content, ModelsFor(_houses, Content));
        _scene.Token.ThrowIfCancellationRequested();
        PutOn();
    }

    private void PutOn()
    {
        foreach (var (quarter, category, bundle) in _houses.WornLooks)
            _dress.Wear(quarter, category, CityElement.FindLook(Content, bundle, IdParser.SpriteName(quarter, category, bundle)));
        _dress.HangOrnaments();
    }
}
