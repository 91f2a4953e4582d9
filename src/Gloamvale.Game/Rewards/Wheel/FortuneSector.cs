using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Rewards.Wheel;

/// <summary>What a sector can pay: golden apples, an item or a costume box, and further spins when it is neither.</summary>
public readonly record struct BundleData(int Count, ItemType Reward = ItemType.None, bool IsApples = false)
{
    public bool IsSpins => !IsApples && Reward == ItemType.None;

    public static BundleData Apples(int count) => new(count, IsApples: true);
}

/// <param name="Additional">What the sector pays in the spins that it has won itself.</param>
/// <param name="Bundles">It shows one of these until the wheel is drawn anew.</param>
public sealed record BundlesSettings(BundleData Additional, params IReadOnlyList<BundleData> Bundles);

/// <summary>One of the wheel's plates, with the bundle that was drawn for it.</summary>
public sealed class FortuneSector(BundlesSettings settings)
{
    private int _randomValue;

    public BundleData BundleData { get; private set; }

    public void GenerateBundle(Random random) => GenerateBundle(random.Next(settings.Bundles.Count));

    /// <summary>Restores a saved draw.</summary>
    public void GenerateBundle(int id) => (_randomValue, BundleData) = (id, settings.Bundles[id]);

    public bool Has(int id) => id >= 0 && id < settings.Bundles.Count;

    public void SetAdditionalBundle() => BundleData = settings.Additional;

    public int GetRandomValue() => _randomValue;
}
