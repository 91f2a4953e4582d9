namespace Gloamvale.Game.Core.Assets;

/// <summary>Loads the groups of content that stay for the whole run.</summary>
public sealed class PreloadedAssets(AssetProvider provider)
{
    /// <summary>Pictures may be absent; a list of templates that names nothing is a mistake.</summary>
    public Task Preload<T>(IReadOnlyList<string> names) where T : class =>
        names.Count > 0 && typeof(T) == typeof(Template) ? provider.LoadResourcesStrict<T>(names) : provider.LoadResources<T>(names);
}
