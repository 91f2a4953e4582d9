/*
 * Lists what each sector pays during won spins and which bundles a draw picks from.
 * WheelOfFortuneModel makes one FortuneSector per entry, and saved draws and wins refer to entries
 * by position, so reordering them changes what an existing record means.
 */
using Gloamvale.Game.Contracts;
using static Gloamvale.Game.Rewards.Wheel.BundleData;

namespace Gloamvale.Game.Rewards.Wheel;

/// <summary>What the wheel's sectors can pay, clockwise from the top.</summary>
public static class WheelOfFortuneData
{
    /// <summary>
    /// A bare count means spins: new BundleData(2) adds two, and Apples(10) takes its place while
    /// they run. A bundle listed twice is drawn twice as often.
    /// </summary>
    public static IReadOnlyList<BundlesSettings> FortuneSectorsInfo { get; } =
    [
        new(Apples(10), new BundleData(1), new BundleData(2), new BundleData(3)),
        Plain(Apples(5), Apples(8), Apples(12)),
        Plain(new(1, ItemType.SoundTrap), new(1, ItemType.IceTrap), new(1, ItemType.ElectroTrap)),
        Plain(Apples(15), Apples(20), Apples(100)),
        Plain(new(5, ItemType.StickyBullet), new(5, ItemType.StickyBullet), new(10, ItemType.StickyBullet)),
        Plain(new(1, ItemType.SkinBox), Apples(20), Apples(25)),
        Plain(new(1, ItemType.Battery), new(2, ItemType.Battery), new(3, ItemType.Battery)),
        Plain(new(3, ItemType.Apple), new(2, ItemType.FrozenApple), new(2, ItemType.ExplodingApple)),
    ];

    /// <summary>
    /// The first bundle doubles as the additional one, which a sector without spins isn't switched
    /// to.
    /// </summary>
    private static BundlesSettings Plain(params BundleData[] bundles) => new(bundles[0], bundles);
}
