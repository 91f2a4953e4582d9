namespace Gloamvale.Game.Core.Util;

public static class DictionaryHelper
{
    public static void AddIfNotExist<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey? key, TValue value)
    {
        if (key is not null)
            dictionary.TryAdd(key, value);
    }

    public static void RemoveIfExist<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey? key)
    {
        if (key is not null)
            dictionary.Remove(key);
    }

    public static TValue? GetValueOrNull<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key) where TValue : class =>
        dictionary.TryGetValue(key, out var value) ? value : null;

    /// <summary>Falls back to the first entry. No extension method, so that it is never mistaken for the library's namesake.</summary>
    public static TValue? GetValueOrDefault<TKey, TValue>(IDictionary<TKey, TValue> dictionary, TKey key) =>
        dictionary.TryGetValue(key, out var value) ? value : dictionary.Values.FirstOrDefault();

    /// <summary>All pairs as one line for people to read; nothing is escaped.</summary>
    public static string ConvertDictionaryToJson<TKey, TValue>(this IDictionary<TKey, TValue> dictionary) =>
        "{" + string.Join(',', dictionary.Select(pair => $" \"{pair.Key}\" : \"{pair.Value}\"")) + "}";
}
