/*
 * Stateless helpers for number ranges, sequences, scene objects and weighted draws.
 */
using System.Diagnostics.CodeAnalysis;

namespace Gloamvale.Game.Core.Util;

public static class Utilities
{
    /// <summary>From one range into another, without clamping.</summary>
    public static float Remap(float inputValue, float rangeInputMin, float rangeInputMax, float rangeOutputMin, float rangeOutputMax) =>
        (inputValue - rangeInputMin) / (rangeInputMax - rangeInputMin) * (rangeOutputMax - rangeOutputMin) + rangeOutputMin;

    /// <inheritdoc cref="Remap"/>
    public static float ScaleValue(float a0, float a1, float b0, float b1, float a) => Remap(a, a0, a1, b0, b1);

    /// <summary>
    /// With one side null the other comes back itself, not a copy; with both present the result is
    /// lazy and reads its sources at each enumeration.
    /// </summary>
    [return: NotNullIfNotNull(nameof(first)), NotNullIfNotNull(nameof(second))]
    public static IEnumerable<T>? Concatenate<T>(IEnumerable<T>? first, IEnumerable<T>? second) =>
        first is null || second is null ? first ?? second : first.Concat(second);

    public static void ChangeLayersRecursively(SceneObject root, int layer) => root.SetLayerOfTree(layer);

    public static void SetColliders(SceneObject? root, bool state)
    {
        // A null root ends in the empty list, so the call does nothing.
        foreach (var collider in root.OrNull()?.GetAllInChildren<Collider>() ?? [])
            collider.Enabled = state;
    }

    /// <summary>An index, each as likely as its weight.</summary>
    public static int WeightedRandom(Random random, IReadOnlyList<int> weights)
    {
        var draw = random.Next(weights.Sum());
        for (var i = 0; i < weights.Count; i++)
        {
            // Weights 2, 0, 3 and a draw of 2 run 0, 0, -3 and give index 2. A weight of 0 can't
            // turn the draw negative, so it is not picked.
            draw -= weights[i];
            if (draw < 0)
                return i;
        }
        throw new ArgumentException("No weight is above 0.", nameof(weights));
    }
}
