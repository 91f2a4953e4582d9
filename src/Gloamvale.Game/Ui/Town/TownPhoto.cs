using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Town;

/// <summary>A framed picture of a look. It is read when it is shown, and unloaded when it is cleared.</summary>
public sealed class TownPhoto : Image, IAssetRequestor
{
    [Inject] private readonly SpriteSpawner _sprites = null!;

    private Image _picture = null!;
    private string? _key;

    public event Action<IAssetRequestor>? Disposed;

    public void Show(string key)
    {
        if (key == _key)
            return;

        Clear();
        _key = key;
        Load().Forget(Log);

        async Task Load()
        {
            var sprite = await _sprites.GetSprite(this, key);
            if (key == _key && sprite is not null)
                (_picture.Artwork, _picture.Shown) = (new PictureArtwork(sprite), true);
        }
    }

    /// <summary>An evening sky stays, as it does for a look that has no picture.</summary>
    public void Clear()
    {
        (_key, _picture.Artwork, _picture.Shown) = (null, null, false);
        Disposed?.Invoke(this);
    }

    protected override void OnAttach()
    {
        Artwork = TownArt.Photo;
        _picture = this.AddImage("Picture").Filling(7).Hidden();
    }
}
