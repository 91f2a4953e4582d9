namespace Gloamvale.Game.Boot;

/// <summary>A named set of reward bundles, as the wheel of fortune shows them.</summary>
public sealed record BundlesSettings(string BundleNameKey, IReadOnlyList<BundlesData> Bundles);

public readonly record struct BundlesData(IReadOnlyList<BundlesData.BundleData> Bundles)
{
    /// <param name="Reward">The content key of the template that shows it.</param>
    public readonly record struct BundleData(string Reward, bool IsApples, int Count);
}
