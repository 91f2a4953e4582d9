using System.Diagnostics.CodeAnalysis;

namespace Gloamvale.Game.Core.Util;

public static class StandardTypeExtension
{
    /// <summary>A new array of both; when one is absent, the other one itself.</summary>
    [return: NotNullIfNotNull(nameof(target)), NotNullIfNotNull(nameof(items))]
    public static T[]? Add<T>(this T[]? target, T[]? items) => target is null || items is null ? target ?? items : [.. target, .. items];

    public static T[] Remove<T>(this T[] array, int index) => [.. array.Where((_, i) => i != index)];

    public static T[] Remove<T>(this T[] array, T value) => [.. array.Where(item => !EqualityComparer<T>.Default.Equals(item, value))];

    public static void AddOrUpdate<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key, TValue value) =>
        dictionary[key] = value;

    /// <summary>Evenly distributed from <paramref name="min"/> up to but without <paramref name="max"/>.</summary>
    public static long Next(this Random random, long min, long max) =>
        min < max ? random.NextInt64(min, max) : throw new ArgumentOutOfRangeException(nameof(max), "max must be > min!");

    public static long Next(this Random random, long max) => random.Next(0L, max);

    public static long NextLong(this Random random) => random.Next(long.MinValue, long.MaxValue);
}
