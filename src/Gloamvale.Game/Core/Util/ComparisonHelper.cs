namespace Gloamvale.Game.Core.Util;

public static class ComparisonHelper
{
    /// <summary>Two absent sequences are equal; an absent and an empty one are not.</summary>
    public static bool SafeSequenceEqual<T>(this IEnumerable<T>? a, IEnumerable<T>? b) =>
        a is null || b is null ? ReferenceEquals(a, b) : a.SequenceEqual(b);

    public static int ToHashCode<T>(this IEnumerable<T> sequence) =>
        sequence.Aggregate(1, (hash, item) => (hash * 397) ^ (item?.GetHashCode() ?? 0));
}
