/*
 * Dresses the town behind the menu in the player's skins and switches between a cardboard model
 * and the real one. The constructor subscribes to both skin holders and dresses at once; later
 * changes go through Follow to PutOnWhenRead, which waits a frame, reads the models and calls
 * PutOn again. ModelsFor names the models to read beforehand.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Levels;
using Gloamvale.Game.Skins.City;
using Gloamvale.Game.Skins.Houses;

namespace Gloamvale.Game.Boot.Menu;

/// <summary>Keeps the town behind the menu in what the player has chosen for it, be it cardboard, like the neighbour in his costume.</summary>
public sealed class BackdropDress : IDisposable
{
    private readonly CitySkinDataHolder _town;
    private readonly HouseSkinSavesHolder _houses;
    private readonly TownDress _dress;
    private readonly Scene _scene;
    private readonly LevelModel? _realTown;
    /// <summary>
    /// Made when cardboard is first chosen and then kept, so later switches only turn it on or off.
    /// </summary>
    private LevelModel? _cardTown;

    public BackdropDress(CitySkinDataHolder town, HouseSkinSavesHolder houses, TownDress dress, Scene scene, LevelModel? realTown = null)
    {
        (_town, _houses, _dress, _scene, _realTown) = (town, houses, dress, scene, realTown);
        _town.Data.SkinChangedEvent += OnPieceChanged;
        _houses.OnEquippedSkinUpdate += Follow;
        PutOn();
    }

    private ContentCatalog Content => _scene.Runtime.Content;

    /// <summary>Read ahead, so that the first picture is complete.</summary>
    public static IEnumerable<string> ModelsFor(HouseSkinSavesHolder houses, ContentCatalog content) =>
        houses.IsCardboardChosen
            ? content.Keys<Model>($"Models/{PlaceModels.CardTown}/").Where(MainMenuScene.IsSeen)
            : houses.WornLooks.Select(worn => CityElement.ModelOf(worn.Bundle)).Distinct().Where(content.Has<Model>);

    public void Dispose()
    {
        _town.Data.SkinChangedEvent -= OnPieceChanged;
        _houses.OnEquippedSkinUpdate -= Follow;
    }

    private void OnPieceChanged(BundleId bundle, QuarterId quarter, CategoryId category) => Follow();

    /// <summary>
    /// Each change starts a run of its own. PutOn reads the holders' present state instead of the
    /// change itself, so repeated runs come to the same result.
    /// </summary>
    private void Follow() => PutOnWhenRead().Forget(_scene.Runtime.Log);

    private async Task PutOnWhenRead()
    {
        // A house is chosen as several changes in one frame.
        await _scene.Runtime.Scheduler.NextFrame(_scene.Token);
        await LevelModel.PreloadAsync(Content, ModelsFor(_houses, Content));
        // The preload isn't given the scene's token, so a scene that ended meanwhile is caught
        // here, before PutOn adds anything to it.
        _scene.Token.ThrowIfCancellationRequested();
        PutOn();
    }

    private void PutOn()
    {
        var isCardboard = _houses.IsCardboardChosen;
        if (isCardboard)
            _cardTown ??= new LevelModel(_scene.Add("CardTown"), ModelsFor(_houses, Content).Select(key => Content.Require<Model>(key)), isSolid: false);
        // Either town may be missing: the cardboard one until it is first chosen, the real one
        // when the caller passed none.
        _cardTown?.Root.IsActive = isCardboard;
        _realTown?.Root.IsActive = !isCardboard;

        foreach (var (quarter, category, bundle) in _houses.WornLooks)
        {
            var look = isCardboard ? null : CityElement.FindLook(Content, bundle, IdParser.SpriteName(quarter, category, bundle));
            _dress.Wear(quarter, category, look);
        }
        _dress.HangOrnaments();
    }
}
