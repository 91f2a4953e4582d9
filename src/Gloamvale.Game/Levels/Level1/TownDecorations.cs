/*
 * Lists the sounds of the town's seasonal decorations by kind, built through one helper so that
 * they share the same delays.
 */
using Gloamvale.Game.Core.Audio.Seasonal;

namespace Gloamvale.Game.Levels.Level1;

/// <summary>What the town's seasonal decorations say to whoever comes near. Each is a <see cref="ProximitySoundSource"/>.</summary>
internal static class TownDecorations
{
    /// <summary>
    /// Each read builds a new object, so a change made to one result doesn't show in the next.
    /// </summary>
    public static EnvironmentSoundsData Sounds => new()
    {
        enable = true,
        proximitySounds =
        [
            Sound(ProximitySoundType.NewYearAnimalBell, "event:/Things/Bell"),
            Sound(ProximitySoundType.NewYearBigTree, "event:/Errands/Chimes"),
            Sound(ProximitySoundType.NewYearAnimalIce, "event:/InventoryItems/Impacts/Ice"),
            Sound(ProximitySoundType.Skeleton, "event:/InventoryItems/Traps/Rattle"),
        ],
    };

    /// <summary>
    /// The delay range of 20 to 40 is common to the kinds listed above; a kind that needs its own
    /// would need another parameter. Several clips may be passed for one kind.
    /// </summary>
    private static ProximitySound Sound(ProximitySoundType type, params string[] clips) =>
        new() { type = type, clips = [.. clips], minDelay = 20, maxDelay = 40 };
}
