using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Configs;

/// <summary>The looks that each part of the town can wear.</summary>
public struct CitySkinConfig
{
    public bool correctParseMarker; // Not read.
    public QuarterConfig[]? quarters;
}

public struct QuarterConfig
{
    public QuarterId quarterId;
    public CategoryConfig[]? categories;
}

public struct CategoryConfig
{
    public CategoryId categoryId;
    public BundleId bundleId; // What a new save starts with.
    public BundleId[]? bundleIds; // What is offered, in this order.
}
