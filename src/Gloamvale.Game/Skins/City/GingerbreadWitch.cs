/*
 * Shows the witch only while the decorations of Mary's quarter are the gingerbread ones. Follow
 * compares the map with that look, once at the start and again after each change.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Audio.Seasonal;

namespace Gloamvale.Game.Skins.City;

/// <summary>At Mary's house of gingerbread a sign says that there is no witch inside. She flies above it.</summary>
public sealed class GingerbreadWitch(CitySkinDataHolder town, Container container, LevelModel? level = null) : IInitializable, IDisposable
{
    public const string Home = "Pt_MarySecretBasement";

    private const float Height = 22;
    private const float MostSecondsBetweenCackles = 45;

    private SceneObject? _witch;

    /// <summary>
    /// The look already worn at the start raises no event, hence the call to Follow after
    /// subscribing.
    /// </summary>
    public void Initialize()
    {
        town.Data.SkinChangedEvent += OnSkinChanged;
        Follow();
    }

    public void Dispose() => town.Data.SkinChangedEvent -= OnSkinChanged;

    [Template]
    internal static void Build(SceneObject root)
    {
        root.Runtime.Content.Require<Model>("Models/Level1/Witch").Instantiate(root);
        root.Add(new SeasonalRandomSoundPlayer(ProximitySoundType.Witch, MostSecondsBetweenCackles));
    }

    private void OnSkinChanged(BundleId bundle, QuarterId quarter, CategoryId category) => Follow();

    private void Follow()
    {
        var isThere = town.Data.BundleOf(QuarterId.Mary, CategoryId.Decor) == BundleId.Gingerbread;
        // She is made once, when first needed, and afterwards only switched on and off. Without a
        // level there is no home to place her at, so none is made.
        if (isThere && _witch is null && level is not null)
        {
            var home = level[Home].Object;
            _witch = home.Runtime.Content.Require<Template>(nameof(GingerbreadWitch)).Instantiate(container);
            _witch.Position = home.Position + Vector3.UnitY * Height;
        }
        _witch?.IsActive = isThere;
    }
}
