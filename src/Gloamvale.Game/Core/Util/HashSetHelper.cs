/*
 * Adds a value to a set and discards the result, so a duplicate changes nothing and goes
 * unreported.
 */
namespace Gloamvale.Game.Core.Util;

public static class HashSetHelper
{
    public static void AddIfNotExist<T>(this HashSet<T> set, T value) => set.Add(value);
}
