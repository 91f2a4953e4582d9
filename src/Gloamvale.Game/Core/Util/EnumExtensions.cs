namespace Gloamvale.Game.Core.Util;

public static class EnumExtensions
{
    /// <summary>The next declared value by number; after the last, and after an undeclared one, the first.</summary>
    public static T GetNextValue<T>(this T value) where T : struct, Enum
    {
        // The library lists negative values last.
        var values = Enum.GetValues<T>().Order().ToArray();
        return values[(Array.IndexOf(values, value) + 1) % values.Length];
    }
}
