using Gloamvale.Game.Core.Assets;

namespace Gloamvale.Game.Ui.Town;

/// <summary>Reads the pictures of the town's looks. A look that has none costs only its picture.</summary>
public sealed class SpriteSpawner(AssetProvider assets)
{
    /// <param name="shownBy">Unloads it when it goes.</param>
    public async Task<Picture?> GetSprite(IAssetRequestor shownBy, string key) =>
        await assets.Contains<Picture>(key) ? await assets.Get<Picture>(shownBy, key) : null;
}
