using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;

namespace Gloamvale.Game.Inventory;

/// <summary>The items' icons, loaded for as long as the scene lasts.</summary>
public sealed class SpritesHolder(AssetProvider assets) : IAssetRequestor, IDisposable
{
    public event Action<IAssetRequestor>? Disposed;

    public static string KeyOf(ItemType type) => $"Pictures/Items/{type}";

    public Task<Picture> GetSpriteByItemType(ItemType type) => assets.Get<Picture>(this, KeyOf(type));

    public void Dispose() => Disposed?.Invoke(this);
}
