using System.Globalization;

namespace Gloamvale.Game.Battle.Rules;

/// <summary>Small numbers as remote records and lobbies write them: digits without a sign or spaces.</summary>
internal static class PlainNumber
{
    public static byte? Read(string text) =>
        byte.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : null;

    /// <summary>
    /// The valid numbers of a comma list, ascending and each once. A blank list gives all there are, and a useless one the fallback:
    /// a slip in a remote record must not leave the player without a choice.
    /// </summary>
    public static IReadOnlyList<T> Offered<T>(string? list, IReadOnlyList<T> all, Func<byte, T> convert, T fallback)
    {
        if (string.IsNullOrWhiteSpace(list))
            return all;

        T[] offered =
        [
            .. list.Split(',').Select(piece => Read(piece.Trim())).OfType<byte>().Select(convert).Where(all.Contains).Distinct().Order(),
        ];
        return offered.Length > 0 ? offered : [fallback];
    }
}
