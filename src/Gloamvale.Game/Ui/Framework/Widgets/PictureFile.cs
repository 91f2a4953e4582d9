using Gloamvale.Game.Core.Assets;

namespace Gloamvale.Game.Ui.Framework.Widgets;

/// <summary>An image that reads its file when it is shown, and unloads it when it is cleared. Its owner must clear it in the end.</summary>
public sealed class PictureFile : Image, IAssetRequestor
{
    [Inject] private readonly AssetProvider _assets = null!;

    private string? _key;

    public event Action<IAssetRequestor>? Disposed;

    /// <summary>Ends when the picture is there. Without a file the image stays empty.</summary>
    public async Task Show(string? key)
    {
        if (key == _key)
            return;

        Clear();
        _key = key;
        if (key is null || !Runtime.Content.Has<Picture>(key))
            return;

        var picture = await _assets.Get<Picture>(this, key);
        if (key == _key)
            (Artwork, Opacity) = (new PictureArtwork(picture), 1);
    }

    public void Clear()
    {
        (_key, Artwork, Opacity) = (null, null, 0);
        Disposed?.Invoke(this);
    }
}
