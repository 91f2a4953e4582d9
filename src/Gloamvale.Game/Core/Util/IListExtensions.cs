using System.Diagnostics.CodeAnalysis;

namespace Gloamvale.Game.Core.Util;

public static class IListExtensions
{
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this IList<T>? list) => list is null || list.Count == 0;

    public static void Sort<T>(this IList<T> list) => list.Sort(Comparer<T>.Default.Compare);

    public static void Sort<T>(this IList<T> list, Comparison<T> comparison)
    {
        var sorted = list.ToArray();
        Array.Sort(sorted, comparison);
        for (var i = 0; i < sorted.Length; i++)
            list[i] = sorted[i];
    }

    /// <summary>The first that is wanted, else the first of all. It allocates nothing, so it may be asked in every frame.</summary>
    public static T FirstWanted<T>(this IReadOnlyList<T> list, Predicate<T> isWanted)
    {
        for (var i = 0; i < list.Count; i++)
        {
            if (isWanted(list[i]))
                return list[i];
        }

        return list[0];
    }
}
