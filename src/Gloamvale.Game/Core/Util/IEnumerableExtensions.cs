/*
 * Runs actions and asynchronous tests over sequences, one element after another in their order.
 */
namespace Gloamvale.Game.Core.Util;

public static class IEnumerableExtensions
{
    public static IEnumerable<T> ForEach<T>(this IEnumerable<T> source, Action<T> action) => source.ForEach((item, _) => action(item));

    /// <summary>
    /// Acts at once, not when the result is read. It returns the source itself, so a lazy sequence
    /// is evaluated again by whoever enumerates it next.
    /// </summary>
    public static IEnumerable<T> ForEach<T>(this IEnumerable<T> source, Action<T, int> action)
    {
        foreach (var (index, item) in source.Index())
            action(item, index);
        return source;
    }

    /// <summary>Tests one element at a time and stops at the first that fails.</summary>
    public static async Task<bool> AllAsync<T>(this IEnumerable<T> source, Func<T, Task<bool>> predicate)
    {
        ArgumentNullException.ThrowIfNull(source);
        ArgumentNullException.ThrowIfNull(predicate);
        foreach (var item in source)
        {
            if (!await predicate(item))
                return false;
        }
        // An empty sequence gets here too, and gives true.
        return true;
    }
}
