using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Skins;

/// <summary>Finds the picture of a product, an item or a skin by the name that a record gives. Names are only ever looked up.</summary>
public sealed class StoreSpriteHolder(AssetProvider assets, ContentCatalog content, SkinsController skins) : IAssetRequestor, IDisposable
{
    public const string ShopFolder = "Pictures/Shop/";

    private readonly Dictionary<string, Artwork> _loaded = [];

    public event Action<IAssetRequestor>? Disposed;

    public bool Contains(string? name) => KeyOf(name) is not null;

    /// <summary>Null for a name that has no picture.</summary>
    public async Task<Artwork?> GetSprite(string? name)
    {
        if (KeyOf(name) is not { } key)
            return null;
        if (!_loaded.TryGetValue(key, out var sprite))
            _loaded[key] = sprite = new PictureArtwork(await assets.Get<Picture>(this, key));
        return sprite;
    }

    /// <summary>The picture that stands for a payout, as in a list of rewards.</summary>
    public Task<Artwork?> GetSprite(ProductPayout payout) => payout.id == PayoutId.GoldenApple
        ? Task.FromResult<Artwork?>(Icons.Apple)
        : GetSprite(Contains(payout.name) ? payout.name : payout.id.ToString());

    /// <summary>Puts the picture into the image as soon as it is loaded. Until then, and without one, the image shows nothing.</summary>
    public void Show(Image image, string? name, CancellationToken token)
    {
        (image.Artwork, image.Opacity) = (null, 0);
        Load().Forget(image.Runtime.Log);

        async Task Load()
        {
            if (await GetSprite(name) is not { } sprite)
                image.Runtime.Log.Warning("Cannot find sprite: " + name);
            else if (!token.IsCancellationRequested)
                (image.Artwork, image.Opacity) = (sprite, 1);
        }
    }

    public void Dispose() => Disposed?.Invoke(this);

    private string? KeyOf(string? name)
    {
        // Older records spell some items differently.
        var item = name switch
        {
            "Applegun" => "AppleGun",
            "AppleFrost" => "FrozenApple",
            "AppleFire" => "ExplodingApple",
            "Cryobattery" => "CryoBattery",
            "ThorHammer" => "ThorsHammer",
            _ => name,
        };
        string?[] keys = [ShopFolder + name, "Pictures/Items/" + item, skins.GetSkin(name)?.Icon, new HouseSkinData(name).Picture];
        return keys.FirstOrDefault(key => key is not null && content.Has<Picture>(key));
    }
}
