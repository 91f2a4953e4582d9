using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Configs;

/// <summary>The game's own catalogue of what is sold.</summary>
public struct ProductCatalogConcreteV2
{
    public List<ProductConcrete>? products;
    public bool correctParseMarker;
}
