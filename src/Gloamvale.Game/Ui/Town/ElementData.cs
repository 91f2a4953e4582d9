using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Ui.Town;

/// <summary>What one bundle makes of one category of a quarter.</summary>
public readonly record struct ElementData(QuarterId QuarterId, CategoryId CategoryId, BundleId BundleId)
{
    public string ProductName => IdParser.ProductName(QuarterId, CategoryId, BundleId);

    /// <summary>Where nothing has been chosen, the town looks as it always did.</summary>
    public string SpriteName => IdParser.SpriteName(QuarterId, CategoryId, BundleId == BundleId.None ? BundleId.Default : BundleId);
}
