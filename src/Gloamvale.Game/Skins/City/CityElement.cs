using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;

namespace Gloamvale.Game.Skins.City;

/// <summary>
/// One look of one category in one quarter: paints for what stands there, and ornaments that stand at their place in the town.
/// </summary>
public sealed class CityElement : Component
{
    /// <summary>Null for the town's own look.</summary>
    public ModelNode? Look { get; init; }

    public static string ModelOf(BundleId bundle) => $"Models/CitySkins/{bundle}";

    /// <summary>Null when it was not made.</summary>
    public static ModelNode? FindLook(ContentCatalog content, BundleId bundle, string key) =>
        content.Has<Model>(ModelOf(bundle)) ? content.Get<Model>(ModelOf(bundle))?.FindNode(key) : null;
}

public sealed class CityElements : ITemplateSet
{
    public void AddTo(ContentCatalog content)
    {
        foreach (var bundle in Enum.GetValues<BundleId>().Except([BundleId.None]))
        {
            foreach (var quarter in Enum.GetValues<QuarterId>().Except([QuarterId.None]))
            {
                foreach (var category in Enum.GetValues<CategoryId>().Except([CategoryId.None]))
                {
                    var key = IdParser.SpriteName(quarter, category, bundle);
                    content.AddTemplate(key, root =>
                    {
                        var element = root.Add(new CityElement { Look = CityElement.FindLook(content, bundle, key) });
                        if (category == CategoryId.Decor && element.Look?.Mesh is { } ornaments)
                            DecorationVoices.GiveTo(root, bundle, ornaments.Bounds);
                    });

                    // The element's key also labels its bundle's file, so that fetching what the town wears fetches the file too.
                    if (bundle != BundleId.Default)
                        content.Label(key, CityElement.ModelOf(bundle));
                }
            }
        }
    }
}
